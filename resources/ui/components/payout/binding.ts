import {
  ACCEPTING,
  button,
  component,
  cross,
  DECLINING,
  DIALOG_CORNER,
  detail,
  dialog,
  edgeOf,
  face,
  group,
  inputField,
  label,
  type Options,
  picture,
  piece,
  put,
  quietButton,
  vignette,
  word,
} from '../../kit.ts';

/** A picture that explains the link between the game and the player's wallet. */
const linked = piece(
  {
    width: 540,
    height: 240,
    children: {
      packet: picture('packet', { center: 66, size: 120, rotation: -8 }),
      chat: picture('chat-bubbles', { center: 470, size: 132 }),
      attendant: vignette('attendant', { size: 240 }),
    },
  },
  { y: 408 },
);

export const winBindWx = component('winBindWx', {
  move: 1 / 3,
  children: {
    frame: dialog('绑定微信'),
    linked,
    what: word('提现需要绑定微信', { y: 584, size: 42 }),
    why: detail('款项将转入你的微信零钱，游戏进度不受影响', { y: 638, size: 24, width: 560 }),
    btn_no: quietButton('暂不绑定', { ...DECLINING, size: 34 }),
    btn_go: button('立即绑定', 'gold', ACCEPTING),
  },
});

export const phone_btn_code = component('phone_btn_code', {
  controllers: { state: ['free', 'waiting'] },
  like: button('', 'jade', { width: 204, height: 76, when: { state: { waiting: face('', 'grey') } } }),
  kind: 'component',
  children: {
    t_getcode: label('获取验证码', {
      y: 35,
      size: 28,
      width: 172,
      edge: edgeOf('jade'),
      when: { state: { waiting: { edge: edgeOf('grey') } } },
    }),
  },
});

/**
 * If the jackpot asks for the phone number, a line explains why. This is the height of that line, by which the form moves down.
 */
const JACKPOT_ROOM = 86;
const lowered = (y: number): Options => ({ y, when: { c1: { jackpot: { y: y + JACKPOT_ROOM } } } });

const form = {
  why: detail('绑定后，中奖名单会显示部分号码', { size: 24, width: 552, ...lowered(506) }),
  ...inputField('t_phone', '请输入手机号码', {
    width: 552,
    maxLength: 11,
    digitsOnly: true,
    ...lowered(580),
  }),
  ...inputField('t_code', '6位验证码', {
    center: 250,
    width: 332,
    maxLength: 6,
    digitsOnly: true,
    ...lowered(676),
  }),
  btn_getCode: put('phone_btn_code', { right: 636, ...lowered(678) }),
  btn_sure: put('btn_sure', '确认绑定', lowered(794)),
};

export const winBindPhone = component('winBindPhone', {
  controllers: { c1: ['plain', 'jackpot'], extraState: ['plain', 'jackpot'] },
  move: 1 / 3,
  children: {
    frame: dialog('绑定手机', { height: 720, on: { c1: 'plain' } }),
    longFrame: dialog('绑定手机', { height: 720 + JACKPOT_ROOM, on: { c1: 'jackpot' } }),
    emblem: vignette('phone-code', { y: 376, size: 190 }),
    purpose: word('绑定后去个人中心领仙玉', { y: 532, size: 42, on: { c1: 'jackpot' } }),
    ...form,
    infoPanel: group(...Object.keys(form)),
    extraRed: put('extraRed', { top: 908 + JACKPOT_ROOM, on: { extraState: 'jackpot' } }),
    btn_close: cross(DIALOG_CORNER),
  },
});
