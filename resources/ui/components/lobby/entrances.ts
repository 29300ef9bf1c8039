// The round buttons at the sides and top of the lobby, which open the features.
import {
  anchor,
  breathing,
  type Child,
  COLOR,
  caption,
  component,
  type Draft,
  dot,
  type EntranceOptions,
  entrance,
  fitted,
  group,
  ink,
  type Key,
  loader,
  picture,
  pill,
  popping,
  put,
  scene,
  shaking,
  speech,
  type TextOptions,
  tapArea,
  through,
  tool,
  transition,
} from '../../kit.ts';

const PEARL = 72;
const LARGE_PEARL = 88;
/**
 * The names by which `small` recognises a second line of text. A line with another name gets no
 * extra height.
 */
const SECOND_LINES = ['t_Desc', 't_time', 'countDown'];
const NAME = { y: 76, width: 112 };

/** A small entrance for the columns at the sides. It can have a second line of text. */
export function small(icon: string, words: string, draft: Draft, look: EntranceOptions = {}): Draft {
  // Without a second line, the name at y 76 is the last thing, and 93 is enough. The second line
  // stands at y 99 and needs 115.
  const height = SECOND_LINES.some(name => draft.children?.[name]) ? 115 : 93;
  const children = { title: caption(words, { size: 21, ...NAME }), ...draft.children };
  // The draft comes after `like` and `move`, so it can replace them. The merged children come
  // last, because the draft's own list would otherwise drop the title. A draft can still replace
  // the title with its own.
  return {
    like: entrance(icon, words, { size: PEARL, width: 104, height, ...look }),
    move: 0,
    ...draft,
    children,
  };
}

/**
 * For the parts that are visible only while the entrance is locked.
 */
const LOCK = { on: { gate: 'locked' } };
const PALE = { alpha: 0.55 };
/** Fades what still moves behind a lock. */
const FAINT = { gate: { locked: { alpha: 0.6 } } };

/**
 * An entrance that opens at a certain level. Until then, its icon is pale, and a lock shows the level. The transition `unlock`
 * drops the lock.
 */
export function gated(icon: string, words: string, draft: Draft): Draft {
  // The additions come after the draft's own entries, so the lock lies in front of them, and a
  // draft can't replace `gate` or `unlock` by accident. `burst` and `fallenLock` don't depend on
  // `gate`. They are merely transparent at rest, so `unlock` can play them when the gate is
  // already open.
  const closed = {
    ...draft,
    controllers: { ...draft.controllers, gate: ['open', 'locked'] },
    children: {
      ...draft.children,
      gatePlate: pill('ink', { y: 50, width: 70, height: 26, ...LOCK }),
      gateLock: picture('icon-locked', { center: 32, y: 48, size: 24, ...LOCK }),
      t_gate: ink('', { left: 45, y: 50, width: 40, size: 18, ...LOCK }),
      burst: picture('glow', { y: PEARL / 2, size: 150, alpha: 0, additive: true }),
      fallenLock: picture('icon-locked', { y: 42, size: 40, alpha: 0 }),
    },
    transitions: { ...draft.transitions, unlock: unlocking },
  };
  // The icon and its effect container are inside the entrance and not in the draft, so they are
  // faded through `inner`.
  return small(icon, words, closed, {
    when: { gate: { locked: { inner: { png_icon: PALE, effectContainer: PALE } } } },
  });
}
/**
 * The icon shrinks to 0.7 as if it were pressed together, jumps to 1.45 at 400 ms, and settles at
 * its normal size at 620 ms.
 */
const SPRING: Key[] = [
  [0, 0.8],
  [240, 0.7, 'quadOut'],
  [400, 1.45, 'quadOut'],
  [620, 1, 'sineInOut'],
];
/**
 * The turning point is at 240 ms: the icon is smallest, the glow starts to spread, and the lock
 * leaves its place. The lock shakes until about then, hops 26 up, and falls to 70 below its place
 * while it fades. A change to this time must be made in every track, including `SPRING`. `gated`
 * reads this constant when it is called, so the calls must stay below it, or loading the module
 * would throw an error.
 */
