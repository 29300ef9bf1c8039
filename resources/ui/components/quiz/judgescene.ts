import { DESK_ROOM } from '../../../pictures/subjects/quiz.ts';
import {
  anchor,
  breathing,
  button,
  type Child,
  COLOR,
  caption,
  component,
  detail,
  digits,
  group,
  hudBar,
  ink,
  label,
  nothing,
  numbered,
  type Options,
  picture,
  piece,
  pill,
  pillBar,
  plainFrame,
  progressBar,
  put,
  quietButton,
  shape,
  sweepPlace,
  TOP_ROW,
  through,
  title,
  tool,
  transition,
  videoButton,
} from '../../kit.ts';

const SQUARE = 128;
const DESK_TOP = 480;
const INK_BLACK = '#333232';
const SECOND_ROW = 120;
const FOOT_ROW = { y: 1236, move: 1 };
const BUBBLE_Y = 742;
/** The x of the left king's middle. The right king stands at the mirrored place. */
const KING = 195;

const idle = { on: { state: 'idle' } };
const squareAt = (index: number) => ({ center: 360 + (index - 1.5) * 144, y: DESK_TOP + 94 });

export const judgeword = component('judgeword', {
  width: SQUARE,
  height: SQUARE,
  pivot: 'center',
  controllers: { state: ['plain', 'right'] },
  children: {
    face: picture('writing-square'),
    jade: picture('writing-square-right', { alpha: 0, on: { state: 'right' } }),
    shine: picture('glow', { size: 220, color: '#a9f7dc', alpha: 0, additive: true }),
    t_word: title({ size: 88, width: SQUARE, y: SQUARE / 2 + 4, color: INK_BLACK }),
  },
  transitions: {
    stamp: transition({ t_word: { scale: through([2.6, 1], 160, 'quadIn'), alpha: through([0.2, 1], 120) } }),
    flash: transition({
      jade: { alpha: through([0, 1], 100) },
      shine: { alpha: through([0, 0.8, 0], 320) },
      self: { scale: through([1, 1.14, 1], 280) },
    }),
    shake: transition({ self: { rotation: through([0, -7, 7, -5, 4, 0], 420) } }),
  },
});

const heartAt = (index: number) => ({ center: 22 + index * 42, size: 42 });
const HEARTS = ['0', '1', '2', '3'];
const breaking = (heart: string) =>
  transition({
    [heart]: {
      scale: [
        [0, 1],
        [180, 1.7, 'quadOut'],
        [520, 0, 'backIn'],
      ],
    },
  });

export const hpcomp = component('hpcomp', {
  width: 128,
  height: 48,
  tapped: true,
  controllers: { state: HEARTS },
  page: { state: '3' },
  children: {
    ...numbered('hollow', 3, index =>
      picture('icon-red-heart', { ...heartAt(index), color: '#1c1546', alpha: 0.8 }),
    ),
    ...Object.fromEntries(
      [0, 1, 2].map(index => [
        `hp${index + 1}`,
        picture('icon-red-heart', { ...heartAt(index), on: { state: HEARTS.slice(index + 1) } }),
      ]),
    ),
  },
  transitions: {
    disappearHp1: breaking('hp1'),
    disappearHp2: breaking('hp2'),
    disappearHp3: breaking('hp3'),
  },
});

export const judgeBar = component('judgeBar', {
  like: progressBar('jade', { width: 256, height: 28 }),
  tapped: true,
});

export const judgeTip = component('judgeTip', {
  width: 350,
  height: 190,
  children: {
    face: plainFrame(),
    t_Desc: detail({ size: 22, width: 300, height: 150, lines: 5, align: 'left' }),
  },
});

export const btn_judgeon = component('btn_judgeon', {
  width: 420,
  height: 108,
  pivot: 'center',
  controllers: { state: ['free', 'video'] },
  children: {
    free: button('免费开始', 'gold', { width: 420, height: 108, on: { state: 'free' } }),
    video: videoButton('再来一局', { width: 420, height: 108, on: { state: 'video' } }),
    effectContainer: sweepPlace(98),
  },
  transitions: { breathing: breathing() },
});

export const backHouseButton = component('backHouseButton', { like: tool('back') });
export const btn_rule_judge = component('btn_rule_judge', { like: tool('?') });
export const btn_ok_judge = component('btn_ok_judge', {
  like: quietButton('下次再来', { width: 156, height: 56 }),
});
export const btn_judge_rank = component('btn_judge_rank', {
  like: button('排行榜', 'blue', { width: 190, height: 68, icon: 'icon-trophy' }),
});

/** Sets the pivot to the middle, because the game enlarges the speech bubble by 1.5 and its character by 1.2. */
const speaking = (center: number, y: number): Options => ({ center, y, move: 1, pivot: 'center' });
const bubbleOf = (center: number) => picture('quiz-bubble', speaking(center, BUBBLE_Y + 10));
const offerOf = (center: number) =>
  title({ ...speaking(center, BUBBLE_Y + 4), size: 76, width: 100, color: INK_BLACK });
