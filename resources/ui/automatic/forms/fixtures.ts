// Components whose geometry the game computes with, so that no flow can stand in for it.
import {
  anchor,
  bar,
  button,
  COLOR,
  cross,
  type Draft,
  detail,
  group,
  ink,
  largeWindow,
  loader,
  numbered,
  passing,
  picture,
  pill,
  popping,
  price,
  put,
  shape,
  sum,
  title,
  WINDOW_CORNER,
} from '../../kit.ts';
import { namesIn } from '../tables/byName.ts';
import { GAMES } from './games.ts';
import { SCENES } from './scenes.ts';

/** Clockwise round the button. */
const LOTTERY_RING = [0, 1, 2, 5, 8, 7, 6, 3];

/**
 * popupNum and popupNum2 both point here, and a call builds a new draft for either. The out
 * transition finds its target by child name, so t_num has to be spelled alike in both places.
 */
const amountPopUp = (): Draft => ({
  width: 420,
  height: 96,
  children: { t_num: sum('0元') },
  transitions: { out: popping('t_num') },
});

/**
 * A bank rests just outside the 720 wide stage: -760 plus a width of 760 ends at x = 0, and the
 * right one begins at 720. Left and width have to change together, or a strip of cloud stays in
 * view.
 */
const cloudBank = (left: number, width: number) =>
  shape({ box: [left, 0, width, 1600], color: '#f3efff', radius: 120, grow: 0 });

/**
 * Slot 0 is at the top and the others follow clockwise, 60 degrees apart, on a radius of 180 round
 * (270, 270), the middle of the 540 wide TurnTable. Slot 1 gets center 425.9, y 180 and rotation
 * 60, so a prize's top points outwards. Child names count from 1, which makes slot 0 item1.
 */
function wheelSlot(slot: number) {
  const angle = (slot * Math.PI) / 3;
  const place = { center: 270 + 180 * Math.sin(angle), y: 270 - 180 * Math.cos(angle), rotation: slot * 60 };
  return [`item${slot + 1}`, put('spin_item', place)];
}

/**
 * Five places 72 degrees apart round (360, 510): index 0 starts at -18 degrees, about (522, 457),
 * and index 4 reaches 270 degrees, straight above at (360, 340). The order of the names passed in
 * by winfiveblesscar therefore decides who stands where. The inner setting reaches the loader by
 * its name, fivedog, which must match the child in five_bless_dog_block.
 */
function blessing(god: string, index: number) {
  const angle = ((72 * index - 18) * Math.PI) / 180;
  const place = { center: 360 + 170 * Math.cos(angle), y: 510 + 170 * Math.sin(angle), anchored: true };
  const inner = { fivedog: { picture: `wufu_${god}_off` } };
  return [`fivedogblock_${god}`, put('five_bless_dog_block', { ...place, inner })];
}