const unlocking = transition({
  png_icon: { scale: SPRING },
  effectContainer: { scale: SPRING },
  burst: {
    scale: [
      [0, 0.2],
      [240, 0.2],
      [560, 1.2, 'quadOut'],
    ],
    alpha: [
      [0, 0],
      [240, 0],
      [280, 1],
      [620, 0],
    ],
  },
  fallenLock: {
    rotation: through([0, -16, 16, -16, 10, 40, 70], 720),
    dy: [
      [0, 0],
      [240, 0],
      [360, -26, 'quadOut'],
      [720, 70, 'quadIn'],
    ],
    alpha: [
      [0, 1],
      [480, 1],
      [720, 0],
    ],
  },
});

/**
 * Unlike `small`, this doesn't merge anything: a draft with its own `transitions` replaces the
 * default shaking and must repeat `t0` if it still needs it.
 */
function large(icon: string, words: string, draft: Draft): Draft {
  const like = entrance(icon, words, { size: LARGE_PEARL, width: 110, height: 118 });
  return { like, transitions: { t0: shaking('png_icon') }, ...draft };
}

/**
 * A place for effects, centred on the pearl, which touches the top of the entrance. Large
 * entrances must pass their own pearl size.
 */
export const onPearl = (size = PEARL): Child => anchor({ size, y: size / 2 });
/**
 * Shows the dot on page 1, the second page of the controller, whatever it is called. So it works
 * with `dotted` as well as with `ripe`, but the page with the dot has to be the second one.
 */
export const redDot = (controller: string): Child => dot({ center: 80, y: 9, on: { [controller]: 1 } });
/**
 * Options passed in win over these defaults, for example a greater width for longer texts.
 */
export const secondLine = (words: string, options?: TextOptions): Child =>
  scene(words, { size: 18, y: 99, width: 112, color: COLOR.yellow, ...options });
export const DOTTED = ['plain', 'dotted'];
const GUIDED = { guideState: ['known', 'new'] };
const newSign = (): Child => speech('新', { center: 26, y: 6, scale: 0.8, on: { guideState: 'new' } });

/**
 * `gated` fades only the icon and `effectContainer`. The additional container behind the pearl
 * therefore needs `FAINT` to fade along with them.
 */
export const BtnGameCity = component(
  'BtnGameCity',
  gated('rattle-drum', '电玩城', {
    controllers: GUIDED,
    behind: { effectContainer2: anchor({ size: PEARL, y: PEARL / 2, when: FAINT }) },
    children: { sign: newSign() },
    transitions: { cashShake: shaking('png_icon') },
  }),
);

export const BtnSect = component(
  'BtnSect',
  gated('icon-japanese-castle', '宗门', {
    controllers: { state: DOTTED, ...GUIDED },
    children: { mark: redDot('state'), sign: newSign() },
  }),
);

export const outGameComp = component('outGameComp', {
  kind: 'component',
  ...small('pinwheel', '试玩', {}),
  pressScale: 0.95,
});

/**
 * Two controllers act on the second line without conflict: `state` changes its colour (white when
 * closed, otherwise yellow), and `gate` changes its alpha.
 */
export const BtnJudge = component(
  'BtnJudge',
  gated('monkey-king', '真假猴王', {
    controllers: { state: ['closed', 'open'], ...GUIDED },
    children: {
      t_Desc: secondLine('活动开启中', { when: { state: { closed: { color: COLOR.white } }, ...FAINT } }),
      sign: newSign(),
    },
    transitions: { cashShake: shaking('png_icon') },
  }),
);

export const BtnFiveCar = component(
  'BtnFiveCar',
  gated('icon-red-paper-lantern', '五福神', {
    controllers: { c1: ['off', 'on'], redPointState: DOTTED, ...GUIDED },
    children: {
      t_Desc: secondLine('活动开启中', { when: FAINT }),
      mark: redDot('redPointState'),
      sign: newSign(),
    },
    transitions: { t0: shaking('png_icon') },
  }),
);

/**
 * The time is also wrapped in a group, so it can be hidden as `g_time` while its text is set on
 * `t_time`. The hand doesn't take touches, so it doesn't cover the button.
 */
export const BtnReserve = component(
  'BtnReserve',
  small('icon-egg', '预约提现', {
    children: {
      t_time: secondLine('', { width: 132, center: 62 }),
      g_time: group('t_time'),
      finger: put('lobbyscene_finger', { left: 58, top: -14, visible: false, touchable: false }),
    },
  }),
);

/**
 * The name in `still` must be the same as the target of `t0`, or the shaking would have nothing to
 * move.
 */
