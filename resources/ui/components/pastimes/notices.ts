// Notices and questions to the player, and the panel for developers.
import {
  ACCEPTING,
  type ButtonColour,
  button,
  COLOR,
  CONTENT,
  component,
  cross,
  DECLINING,
  detail,
  dialog,
  inputField,
  largeWindow,
  list,
  paper,
  picture,
  piece,
  price,
  put,
  quietButton,
  sectionTitle,
  shape,
  vignette,
  WINDOW_CORNER,
  word,
} from '../../kit.ts';
import { drifting } from '../common/drifting.ts';
import { rulesPage } from '../common/rulesPage.ts';

export const render_notice = component('render_notice', {
  width: 568,
  height: 36,
  children: {
    label_text: detail({ box: [0, 0, 568, 36], size: 26, lines: 40, valign: 'top', autoSize: 'height' }),
  },
});

export const btn_getReward = component('btn_getReward', { like: button('领取', 'gold', { width: 420 }) });

const GIFT = { c1: 'gift' };

export const winNotice = component('winNotice', {
  controllers: { c1: ['gift', 'plain'], rewardType: ['coins', 'money'] },
  move: 1 / 3,
  children: {
    frame: largeWindow('仙界公告', { bottom: 1160 }),
    view: picture('view-tomorrow', { top: 162 }),
    letter: paper('plain', { ...CONTENT, top: 420, height: 430, when: { c1: { plain: { height: 566 } } } }),
    herald: drifting('herald', { y: 304, size: 264 }),
    hills: picture('well-hills', {
      alpha: 0.6,
      bottom: 846,
      width: 616,
      height: 270,
      when: { c1: { plain: { bottom: 982 } } },
    }),
    seal: piece(
      {
        width: 64,
        height: 64,
        children: {
          face: shape({ radius: 12, color: COLOR.money }),
          title: word('仙', { size: 44, color: COLOR.white }),
        },
      },
      { right: 640, bottom: 822, rotation: -8, alpha: 0.4, when: { c1: { plain: { bottom: 958 } } } },
    ),
    list: list('render_notice', {
      top: 456,
      width: 568,
      height: 372,
      gapY: 18,
      when: { c1: { plain: { height: 508 } } },
    }),
    row: paper('chosen', { ...CONTENT, top: 866, height: 120, on: GIFT }),
    prize: picture('coins-2', {
      center: 126,
      y: 924,
      size: 92,
      on: GIFT,
      when: { rewardType: { money: { picture: 'packet' } } },
    }),
    lead: word('随信薄礼', { left: 190, y: 924, size: 32, width: 160, on: GIFT }),
    t_num: price({
      right: 644,
      y: 924,
      size: 46,
      width: 290,
      on: GIFT,
      when: { rewardType: { coins: { color: COLOR.coins } } },
    }),
    btn_get: put('btn_getReward', { y: 1066, on: GIFT }),
    btn_sure: button('知道了', 'gold', { y: 1066, width: 420, on: { c1: 'plain' } }),
  },
});

export const winExitGame = component('winExitGame', {
  move: 1 / 3,
  children: {
    frame: dialog('道友留步'),
    emblem: vignette('keeper', { y: 408, size: 240 }),
    question: word('确定要离开吗？', { y: 584, size: 42 }),
    hint: detail('你不在的时候，聚宝盆也会攒仙玉，直到装满', { y: 638, size: 24, width: 560 }),
    btn_levelGame: quietButton('离开', DECLINING),
    btn_goonGame: button('继续修炼', 'gold', ACCEPTING),
  },
});

export const winGameStrategy = rulesPage('winGameStrategy', '修仙攻略', [
  ['攒仙玉', '聚宝盆会自己攒仙玉，离线也不停，装满就不再增加。点一下即可收取。', 'coins-2'],
  ['提升修为', '花仙玉提升修为，境界越高，产出越多。许多境界还附送红包。', 'icon-crown'],
  ['仙玉不够', '试试免费仙玉、摇一摇、空投和宝箱，或去做任务、转转盘。', 'icon-wrapped-gift'],
  ['红包提现', '红包存入余额。提现要满足各档的等级、登录天数等条件，以服务器审核为准。', 'packet'],
  ['关于分红神', '目前无法获得。冲击50级会花掉仙玉，也不会成功。', 'icon-glowing-star'],
]);

const ROW = 96;
const WITH_INPUT = [
  ['t_coinCount', '仙玉，可为负数', 'btn_addCoin', '加仙玉'],
  ['t_levelCount', '等级 1-49', 'btn_level', '设等级'],
  ['t_lotteryCount', '抽奖次数', 'btn_addLottery', '加次数'],
  ['t_wifeId', '仙友 id', 'btn_addWife', '加仙友'],
  ['t_welfareProcess', '七日福利进度', 'btn_addWelfareProcess', '加进度'],
];
const BLESSINGS = {
  five_engine: '福',
  five_gear: '禄',
  five_chassis: '寿',
  five_tyre: '喜',
  five_body: '财',
};
const tile = (words: string, colour: ButtonColour, center: number, y: number, width = 300) =>
  button(words, colour, { center, y, width, height: 80 });

export const winGm = component('winGm', {
  move: 1 / 2,
  children: {
    frame: largeWindow('开发面板', { top: 140, bottom: 1160 }),
    ...Object.assign(
      {},
      ...WITH_INPUT.map(([field, prompt, name, words], row) => ({
        ...inputField(field, prompt, { center: 248, y: 260 + row * ROW, width: 400, height: 80 }),
        [name]: tile(words, 'jade', 568, 260 + row * ROW, 208),
      })),
    ),
    blessings: sectionTitle('五福各加一位', { y: 734 }),
    ...Object.fromEntries(
      Object.entries(BLESSINGS).map(([name, sign], index) => [
        name,
        tile(sign, 'violet', 106 + index * 127, 812, 116),
      ]),
    ),
    btn_addShare: tile('宗门贡献+10', 'blue', 198, 950),
    btn_addRedBag20: tile('红包+20元', 'blue', 522, 950),
    btn_StatSwich: tile('性能统计', 'quiet', 198, 1056),
    btn_clear: tile('清空存档', 'red', 522, 1056),
    btn_close: cross({ ...WINDOW_CORNER, y: 142 }),
  },
});
