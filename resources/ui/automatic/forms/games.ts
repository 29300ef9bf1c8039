// The boards of the mini-games and the quiz.
import {
  anchor,
  type Child,
  COLOR,
  type Draft,
  digits,
  hudBar,
  ink,
  list,
  loader,
  numbered,
  paper,
  picture,
  put,
  scene,
  shape,
  tapArea,
  title,
} from '../../kit.ts';
import { backdrop, IN_LEFT_CORNER } from './scenes.ts';

/**
 * In stage coordinates y grows downwards, so a smaller y is higher up.
 */
type Point = [x: number, y: number];

/** The bar above a game. Each game has names of its own for the same things. */
function gameBar(game: 'hoodle' | 'cattle', rules: string, promise: string, effect: string) {
  // Three components differ by game, while most child names are the same for both. The names under
  // which the rules button, the promise text and the effect anchor are added come from the caller,
  // since even the two cattle bars disagree on the last two. The progress bar's component is built
  // from the game's name, such as hoodleRedBag_Prog.
  const [back, plus, help] =
    game === 'hoodle'
      ? ['btn_back_hoodle', 'BtnHoodleAddCount', 'hoodleQuestion']
      : ['btn_cattle_close', 'btn_cattle_add', 'btn_cattle_info'];
  // One centre for the packet's picture, its effect anchor and its tap area, so that a tap lands
  // on what is seen.
  const packet = { center: 604, y: 46 };
  // The tap area comes after the picture and the effect, which puts it in front of them. The
  // finger is added last, over the packet, hidden and untouchable, so it doesn't take the taps
  // meant for what it points at.
  return {
    face: hudBar({ left: 12, right: 708, y: 46 }),
    btn_close: put(back, { center: 46, y: 46 }),
    triesWord: ink('次数', { left: 86, y: 46, width: 44, size: 20, color: COLOR.pale }),
    t_remainCount: digits('3次', { left: 130, y: 46, width: 86, align: 'center' }),
    btn_addGameCount: put(plus, { center: 240, y: 46 }),
    prog_count: put(`${game}RedBag_Prog`, { left: 290, y: 46, width: 300 }),
    png_redbag: picture('packet', { ...packet, size: 60 }),
    [effect]: anchor({ ...packet, size: 60 }),
    btn_redbagTouch: tapArea(packet),
    [rules]: put(help, { center: 674, y: 46 }),
    [promise]: scene('观看视频66次必得随机现金奖励', { right: 630, y: 96, width: 330, size: 19 }),
    guide_finger: put('lobbyscene_finger', { left: 604, top: 60, visible: false, touchable: false }),
  };
}

/** Walls become bodies of the physics, so they are placed by their centres. */
function rail([x1, y1]: Point, [x2, y2]: Point): Child {
  // The bar lies on the midpoint, turned to the slope of the line. From (22, 400) to (130, 210)
  // that is center 76, y 305, a rounded length of 219 plus 14, and rotation -60. The extra 14
  // equals the thickness and adds 7 at either end, so rails that share a corner overlap there and
  // leave no gap.
  return picture('bar-gold', {
    center: (x1 + x2) / 2,
    y: (y1 + y2) / 2,
    width: Math.round(Math.hypot(x2 - x1, y2 - y1)) + 14,
    height: 14,
    rotation: Math.round((Math.atan2(y2 - y1, x2 - x1) * 180) / Math.PI),
    anchored: true,
  });
}

/**
 * Read from left to right, since pinball joins each point to the next: five points make four
 * rails. The end points are also the tops of the side walls at x 22 and 698, so the roof and walls
 * stay joined when a point moves.
 */
const ROOF: Point[] = [
  [22, 400],
  [130, 210],
  [360, 140],
  [590, 210],
  [698, 400],
];
/**
 * The y at which the dividers, the side walls and the bottom rail meet.
 */
const FLOOR = 1220;
/**
 * Midway between the last divider at 620 and the right wall at 698. The ball and the spring share
 * it, so it has to follow if either wall moves.
 */
const LANE = 659;
/**
 * The x of a divider: slot 0 is at 130 and slot 5 at 620. The step of 98 is repeated in
 * comIllumination, whose glows must keep in line with the pockets.
 */
const divider = (slot: number) => 130 + 98 * slot;

/** Rows of five and four take turns. */
function pin(index: number): Child {
  // Nine pins make a pair of rows. Places 0 to 4 fill the row of five, and places 5 to 8 become
  // columns 0.5 to 3.5, half a step in. Index 5 gives center 165.5 and y 610; index 17, the last,
  // gives 486.5 and 870.
  const [pair, place] = [Math.floor(index / 9), index % 9];
  const [row, column] = place < 5 ? [0, place] : [1, place - 4.5];
  return put('comPillar', { center: 112 + 107 * column, y: 480 + 130 * (2 * pair + row), anchored: true });
}

