import { GameDef } from '../../../../src/game/def/GameDef.ts';
import {
  ACCEPTING,
  anchor,
  BUTTON_Y,
  button,
  COLOR,
  component,
  cross,
  DECLINING,
  DIALOG_CORNER,
  detail,
  edgeOf,
  glory,
  halo,
  label,
  note,
  numbered,
  picture,
  prizeDialog,
  put,
  sum,
  title,
  videoButton,
  well,
} from '../../kit.ts';
import { gameDialog, sceneDialog } from '../arcade/tries.ts';
import { banner } from '../common/banner.ts';
import { prizePanel, rankingPanel } from '../common/ranking.ts';
import { calling } from '../reward/buttons.ts';
import { closedPacket } from '../reward/closedPacket.ts';
import { coinSum } from '../reward/prize.ts';
import { nameSquare } from './judgescene.ts';

const HOURS = GameDef.Judge_OpenTimeList.map(([start, end]) => `${start}:00-${end}:00`).join('、');
const PENALTY = GameDef.Judge_Error_Punishment_time_s;

export const btn_gotoJudge = component('btn_gotoJudge', { like: button('立即参加', 'gold', { width: 420 }) });
export const btn_nextQuestion = component('btn_nextQuestion', {
  like: button('下一题', 'jade', { width: DECLINING.width }),
});
export const btn_videoByJudge = calling(
  'btn_videoByJudge',
  videoButton('重新作答', { width: ACCEPTING.width }),
);
export const btn_oncemore = calling('btn_oncemore', videoButton('再来一局', { width: 420 }));

export const winGotoJudge = component('winGotoJudge', {
  move: 1 / 3,
  children: {
    ...prizeDialog('真假猴王', picture('inset-quarrel', { top: 274 })),
    message: title('真假猴王开始啦！', { y: 576, size: 40 }),
    hint: detail('本轮首局免费，名列前茅可得现金红包', { y: 634, size: 24 }),
    btn_goto: put('btn_gotoJudge', { y: BUTTON_Y }),
    btn_back: cross(DIALOG_CORNER),
  },
});

export const winAnswerAgain = gameDialog('winAnswerAgain', {
  ...sceneDialog('答错啦', 'fooled'),
  message: title('被假猴王骗了！', { y: 576, size: 40 }),
  hint: detail('重答不扣生命，但看视频时照常计时', { y: 634, size: 24 }),
  btn_nextQuestion: put('btn_nextQuestion', DECLINING),
  btn_video: put('btn_videoByJudge', ACCEPTING),
});

export const winJudgeGameAgain = gameDialog('winJudgeGameAgain', {
  ...prizeDialog('再战一局', glory('king-laughing', { y: 370, size: 220 })),
  lead: detail('当前排名', { y: 504, size: 24 }),
  t_rank: sum({ y: 566, size: 72, width: 500 }),
  hint: detail('按答对题数和用时排名，名次越高红包越大', { y: 640, size: 24 }),
  btn_onceMore: put('btn_oncemore', { y: BUTTON_Y }),
  btn_close: cross(DIALOG_CORNER),
});

const SCORES = ['剩余生命', '答对题数', '用时'];
const scoreAt = (index: number) => ({ center: 180 + index * 176, width: 170 });
const SCORE = { y: 630, size: 32 };

/** The place of a king who cheers above the dialog, after a game without a mistake. */
const cheeringAt = (center: number) => anchor({ center, top: 10, width: 160, height: 200 });

export const winJudgeResult = gameDialog('winJudgeResult', {
  king_l: cheeringAt(100),
  king_r: cheeringAt(620),
  ...prizeDialog('本局成绩', halo('coin', { y: 350, size: 160 })),
  effectContainer: anchor({ center: 360, top: 300, width: 0, height: 200 }),
  t_coin: coinSum({ y: 492, size: 80, changing: true }),
  field: well({ y: 610, width: 552, height: 104 }),
  ...numbered('heading', SCORES.length, index =>
    note(SCORES[index], { ...scoreAt(index), y: 586, size: 21 }),
  ),
  hp1: picture('icon-red-heart', { center: 160, y: SCORE.y, size: 36 }),
  t_hp: title({ left: 186, width: 60, ...SCORE }),
  t_rightCount: title({ ...scoreAt(1), ...SCORE, color: COLOR.done }),
  t_time: title({ ...scoreAt(2), ...SCORE }),
  t_addextra: label('满血通关 +20%', { y: 432, size: 44, color: '#fff0a8', edge: edgeOf('red') }),
  btn_get: put('btn_getMoneyOne', DECLINING),
  btn_doubleGet: put('btn_getMoneyTwo', ACCEPTING),
  btn_leave: button('知道了', 'gold', { width: 420, y: BUTTON_Y, visible: false }),
  fireworks: anchor({ center: 360, y: 640 }),
});

export const winJudgeRank = rankingPanel({
  panel: 'winJudgeRank',
  row: 'judgeRankItem',
  heading: '答题排行榜',
  scores: {
    rightNum: { heading: '答对', place: { center: 322, width: 60 } },
    t_time: { heading: '用时', place: { center: 414, width: 112 } },
  },
  hint: '活动开启后答对题目即可上榜',
  footnote: '每轮取最好成绩，结算后进入答题即可领奖',
});

const nameBanner = banner({
  leftKing: picture('king-laughing', { center: 78, size: 140, rotation: -8 }),
  rightKing: picture('king-laughing', { center: 546, size: 140, rotation: 8, flipX: true }),
  ...numbered('name', 4, index => nameSquare(index, 80, { center: 312 + (index - 1.5) * 84 })),
});

export const winJudgeRule = prizePanel({
  panel: 'winJudgeRule',
  row: 'judgeDetailItem',
  heading: '答题规则',
  banner: nameBanner,
  visibleRows: 5,
  rules: [
    `每天${HOURS}各一轮，首局免费`,
    '两位猴王各说一个字，点击说对的那位补全成语',
    `每局20题、3颗心，答错扣1颗心并加时${PENALTY}秒`,
    '答对越多仙玉越多，一题不错再加20%',
    '答对多者排名靠前，题数相同则比用时',
    '每轮结束后按排名发放以下奖励',
  ],
});

export const winGetJudgeRankCash = component(
  'winGetJudgeRankCash',
  closedPacket('金榜题名', '答题排行榜现金奖励'),
);
