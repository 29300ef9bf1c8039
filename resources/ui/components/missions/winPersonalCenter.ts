import {
  anchor,
  button,
  COLOR,
  CONTENT,
  component,
  cross,
  detail,
  fitted,
  ink,
  LIST_BODY,
  LIST_TOP,
  largeWindow,
  listWell,
  loader,
  note,
  paper,
  picture,
  pill,
  price,
  progressBar,
  put,
  quietButton,
  sectionTitle,
  ticket,
  title,
  tool,
  WINDOW_CORNER,
  well,
} from '../../kit.ts';

const FIGURE = { center: 166, bottom: 396 };
const HEAD = { center: 322, y: 214, size: 76 };
const LINE = { left: 286, width: 120 };
const SIDE = { width: 104, height: 52, size: 24 };
const CASH = { center: 556, y: 494 };
const TASKS = { ...LIST_BODY, top: 640, bottom: 1226 };

const profile = {
  card: paper('plain', { ...CONTENT, top: 160, bottom: 418 }),
  niche: well({ box: [62, 174, 208, 230] }),
  light: picture('halo-jade', { center: FIGURE.center, y: 284, size: 230 }),
  role_InPc: put('comp_onerole2', { ...FIGURE, scale: 0.46, pivot: [0.5, 1], touchable: false }),
  img_headIcon: loader({ ...HEAD, picture: 'defaultHead', fit: 'cover', radius: HEAD.size / 2 }),
  ring: picture('head-ring', { ...HEAD, size: HEAD.size + 4 }),
  n109: title('游客', { ...fitted(28), left: 374, right: 658, y: 194, align: 'left' }),
  levelPlate: pill('ink', { box: [374, 218, 88, 32] }),
  t_level: ink('Lv.1', { center: 418, width: 76, y: 234, size: 20, color: COLOR.amber }),
  n167: detail('未认证', { left: 474, width: 120, y: 234 }),
  tttss: detail('邀请码', { ...LINE, y: 292 }),
  txt_shortId: price({ left: 358, right: 548, y: 291, size: 28, color: COLOR.coins, align: 'left' }),
  btn_copy: quietButton('复制', { ...SIDE, right: 658, y: 292 }),
  chance: note('分红神获得进度', { ...LINE, width: 150, y: 348 }),
  txt_progress: price('0%', { right: 584, width: 130, y: 347, size: 24 }),
  pb_redcar: progressBar('red', { left: LINE.left, right: 584, y: 382, height: 26 }),
  btn_progressStatement: tool('?', '', { center: 629, y: 370 }),
};

const balance = {
  ticket: ticket({ ...CONTENT, top: 430, height: 128 }),
  packet: picture('packet', { center: 120, y: 494, size: 88, rotation: -6 }),
  lead: ink('红包余额', { left: 178, width: 200, y: 462, size: 21, color: '#ffe9d8' }),
  t_redBag: ink('￥0', { left: 172, right: 456, y: 510, size: 56, color: '#fff3c4', align: 'left' }),
  btn_getcash: button('提现', 'gold', { ...CASH, width: 176, height: 84 }),
};

const tasks = {
  heading: sectionTitle('每日任务', { y: 598 }),
  btn_question: quietButton('攻略', { ...SIDE, right: 556, y: 598 }),
  btn_setting: quietButton('设置', { ...SIDE, right: 672, y: 598 }),
};

export const winPersonalCenter = component('winPersonalCenter', {
  ...LIST_TOP,
  children: {
    frame: largeWindow('个人中心', LIST_BODY),
    ...profile,
    ...balance,
    ...tasks,
    field: listWell(TASKS),
    taskComp: put('pcTaskComp', TASKS),
    effectContainer: anchor(CASH),
    btn_back: cross(WINDOW_CORNER),
  },
});