/** Up the left wall and down the right one. */
const lamp = (index: number) =>
  put('Lamp', { center: index < 9 ? 22 : 698, y: 420 + 90 * (Math.abs(index - 8.5) - 0.5) });

/**
 * The numbered rails take imgConfine0 to imgConfine5, and the hand-written ones go on from 6, so
 * another divider would collide with their names. Divider 5 starts at 480 instead of 1080 because
 * it also walls off the launching lane. The rail at y 1040 crosses that lane: its upper face is at
 * 1033, just under the ball, whose lower edge is at 1030.
 */
const pinball = (): Draft => ({
  children: {
    imgBg: backdrop('backdrop-night'),
    comIllumination: put('comIllumination', { left: 32, bottom: FLOOR }),
    ...numbered('imgConfine', 6, slot =>
      rail([divider(slot), slot < 5 ? 1080 : 480], [divider(slot), FLOOR]),
    ),
    imgConfine6: rail(ROOF[0], [22, FLOOR]),
    imgConfine7: rail([22, FLOOR], [698, FLOOR]),
    imgConfine8: rail([divider(5), 1040], [698, 1040]),
    imgConfine9: rail(ROOF[4], [698, FLOOR]),
    ...numbered('imgTopConfine', 4, index => rail(ROOF[index], ROOF[index + 1])),
    ...numbered('comPillar', 18, pin),
    ...numbered('comLamp', 18, lamp),
    progForce: put('ProgForce', { center: LANE, bottom: FLOOR + 14 }),
    imgBall: loader({ picture: 'dzt_qiu1', center: LANE, y: 1010, width: 40, height: 40, anchored: true }),
  },
});

/**
 * Spread last into a child's options, this shows the child on page 0 of state, and PLAYING does so
 * for page 1. Children with neither stay on both pages.
 */
const BEFORE = { on: { state: 0 } };
const PLAYING = { on: { state: 1 } };
/**
 * Shared by the two written words of the quiz and by judgeword, so their characters look alike.
 * The const assertion keeps pivot as the literal 'center' instead of widening it to string.
 */
const WRITTEN = { size: 88, color: '#333232', width: 120, pivot: 'center' } as const;

/**
 * The two halves overlap on purpose: the notice board and its buttons belong to state 0, the
 * status bar, words and writing squares to state 1. Each written word has the centre of its
 * square, 150 or 570, and the four words above run from 150 to 570 in steps of 140, so the outer
 * ones line up with the squares.
 */
const quiz = (): Draft => ({
  move: 1 / 2,
  children: {
    face: backdrop('backdrop-study'),
    btn_home: put('backHouseButton', IN_LEFT_CORNER),
    king_judge: anchor({ box: [224, 170, 272, 320] }),
    king_l: anchor({ box: [20, 560, 260, 300] }),
    king_r: anchor({ box: [440, 560, 260, 300] }),
    board: paper('chosen', { box: [100, 880, 520, 160], ...BEFORE }),
    t_timeDesc: title('本轮活动结束倒计时 03:25', { y: 926, width: 480, ...BEFORE }),
    t_rank: title('实时排名:未上榜', { center: 250, y: 988, width: 250, ...BEFORE }),
    t_cashNum: title({ center: 490, y: 988, width: 180, color: COLOR.money, ...BEFORE }),
    btn_start: put('btn_judgeon', { y: 1130, ...BEFORE }),
    btn_rule: put('btn_rule_judge', { center: 100, y: 1130, ...BEFORE }),
    btn_rank: put('btn_judge_rank', { center: 620, y: 1130, ...BEFORE }),
    hud: hudBar({ left: 92, right: 708, y: 50, move: 0, ...PLAYING }),
    hpComp: put('hpcomp', { left: 116, y: 50, move: 0, ...PLAYING }),
    t_time: digits('0秒', { center: 400, y: 50, width: 140, move: 0, ...PLAYING }),
    png_coin: picture('coin', { size: 44, center: 540, y: 50, move: 0, ...PLAYING }),
    t_rewardNum: digits('0', { left: 570, y: 50, width: 124, move: 0, ...PLAYING }),
    scoreBar: put('judgeBar', { center: 420, y: 116, move: 0, ...PLAYING }),
    t_cur: scene('第{idx}题', { right: 196, y: 116, width: 120, move: 0, ...PLAYING }),
    ...numbered('w', 4, index => put('judgeword', { center: 150 + 140 * index, y: 500, ...PLAYING })),
    click_l: picture('writing-square', { center: 150, y: 980, size: 160, ...PLAYING }),
    click_r: picture('writing-square', { center: 570, y: 980, size: 160, ...PLAYING }),
    t_word0: title('天', { center: 150, y: 980, ...WRITTEN, ...PLAYING }),
    t_word1: title('地', { center: 570, y: 980, ...WRITTEN, ...PLAYING }),
    btn_ok: put('btn_ok_judge', { y: 1130, visible: false }),
  },
});