export const BtnMission = component(
  'BtnMission',
  small(
    'icon-scroll',
    '任务',
    {
      controllers: { c1: DOTTED },
      behind: { effectContainer2: onPearl() },
      children: { mark: redDot('c1') },
      transitions: { t0: shaking('n26') },
    },
    { still: 'n26' },
  ),
);

export const BtnSpinTable = component(
  'BtnSpinTable',
  small('wheel', '转盘', { controllers: { state: ['spent', 'turning'] } }),
);

/**
 * The touch area has exactly the size that `small` gives an entrance without a second line, 104 by
 * 93. With a second line, it would have to grow to 115.
 */
export const BtnMoreGame = component(
  'BtnMoreGame',
  small(
    'icon-compass',
    '更多',
    {
      controllers: { redPoint: DOTTED },
      children: { mark: redDot('redPoint'), moreGame: tapArea({ box: [0, 0, 104, 93] }) },
      transitions: { t0: shaking('n27') },
    },
    { still: 'n27' },
  ),
);

/**
 * The effect depends on two controllers, so a draw that is over doesn't show it while the entrance
 * is still locked. The controller `gate` isn't declared here, because `gated` adds it.
 */
export const BtnAllServerAward = component(
  'BtnAllServerAward',
  gated('icon-trophy', '大奖', {
    controllers: { c1: ['running', 'drawn'], ...GUIDED },
    children: {
      effectContainer1: anchor({ center: -16, y: 46, on: { c1: 'drawn', gate: 'open' } }),
      sign: newSign(),
    },
  }),
);

/**
 * The two states exclude each other: the countdown is visible while counting, and the dot appears
 * on the second page, `ripe`.
 */
export const BtnRandomRedBag = component(
  'BtnRandomRedBag',
  small('packet', '随机红包', {
    controllers: { state: ['counting', 'ripe'] },
    children: {
      countDown: secondLine('', { changing: true, on: { state: 'counting' } }),
      mark: redDot('state'),
    },
  }),
);

/**
 * Has the measures of a small entrance (104 by 93, with the same pearl and name line), so it fits
 * into the same column. The icon is in a loader, so the game can replace it, and the chick is what
 * it shows at first.
 */
export const ExcitationIcon = component('ExcitationIcon', {
  width: 104,
  height: 93,
  children: {
    face: picture('pearl', { size: PEARL, y: PEARL / 2 }),
    game_icon: loader({ picture: 'icon-hatching-chick', size: 52, y: 35 }),
    t_name: scene({ ...NAME, ...fitted(20) }),
  },
});

/**
 * The transition pops the inner icon and not the button itself, so it doesn't interfere with the
 * button's own press scale. The central pivot makes the icon grow evenly to all sides.
 */
export const btn_excitation = component('btn_excitation', {
  width: 104,
  height: 93,
  move: 0,
  tapped: true,
  pressScale: 0.95,
  children: { n1: put('ExcitationIcon', { top: 0, move: 0, pivot: 'center' }) },
  transitions: { t0: popping('n1', { duration: 4000 }) },
});

/**
 * Has its own dot instead of `redDot`, because the larger pearl pushes the corner further out,
 * from 80, 9 to 90, 11.
 */
export const BtnNewPlayerWelfare = component(
  'BtnNewPlayerWelfare',
  large('icon-wrapped-gift', '七日福利', {
    controllers: { c1: DOTTED },
    children: { mark: dot({ center: 90, y: 11, on: { c1: 'dotted' } }) },
  }),
);

/**
 * The amount lies on the red tag with the same middle, and its 60 units of width leave 4 free on
 * each side of the tag.
 */
export const btnGuideToCashInLobby = component(
  'btnGuideToCashInLobby',
  large('cash-clock', '提现目标', {
    controllers: { c1: ['signIn', 'first', 'second', 'third', 'fourth', 'fifth'] },
    behind: { effectContainerBg: onPearl(LARGE_PEARL) },
    children: {
      tag: pill('red', { center: 92, y: 10, width: 68, height: 28 }),
      t_amount: ink({ center: 92, y: 10, width: 60, size: 18 }),
    },
  }),
);

/**
 * `t0` repeats the default of `large`, which this list of transitions would otherwise remove.
 */
export const BtnLevelRewardInLobby = component(
  'BtnLevelRewardInLobby',
  large('icon-crown', '等级奖励', { transitions: { t0: shaking('png_icon'), t1: breathing() } }),
);

export const BtnGmIcon = component('BtnGmIcon', { like: tool('icon-gear', '调试') });