/** Each names what takes room. Effect anchors, groups and what the game never reads are added to it. */
export const FIXTURES: Record<string, () => Draft> = {
  ...GAMES,
  ...SCENES,
  // The text starts at left 496, exactly the width of the clipped strip, so nothing of it shows at
  // rest.
  SectBroadcast: () => ({
    width: 496,
    height: 38,
    clip: true,
    children: { face: pill('floating'), t_desc: ink({ left: 496, width: 1000, size: 20 }) },
    transitions: { t0: passing('t_desc', 1500) },
  }),
  // The digits stand at tops 0, -84 and -168 in a window one digit high, so clipping leaves the
  // first in view and the other two wait above it.
  rollingNumber2: () => ({
    width: 48,
    height: 84,
    clip: true,
    children: numbered('t_number', 3, index =>
      price('0', { box: [0, -84 * index, 48, 84], size: 64, align: 'center' }),
    ),
  }),
  // The digits start at 140, 188, 260 and 308. The extra 24 after the second opens a gap from 236
  // to 260, and the decimal point is centred in it at 248.
  haggleRed: () => ({
    width: 560,
    height: 620,
    children: {
      n0: picture('frame', { blocking: true }),
      heading: title('又砍掉了', { y: 64, size: 34 }),
      n12: picture('packet', { size: 170, y: 500 }),
      ...numbered('num', 4, digit =>
        put('rollingNumber2', { left: 140 + 48 * digit + (digit > 1 ? 24 : 0), y: 400 }),
      ),
      point: price('.', { center: 248, y: 400, size: 64, width: 40 }),
      unit: price('元', { left: 362, y: 408, size: 40, width: 60 }),
    },
  }),
  popupNum: amountPopUp,
  popupNum2: amountPopUp,
  render_notice: () => ({
    width: 624,
    height: 34,
    children: {
      label_text: title('欢迎来到修仙聚宝盆', { left: 12, top: 0, width: 600, autoSize: 'height' }),
    },
  }),
  loadingComp: () => ({
    children: {
      leftCloud: cloudBank(-760, 760),
      rightCloud: cloudBank(720, 840),
      lowCloud: shape({ box: [-1030, 1000, 1030, 400], color: '#e2d9ff', radius: 120, move: 1 }),
      g_left: group('leftCloud'),
      g_right: group('rightCloud'),
      bottom: group('lowCloud'),
    },
  }),
  // The wheel turns about its middle. The effect anchor covers the upper half, and its pivot of
  // [0.5, 1] falls on (270, 270), so it shares that centre.
  TurnTable: () => ({
    width: 540,
    height: 540,
    pivot: 'center',
    children: {
      face: picture('wheel-disc'),
      bottomEffectContainer: anchor({ box: [0, 0, 540, 270], pivot: [0.5, 1] }),
      ...Object.fromEntries([0, 1, 2, 3, 4, 5].map(wheelSlot)),
    },
  }),
  // Rim, wheel, hub and two of the effect anchors share y 340 and must move together. The wheel is
  // a component of its own between rim and hub, so it can turn while they stay still. Its top edge
  // is at 340 - 270 = 70, just below the pointer's centre at 58.
  spin_ui: () => ({
    width: 624,
    height: 860,
    children: {
      rim: picture('wheel-rim', { y: 340 }),
      boxTurn: put('TurnTable', { y: 340 }),
      hub: picture('wheel-hub', { y: 340 }),
      img_Pointer: picture('wheel-pointer', { y: 58 }),
      pointerEffectContainer: anchor({ y: 58 }),
      zhuaningEffectContainer: anchor({ y: 340 }),
      boomEffectContainer: anchor({ y: 340 }),
      btn_turn: put('btn_turn', { y: 740, width: 420 }),
      t_remainCount: title('剩余次数：5', { y: 826, width: 300 }),
      btn_Rule: put('BtnSpinRule', { right: 624, y: 828 }),
    },
  }),
  // Seven days fill a grid of four columns, and btn_sign takes the eighth cell: its left of 477 is
  // 3 * 159, the last column.
  cptWelfareLottery: () => ({
    width: 624,
    height: 800,
    scroll: 'vertical',
    move: 0,
    children: {
      ...numbered('phone', 7, day =>
        put('winGetIphoneReward', { left: 159 * (day % 4), top: 6 + 150 * Math.floor(day / 4) }),
      ),
      btn_sign: put('btn_sign', { left: 477, y: 226, width: 147, height: 72 }),
      ...numbered('item', 8, index => {
        // The ring turns the running number of a prize into a cell of a 3 by 3 grid. Index 3 gives
        // cell 5, which is column 2, row 1, so left 424 and top 450. Cell 4, the middle one, is
        // missing from the ring because btn_lottery lies there.
        const cell = LOTTERY_RING[index];
        return put('cpt_lottery_item', { left: 212 * (cell % 3), top: 326 + 124 * Math.floor(cell / 3) });
      }),
      btn_lottery: put('winGetSignBtn_1', { y: 504, width: 200 }),
      emblem: picture('piece-packet', { size: 64, left: 0, y: 750 }),
      progress_red: put('winGetIphoneProgressBar_2', { left: 76, y: 750, width: 380 }),
      btn_red_get: button('兑换', 'jade', { right: 624, y: 750, width: 147, height: 68 }),
    },
  }),
  five_magic: () => ({
    width: 460,
    height: 460,
    pivot: 'center',
    children: { magic: picture('halo', { size: 460 }) },
  }),
  five_bless_dog_block: () => ({
    width: 120,
    height: 120,
    pivot: 'center',
    children: {
      fivedog: loader({ picture: 'wufu_body_off' }),
      number: put('five_num', { left: -6, top: -4 }),
    },
  }),
  five_num: () => ({ width: 48, height: 32, children: { face: picture('badge'), number: ink('0') } }),
  // Page c1 picks between btn_get_redpack and btn_get_part, which occupy the same place at y 940,
  // so their pages must not overlap. The synthesis button belongs to page 1 as well and sits at y
  // 510, the centre of the ring that blessing lays out.
  winfiveblesscar: () => ({
    move: 1 / 3,
    children: {
      frame: largeWindow('五福神'),
      active_time: detail('活动结束倒计时  1天0小时5分9秒', { y: 180 }),
      my_five_car: title('我的五福神数量:0', { left: 60, y: 226, width: 260, size: 24 }),
      my_rank: title('实时排名:未上榜', { left: 330, y: 226, width: 200, size: 24 }),
      get_money: title('50元', { right: 660, y: 226, width: 120, color: COLOR.money }),
      magic: put('five_magic', { y: 530, anchored: true }),
      ...Object.fromEntries(namesIn('chassis engine body tyre gear').map(blessing)),
      synthesis: put('btn_hecheng', { y: 510, width: 150, height: 76, on: { c1: 1 } }),
      five_prog_text: title('再看2次视频，必得五神', { y: 790 }),
      five_car_prog: put('five_bless_car_prog', { y: 836 }),
      progtext: bar('0/2', { y: 836, width: 200 }),
      btn_get_redpack: put('btn_five_happy', { y: 940, width: 420, on: { c1: 0 } }),
      btn_get_part: put('btn_five_get_part', { y: 940, width: 420, on: { c1: 1 } }),
      btn_get: put('btn_get', { y: 1060 }),
      btn_detail: put('btn_five_detail', { center: 190, y: 1180 }),
      btn_rank: put('btn_five_rank', { y: 1180 }),
      btn_task: put('btn_five_task', { center: 530, y: 1180 }),
      btn_five_close: cross(WINDOW_CORNER),
    },
  }),
};