const kingAt = (center: number) => anchor({ center, top: 840, width: 326, height: 370, move: 1 });
const tapOn = (left: number) => shape({ box: [left, 670, 350, 526], move: 1 });

/** One of the four squares with the characters of the quiz's name. */
export function nameSquare(index: number, side: number, options: Options): Child {
  const sign = title('真假猴王'[index], {
    size: side * 0.6875,
    width: side,
    y: side / 2 - 1,
    color: '#c9183f',
  });
  return piece(
    { like: picture('writing-square', { width: side, height: side }), children: { title: sign } },
    options,
  );
}

const verdict = {
  face: picture('court-plaque'),
  title: label('答题完成', { size: 72, color: COLOR.amber, edge: COLOR.ink }),
};

export const judgescene = component('judgescene', {
  controllers: { state: ['idle', 'game'] },
  children: {
    court: picture('backdrop-court', { top: 0, move: 0, grow: 0 }),
    king_judge: anchor({ box: [224, 268, 272, 290] }),
    desk: picture('court-desk', { top: DESK_TOP - DESK_ROOM }),
    ...numbered('name', 4, index => nameSquare(index, SQUARE, { ...squareAt(index), ...idle })),
    king_l: kingAt(KING),
    king_r: kingAt(720 - KING),
    g_king: group('king_l', 'king_r'),

    topBar: hudBar({ left: 12, right: 708, y: TOP_ROW }),
    btn_home: put('backHouseButton', { center: 45, y: TOP_ROW }),
    btn_rule: put('btn_rule_judge', { center: 675, y: TOP_ROW }),
    clock: pill('ink', { width: 320, height: 40, y: SECOND_ROW }),
    t_timeDesc: digits('', { y: SECOND_ROW, size: 20, width: 300, color: COLOR.pale }),

    motto: caption('哪位猴王说得对？答成语，赢现金', {
      y: TOP_ROW,
      size: 30,
      width: 540,
      color: COLOR.amber,
    }),
    btn_start: put('btn_judgeon', { top: 678, move: 0.5 }),
    btn_ok: put('btn_ok_judge', { y: 824, move: 0.5 }),
    g_start: group('motto', 'btn_start', 'btn_ok', idle),

    hpComp: put('hpcomp', { left: 90, y: TOP_ROW }),
    scoreBar: put('judgeBar', { left: 232, y: TOP_ROW }),
    t_cur: ink('第{idx}/20题', { center: 566, y: TOP_ROW, size: 24, width: 140 }),
    purse: pill('floating', { left: 20, right: 192, height: 40, y: SECOND_ROW }),
    png_coin: picture('coin', { center: 36, y: SECOND_ROW, size: 50, pivot: 'center' }),
    t_rewardNum: digits('0', { center: 124, y: SECOND_ROW, width: 116 }),
    watch: pillBar('icon-alarm-clock', { left: 532, right: 708, height: 40, y: SECOND_ROW }),
    t_time: digits('0秒', { center: 640, y: SECOND_ROW, width: 120, color: COLOR.white }),
    g_idx: nothing(),
    ...numbered('w', 4, index => put('judgeword', squareAt(index))),
    say_l: bubbleOf(KING - 20),
    say_r: bubbleOf(740 - KING),
    t_word0: offerOf(KING - 20),
    t_word1: offerOf(740 - KING),
    click_l: tapOn(6),
    click_r: tapOn(364),
    g_game: group(
      ...'hpComp scoreBar t_cur purse png_coin t_rewardNum watch t_time w0 w1 w2 w3'.split(' '),
      ...'say_l say_r t_word0 t_word1 click_l click_r'.split(' '),
      { on: { state: 'game' } },
    ),

    footBar: hudBar({ left: 12, right: 506, ...FOOT_ROW }),
    t_rank: ink('实时排名:…', { left: 40, size: 26, width: 250, ...FOOT_ROW }),
    packet: picture('packet', { center: 334, size: 48, rotation: -6, ...FOOT_ROW }),
    t_cashNum: ink('0元', { left: 364, size: 30, width: 124, color: COLOR.amber, ...FOOT_ROW }),
    btn_rank: put('btn_judge_rank', { right: 708, ...FOOT_ROW }),

    fireworks: anchor({ center: 360, y: 700 }),
    success: piece({ width: 460, height: 116, children: verdict }, { top: 565, alpha: 0, visible: false }),
    buff: anchor({ top: 917, height: 1, alpha: 0 }),
    tipComp: put('judgeTip', { visible: false }),
  },
  transitions: {
    cashShake: transition({ png_coin: { scale: through([1, 1.3, 1], 240) } }),
    cheer: transition({
      king_judge: { dy: through([0, -34, 0, -22, 0, -34, 0], 1000) },
      king_l: { dy: through([0, -60, 0, -60, 0], 1000) },
      king_r: { dy: through([0, -30, -60, 0, -60, 0], 1000) },
      success: { scale: through([1, 1.2, 1, 1.12, 1], 1000) },
    }),
  },
});
