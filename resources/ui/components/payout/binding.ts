import {
  button,
  component,
  cross,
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
  title,
} from '../../kit.ts';

/** From the packet to the wallet. */
const linked = piece(
  {
    width: 480,
    height: 200,
    children: {
      rays: picture('halo-jade', { size: 420, alpha: 0.7 }),
      packet: picture('packet', { center: 84, size: 168, rotation: -8 }),
      link: picture('icon-link', { size: 84 }),
      chat: picture('chat-bubbles', { center: 392, size: 172 }),
    },
  },
  { y: 454 },
);

export const winBindWx = component('winBindWx', {
  move: 1 / 3,
  children: {
    frame: dialog('绑定微信', { top: 220, height: 720 }),
    linked,
    what: title('绑定微信后即可提现', { y: 610, size: 36 }),
    why: detail('款项将转入你的微信零钱，游戏进度不受影响', { y: 662, size: 24, width: 560 }),
    btn_go: button('立即绑定', 'gold', { width: 420, y: 760 }),
    btn_no: quietButton('暂不绑定', { width: 260, y: 866 }),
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

/** The jackpot's bar takes the picture's place, and the form makes room for it. */
const lowered = (y: number): Options => ({ y, when: { c1: { jackpot: { y: y + 86 } } } });

const form = {
  why: detail('用于核对身份和发放奖励，不会公开', { size: 24, width: 560, ...lowered(474) }),
  ...inputField('t_phone', '请输入手机号码', {
    width: 560,
    maxLength: 11,
    digitsOnly: true,
    ...lowered(552),
  }),
  ...inputField('t_code', '6位验证码', {
    center: 250,
    width: 340,
    maxLength: 6,
    digitsOnly: true,
    ...lowered(650),
  }),
  btn_getCode: put('phone_btn_code', { right: 640, ...lowered(652) }),
  btn_sure: put('btn_sure', '确认绑定', lowered(776)),
};

export const winBindPhone = component('winBindPhone', {
  controllers: { c1: ['plain', 'jackpot'], extraState: ['plain', 'jackpot'] },
  move: 1 / 3,
  children: {
    frame: dialog('绑定手机', { top: 200, width: 680, height: 672, on: { c1: 'plain' } }),
    longFrame: dialog('绑定手机', { top: 200, width: 680, height: 758, on: { c1: 'jackpot' } }),
    emblem: picture('icon-mobile-phone', { y: 376, size: 136, rotation: -8, on: { c1: 'plain' } }),
    shield: picture('icon-shield', { center: 420, y: 406, size: 72, on: { c1: 'plain' } }),
    extraRed: put('extraRed', { top: 314, on: { extraState: 'jackpot' } }),
    ...form,
    infoPanel: group(...Object.keys(form)),
    btn_close: cross({ ...DIALOG_CORNER, center: 672, y: 250 }),
  },
});
