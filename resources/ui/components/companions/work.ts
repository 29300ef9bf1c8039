// The windows in which the player sends companions to work.
import {
  anchor,
  BUTTON_Y,
  badge,
  button,
  COLOR,
  caption,
  card,
  cardLook,
  component,
  cross,
  DIALOG_CORNER,
  detail,
  digits,
  edgeOf,
  emptyState,
  glory,
  group,
  ink,
  LIST_BODY,
  LIST_TOP,
  label,
  largeWindow,
  list,
  listWell,
  mark,
  nothing,
  picture,
  pill,
  prizeDialog,
  put,
  quietButton,
  scene,
  scrollList,
  sectionTitle,
  tapArea,
  title,
  WINDOW_CORNER,
  WITHOUT_FACE,
  wellHills,
} from '../../kit.ts';
import { rulesPage } from '../common/rulesPage.ts';

/**
 * Shared by `workItem` and `WinWork`, so that the pages have the same names and order in both.
 */
const WORKS = ['patrol', 'felling', 'fishing'];
const CARD = { width: 147, height: 176 };

/**
 * Pressing only fades the face. The scale stays 1 because the head, the tick and the badge are
 * siblings in `workItem` and wouldn't shrink along with the card.
 */
export const btn_work = component('btn_work', {
  kind: 'button',
  like: card('', 'plain', CARD),
  tapped: true,
  pressScale: 1,
  children: { face: picture('card-plain', { pressed: { alpha: 0.6 } }) },
});

/**
 * The head and the badge lie above the button, so they are made untouchable; otherwise, they would
 * catch taps meant for the card. A chosen card gets a tick, and a busy one a badge and the look of
 * something done.
 */
export const workItem = component('workItem', {
  ...CARD,
  controllers: { select: ['free', 'chosen', 'busy'], workType: WORKS },
  children: {
    btn_work: put('btn_work', {
      when: { select: { chosen: cardLook('chosen'), busy: cardLook('done') } },
    }),
    head: put('handbookHeadIcon', { top: 14, touchable: false }),
    t_bonus: scene({ y: 155, size: 21, width: 134 }),
    tick: mark('done', { center: 130, y: 16, on: { select: 'chosen' } }),
    busy: badge('工作中', { left: 0, top: -2, scale: 0.9, touchable: false, on: { select: 'busy' } }),
  },
});

/**
 * Four places with gaps of 8 take 4 * 147 + 3 * 8 = 612, exactly the width of the box of
 * `workList` in `WinWork`. The height equals that of the box as well.
 */
const PLACE = { width: 147, height: 180 };

/**
 * The two tap areas cover the same place, but never at once: `btn` works in `open` and `btn_lock`
 * in `locked`. In `unused`, there is neither, nor any words. The figure doesn't depend on `state`,
 * so changing the page alone neither shows nor hides it.
 */
export const onWorkItem = component('onWorkItem', {
  ...PLACE,
  controllers: { state: ['open', 'unused', 'locked'] },
  children: {
    seat: picture('cloud', { y: 156, width: 156 }),
    vacancy: caption('虚位以待', { y: 160, size: 22, on: { state: 'open' } }),
    role: put('comp_onerole2', { bottom: 164, scale: 0.8, pivot: [0.5, 1] }),
    btn: tapArea({ ...PLACE, on: { state: 'open' } }),
    countDown: nothing(),
    lock: picture('icon-locked', { y: 104, size: 68, on: { state: 'locked' } }),
    unlock: caption('解锁', { y: 160, size: 22, on: { state: 'locked' } }),
    btn_lock: tapArea({ ...PLACE, on: { state: 'locked' } }),
  },
});

/**
 * While the work lasts, the button gives up its face and shows a dark chip instead. On it, the
 * clock covers 18 to 82, the words 94 to 194 and the time 204 to 404, which just fits into 420.
 * `done` brings back the golden face.
 */
export const btn_workCountDown = component('btn_workCountDown', {
  controllers: { c1: ['working', 'done'] },
  like: button('领取收获', 'gold', {
    width: 420,
    when: {
      c1: { working: WITHOUT_FACE },
    },
  }),
  children: {
    chip: pill('ink', { height: 84, on: { c1: 'working' } }),
    clock: picture('icon-alarm-clock', { left: 18, size: 64, on: { c1: 'working' } }),
    lead: ink('工作中', { left: 94, size: 28, width: 100, color: COLOR.pale, on: { c1: 'working' } }),
    countDown: digits('', { left: 204, size: 40, width: 200, on: { c1: 'working' } }),
  },
});

/**
 * As large as `btn_rule` in `WinWork`. The two end at 536 and 672 there, which leaves 12 between
 * them.
 */
export const btn_wifeMatch = component('btn_wifeMatch', {
  like: quietButton('羁绊', { width: 124, height: 56 }),
});

