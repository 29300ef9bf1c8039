// The window for a short chat with a companion.
import {
  breathing,
  button,
  type Child,
  component,
  cross,
  edgeOf,
  finger,
  group,
  LIST_BODY,
  LIST_TOP,
  label,
  largeWindow,
  listWell,
  nothing,
  picture,
  piece,
  put,
  scrollList,
  tapArea,
  through,
  title,
  transition,
  WINDOW_CORNER,
  wellHills,
  word,
} from '../../kit.ts';

/**
 * The words are 48 narrower than the bubble. On the left, the bubble starts at 96 and the words at
 * 120, which leaves 24 at each end; the right side mirrors this with 504 and 480.
 */
const WORDS = { y: 40, size: 26, width: 440 };
const BUBBLE = { y: 40, width: 488, height: 66 };
/**
 * Tints both the player's bubble and its pointer, which must match to look like one shape.
 */
const MINT = '#b9f7e6';
/**
 * The pivot at the top keeps the upper edge at -2 when `scale` changes. The centres 42 and 558 are
 * equally far from the two ends of the row.
 */
const head = (center: number) => put('handbookHeadIcon', { center, top: -2, scale: 0.95, pivot: [0.5, 0] });

/** One line of the chat. The game makes the bubble as wide as its text. */
export const dramaItem = component('dramaItem', {
  width: 600,
  height: 80,
  controllers: { pos: ['companion', 'player'] },
  children: {
    left_head: head(42),
    leftPointer: picture('speech-pointer', { center: 94, y: 40, rotation: 90 }),
    leftBubble: picture('speech', { ...BUBBLE, left: 96 }),
    left_des: title({ ...WORDS, left: 120 }),
    left: group('left_head', 'leftPointer', 'leftBubble', 'left_des', { on: { pos: 'companion' } }),
    right_head: head(558),
    rightPointer: picture('speech-pointer', { center: 506, y: 40, rotation: -90, color: MINT }),
    rightBubble: picture('speech', { ...BUBBLE, color: MINT, right: 504, pivot: [1, 0], anchored: true }),
    right_des: title({ ...WORDS, right: 480 }),
    right: group('right_head', 'rightPointer', 'rightBubble', 'right_des', { on: { pos: 'player' } }),
  },
});

/**
 * Only the words breathe; the name given to `breathing` must be that of the child.
 */
export const dramaTip = component('dramaTip', {
  width: 400,
  height: 40,
  children: { words: word('轻点屏幕，接着聊'), hand: finger({ left: 336, top: 0, scale: 0.7 }) },
  transitions: { t0: breathing('words', { endless: true }) },
});

/**
 * The button has no words of its own, because each use fills `des`. When pressed, the text moves
 * down by 7, from 38 to 45.
 */
export const btnDramaAward = component('btnDramaAward', {
  kind: 'component',
  like: button('', 'jade', { width: 520, height: 84 }),
  children: { des: label({ y: 38, size: 34, width: 440, edge: edgeOf('jade'), pressed: { y: 45 } }) },
});

/**
 * The whole well. The list overrides `bottom` with 962, which leaves the rest for the prompt at
 * 990 and the two buttons, which end at 1204. Overrides must come after the spread to take effect.
 */
const CHAT = { top: 486, bottom: 1222, ...LIST_BODY };
const CHOICE = { move: 1, on: { state: 'choice' } };
const prompt: Child = piece(
  {
    kind: 'button',
    width: 400,
    height: 44,
    children: { title: word('选哪个都随缘，红包需看视频', { size: 27 }) },
  },
  { y: 990, ...CHOICE },
);
/**
 * Both figures scale around their feet, so the companion at 1.26 and the small hero at 0.55 stand
 * on the same line, 460.
 */
const seated = (center: number, scale: number) =>
  put('comp_onerole2', { center, bottom: 460, scale, pivot: [0.5, 1], ...LIST_TOP });
/**
 * Two hops, the second one lower. The path ends at 0, so the figure is back in its place
 * afterwards.
 */
const speaking = (figure: string) => transition({ [figure]: { dy: through([0, -14, 0, -6, 0], 460) } });

/**
 * The tip and the tap area need both `chat` and `no`, so there is nothing to tap once `replied` is
 * `yes`. The tap area lies over the list but below the close button, which comes last and stays
 * within reach. In `choice`, the prompt and the two buttons take over.
 */
export const WinWifeDrama = component('WinWifeDrama', {
  controllers: { state: ['chat', 'choice'], replied: ['no', 'yes'] },
  children: {
    mmmask: nothing(),
    frame: largeWindow('仙友闲话', LIST_BODY),
    view: picture('view-tea', { top: 160, ...LIST_TOP }),
    companion: seated(188, 1.26),
    hero: seated(532, 0.55),
    field: listWell(CHAT),
    hills: wellHills(CHAT.bottom),
    list: scrollList('dramaItem', { ...CHAT, top: 496, bottom: 962, width: 616, virtual: true }),
    tip: put('dramaTip', { y: 1160, move: 1, on: { state: 'chat', replied: 'no' } }),
    btn_mask: tapArea({ ...CHAT, top: 164, width: 624, on: { state: 'chat', replied: 'no' } }),
    btn_openAward: prompt,
    btnGold: put('btnDramaAward', { y: 1066, ...CHOICE }),
    btnRed: put('btnDramaAward', { y: 1162, ...CHOICE }),
    award: group('btnGold', 'btnRed'),
    btn_close: cross({ ...WINDOW_CORNER, ...LIST_TOP }),
  },
  transitions: { companionSpeaks: speaking('companion'), heroSpeaks: speaking('hero') },
});
