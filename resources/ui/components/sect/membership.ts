// The windows for the details of a sect, for leaving it, and for the result of an errand.
import {
  badge,
  button,
  COLOR,
  component,
  cross,
  DIALOG_CORNER,
  detail,
  dialog,
  edgeOf,
  glory,
  group,
  label,
  largeWindow,
  loader,
  nothing,
  picture,
  pill,
  price,
  prizeDialog,
  put,
  quietButton,
  ribbon,
  strip,
  title,
  WINDOW_CORNER,
  well,
} from '../../kit.ts';

export const btnOutSect = component('btnOutSect', {
  like: quietButton('退出宗门', { width: 156, height: 56 }),
});
export const btnSureOutSect = component('btnSureOutSect', {
  like: button('退出宗门', 'red', { width: 360 }),
});

const REWARD = { y: 640, size: 26 };
const on = (page: string) => ({ on: { OperateState: page } });

export const winSect = component('winSect', {
  controllers: { sectType: ['mountain', 'sea'], OperateState: ['join', 'visit', 'plunder'] },
  move: 1 / 3,
  children: {
    bg_black: nothing(),
    frame: largeWindow('宗门名', {
      bottom: 1064,
      inner: { heading: { inner: { title: { visible: false } } } },
    }),
    t_title: label({ size: 48, y: 83, width: 240, edge: edgeOf('red') }),
    img_shore: loader({ top: 160, width: 624, height: 330 }),
    img_hall: loader({ box: [366, 196, 300, 280] }),
    img_leader: loader({ box: [70, 160, 288, 312] }),
    leaderPlate: pill('ink', { center: 214, y: 468, width: 200, height: 42 }),
    rank: label('祖师', { left: 132, y: 467, size: 21, width: 54, color: COLOR.amber, edge: COLOR.ink }),
    t_leaderName: label({ center: 246, y: 467, size: 26, width: 110, edge: COLOR.ink }),
    camp: badge('山盟', { left: 62, top: 174, when: { sectType: { sea: { text: '海盟' } } } }),
    btn_outSect: put('btnOutSect', { right: 662, top: 170 }),
    story: well({ y: 549, width: 624, height: 94 }),
    t_desc: detail({ y: 549, size: 25, width: 580, lines: 2, color: COLOR.title }),
    field: strip('gold', { y: 640, width: 624, height: 68 }),
    welcome: title('每日领俸禄，拜访掠夺得奖励，也会被抢仙玉', { ...REWARD, ...on('join') }),
    nnnnnn: title('同盟之谊，拜访可得', {
      ...REWARD,
      right: 420,
      width: 320,
      when: { OperateState: { plunder: { text: '敌对宗门，得手至少', right: 380 } } },
      on: { OperateState: ['visit', 'plunder'] },
    }),
    packet: picture('packet', { center: 452, y: 640, size: 48, ...on('visit') }),
    t_redCount: price('红包', { y: 640, left: 480, width: 120, size: 32, ...on('visit') }),
    coin: picture('coin', { center: 412, y: 640, size: 42, ...on('plunder') }),
    t_coinCount: price({ y: 640, left: 442, width: 210, size: 32, color: COLOR.coins, ...on('plunder') }),
    btn_operate: put('btn_operat', { y: 752 }),
    extraRed: put('extraRed', { top: 826 }),
    btn_close: cross(WINDOW_CORNER),
    g_All: group(),
  },
});

/** The place of the shore's picture in a small dialog. */
const SHORE = { top: 268, width: 552, height: 292 };

export const winOutSect = component('winOutSect', {
  move: 1 / 3,
  children: {
    frame: dialog('退出宗门'),
    img_shore: loader(SHORE),
    img_hall: loader({ y: 410, width: 268, height: 250 }),
    question: title('当真要收拾行囊下山吗？', { y: 596, size: 34 }),
    hint: detail('保留职位与贡献，清空消息，[color=#e0243f]只能退出一次[/color]', {
      y: 646,
      size: 24,
      width: 560,
      rich: true,
    }),
    btn_outSect: put('btnSureOutSect', { y: 740 }),
    btn_close: cross(DIALOG_CORNER),
  },
});

const outcome = (page: string, prize: string) =>
  glory(prize, { center: 366, y: 400, size: 104, on: { outcome: page } });

/** The result of an errand: the avatar comes back with what it got. */
export const winSectInteraction = component('winSectInteraction', {
  controllers: { outcome: ['visit', 'plunderSuccess', 'plunderFail'] },
  move: 1 / 3,
  children: {
    bg_black: nothing(),
    ...prizeDialog('坐而论道', loader(SHORE)),
    heading: ribbon('坐而论道', {
      top: 160,
      height: 92,
      when: { outcome: { plunderSuccess: { text: '满载而归' }, plunderFail: { text: '且战且退' } } },
    }),
    img_hall: loader({ box: [424, 320, 206, 192] }),
    ride: picture('cloud-travelling', { left: 96, y: 510, width: 270 }),
    roleComp: put('comp_onerole2', { center: 210, bottom: 514, scale: 0.5, pivot: [0.5, 1] }),
    gift: outcome('visit', 'packet'),
    loot: outcome('plunderSuccess', 'coins-3'),
    scraps: outcome('plunderFail', 'coins-1'),
    t_Desc: title({ y: 620, size: 25, width: 544, lines: 3 }),
    btn_sure: put('btn_sure', '领取奖励', { y: 734 }),
    g_All: group(),
  },
});