/**
 * Values are functions, so a call builds a new draft. FIXTURES spreads this record first, so a
 * name used again in SCENES or in FIXTURES itself would replace the entry here.
 */
export const GAMES: Record<string, () => Draft> = {
  HoodleGame: pinball,
  hoodleScene: () => ({
    children: {
      hoodleView: put('HoodleGame'),
      ...gameBar('hoodle', 'btn_question', 't_topGetCashDesc', 'redBagEffectContainer'),
    },
  }),
  // Six glows at the centres of steps 98 wide, 588 in all. Placed at left 32 in pinball, the row
  // ends at 620, on the last divider.
  comIllumination: () => ({
    width: 588,
    height: 120,
    children: numbered('light', 6, slot => picture('glow', { size: 120, center: 49 + 98 * slot })),
  }),
  // The spring's lower edge, 62 + 176, is the component's height of 238, and its pivot is at the
  // bottom middle, so scaling it shortens it towards its foot.
  ProgForce: () => ({
    width: 60,
    height: 238,
    children: {
      imgSpring: shape({
        box: [20, 62, 20, 176],
        color: '#f3efff',
        radius: 10,
        anchored: true,
        pivot: [0.5, 1],
      }),
      comMat: put('comMat', { top: 30 }),
    },
  }),
  cattle_top: () => ({
    width: 720,
    height: 116,
    children: gameBar('cattle', 'btn_info', 't_desc', 'redEffectContainer'),
  }),
  cattle_top_1: () => ({
    width: 720,
    height: 116,
    children: {
      ...gameBar('cattle', 'btn_info', 't_topGetCashDesc', 'effect'),
      t_rec1: scene('当前总观看：12次', { left: 24, y: 96, width: 260, size: 19 }),
    },
  }),
  // The background reaches 320 above the stage and ends at 1280. Loaders without a picture still
  // have boxes, which fixes their places before anything is loaded. The child called cattle_top is
  // made from cattle_top_1, not from the component of its own name.
  CattleGame: () => ({
    children: {
      imgBg: loader({ picture: 'TN_cj1', box: [0, -320, 720, 1600] }),
      loadNpc: loader({ box: [0, 100, 720, 240] }),
      comCattle: anchor({ box: [0, 440, 720, 840] }),
      clickMask: shape(),
      cashCattleWord: put('cattleWord', { y: 240, visible: false }),
      loadClick: loader({ box: [260, 840, 200, 200] }),
      loadTitle: loader({ box: [160, 300, 400, 200] }),
      cattle_top: put('cattle_top_1', { top: 40 }),
    },
  }),
  // The award and the multiplier share the middle line of the 260 wide sprite: 75 + 55 and 73 + 57
  // both give 130.
  CattleSprite: () => ({
    width: 260,
    height: 320,
    children: {
      loadCattle: loader(),
      loadAward: loader({ box: [75, 0, 110, 110] }),
      tfMulp: scene('2倍', { box: [73, 96, 114, 36], size: 26, align: 'center' }),
    },
  }),
  FoldTurtle: () => ({ children: { face: backdrop('backdrop-shore') } }),
  // The beach lies beneath it.
  TurtleScene: () => ({
    children: {
      topCamp: put('cattle_top', { top: 0 }),
      listTurtle: list('TurtleHead', { box: [12, 160, 116, 540], gapY: 8, align: 'center' }),
      t_countdown: scene('20', { y: 170, size: 64, width: 160, changing: true }),
      btn_start: put('btn_turtleStart', { y: 760, width: 340, move: 1 / 2 }),
    },
  }),
  TurtleHead: () => ({
    width: 96,
    height: 96,
    pivot: 'center',
    children: {
      imgLight: picture('halo', { size: 170, visible: false }),
      face: picture('pearl', { size: 96 }),
      loadIcon: loader({ picture: 'imgTurtle_0', width: 80, height: 80 }),
    },
  }),
  judgescene: quiz,
  judgeword: () => ({
    like: picture('writing-square', { width: 128, height: 128 }),
    pivot: 'center',
    children: { t_word: title('仙', WRITTEN) },
  }),
  // The page number is the count of hearts shown. Heart 1 appears on pages 1, 2 and 3, heart 2 on
  // 2 and 3, and heart 3 on 3 alone. It starts on page 3 with a full row, and page 0 shows none.
  hpcomp: () => ({
    width: 144,
    height: 48,
    page: { state: 3 },
    children: Object.fromEntries(
      [1, 2, 3].map((heart, index, all) => [
        `hp${heart}`,
        picture('icon-red-heart', { size: 44, left: 48 * index, on: { state: all.slice(index) } }),
      ]),
    ),
  }),
};