/**
 * Builds a `when` for two of the three works. Patrol has no entry, because the child's own
 * properties are its look: the heading's own text is that of the patrol, and the view's own
 * picture is `view-patrol`.
 */
const ofWork = <Look>(felling: Look, fishing: Look) => ({ workType: { felling, fishing } });
const ROSTER = { top: 708, bottom: 1098, ...LIST_BODY };

/**
 * The start button and the countdown share one place: the first belongs to `idle`, the second to
 * both `done` and `working`. The countdown has its own controller `c1`, which needs to agree with
 * `state`. `roster` only adds the words for an empty list. The frame's title is hidden because
 * `heading` changes with the work. A new work needs a page in `WORKS` and a case in `ofWork`.
 */
export const WinWork = component('WinWork', {
  controllers: { state: ['idle', 'done', 'working'], workType: WORKS, roster: ['empty', 'filled'] },
  children: {
    frame: largeWindow('仙友干活', {
      ...LIST_BODY,
      inner: { heading: { inner: { title: { visible: false } } } },
    }),
    heading: label('巡山护宗', {
      size: 48,
      y: 83,
      width: 280,
      edge: edgeOf('red'),
      ...LIST_TOP,
      when: ofWork({ text: '后山伐木' }, { text: '湖心垂钓' }),
    }),
    view: picture('view-patrol', {
      top: 160,
      ...LIST_TOP,
      when: ofWork({ picture: 'view-felling' }, { picture: 'view-fishing' }),
    }),
    workList: list('onWorkItem', {
      box: [54, 368, 612, 180],
      layout: 'row',
      gapX: 8,
      fixed: true,
      ...LIST_TOP,
    }),
    incomePlate: pill('ink', { y: 596, width: 624, height: 56, ...LIST_TOP }),
    income: ink('两小时可得', { left: 74, y: 596, size: 24, width: 130, color: COLOR.pale, ...LIST_TOP }),
    coin: picture('coin', { center: 224, y: 596, size: 38, ...LIST_TOP }),
    t_income: digits('', { left: 250, y: 596, size: 30, width: 220, ...LIST_TOP }),
    t_bonus: ink({ right: 646, y: 596, size: 24, width: 170, ...LIST_TOP }),
    mine: sectionTitle('我的仙友', { y: 664, ...LIST_TOP }),
    btn_match: put('btn_wifeMatch', { right: 536, y: 664, ...LIST_TOP }),
    btn_rule: quietButton('规则', { right: 672, y: 664, width: 124, height: 56, ...LIST_TOP }),
    field: listWell(ROSTER),
    hills: wellHills(ROSTER.bottom),
    nobody: emptyState('icon-heart-with-ribbon', '还没有仙友同行', '提升修为，自有仙缘上门', {
      y: 900,
      move: 0.55,
      on: { roster: 'empty' },
    }),
    list: scrollList('workItem', { ...ROSTER, layout: 'grid', columns: 4, virtual: true }),
    btnWork: button('开始工作', 'gold', { width: 420, y: 1168, move: 1, on: { state: 'idle' } }),
    countDown: put('btn_workCountDown', { y: 1168, move: 1, on: { state: ['done', 'working'] } }),
    effectContainer: anchor({ center: 360, y: 400, ...LIST_TOP }),
    btn_close: cross({ ...WINDOW_CORNER, ...LIST_TOP }),
  },
});

/**
 * The words promise a permanent fourth place and double the basic yield of three. They are fixed
 * text, so they must follow any change of these rules.
 */
export const winGetWorkChance = component('winGetWorkChance', {
  move: 1 / 3,
  children: {
    bg_black: nothing(),
    ...prizeDialog('添个帮手', glory('work-felling', { y: 400, size: 210 })),
    question: title('永久解锁本队第四个工位', { y: 576, size: 36 }),
    hint: detail('四人同行，基础收获是三人的两倍', { y: 632, size: 24 }),
    btn_videoGet: put('btn_getByVideo', '免费解锁', { y: BUTTON_Y }),
    btn_close: cross(DIALOG_CORNER),
    extraRed: put('extraRed', { top: 848 }),
    g_All: group(),
  },
});

/**
 * Each entry holds a heading, an explanation and the name of a picture. The two hours also appear
 * in the label `income` of `WinWork`; change both together.
 */
export const winWifeWorkRule = rulesPage('winWifeWorkRule', '工作规则', [
  ['三样活计', '巡山、伐木、垂钓各派一队，两小时后收获仙玉。离开游戏，活也照干。', 'work-patrol'],
  ['人多好办事', '每队最多四位，人越多收获越多。每队看一次视频，即可永久解锁第四个工位。', 'icon-handshake'],
  ['各有所长', '让仙友做拿手的活，有额外加成。一位仙友同时只能做一样。', 'work-fishing'],
  ['羁绊加成', '每组羁绊也有擅长的活，整组上阵便再添一份加成。每队只计一组。', 'icon-heart-with-ribbon'],
]);
