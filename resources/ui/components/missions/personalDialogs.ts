import {
  BUTTON_Y,
  COLOR,
  component,
  cross,
  DIALOG_CORNER,
  detail,
  dialog,
  iconTile,
  ink,
  inputField,
  note,
  paper,
  picture,
  pill,
  price,
  put,
  quietButton,
  title,
  vignette,
} from '../../kit.ts';

export const com_switch = component('com_switch', {
  width: 124,
  height: 60,
  tapped: true,
  blocking: true,
  controllers: { state: ['off', 'on'] },
  children: {
    track: pill('ink', { when: { state: { on: { picture: 'pill-jade' } } } }),
    words: ink('关', {
      center: 88,
      width: 40,
      size: 26,
      when: { state: { on: { text: '开', center: 38 } } },
    }),
    knob: picture('pearl', { center: 31, size: 54, when: { state: { on: { center: 93 } } } }),
  },
});

const [SOUND_Y, CODE_Y] = [352, 488];
const row = (y: number) => paper('plain', { y, width: 544, height: 120 });
const WORDS = { left: 208, right: 476, align: 'left' } as const;

export const winsetting = component('winsetting', {
  move: 1 / 3,
  children: {
    frame: dialog('设置'),
    soundRow: row(SOUND_Y),
    speaker: iconTile('icon-speaker-high-volume', { left: 104, y: SOUND_Y }),
    sound: title('音乐与音效', { ...WORDS, y: SOUND_Y, size: 30 }),
    effect_switch: put('com_switch', { right: 614, y: SOUND_Y }),
    codeRow: row(CODE_Y),
    letter: iconTile('icon-love-letter', { left: 104, y: CODE_Y }),
    code: detail('我的邀请码', { ...WORDS, y: CODE_Y - 24 }),
    t_id: price({ ...WORDS, y: CODE_Y + 16, size: 34, color: COLOR.coins }),
    btn_copy: quietButton('复制', { right: 614, y: CODE_Y, width: 124 }),
    t_version: note({ y: 614, size: 22 }),
    btn_sure: put('btn_sure', { y: BUTTON_Y }),
    btn_close: cross(DIALOG_CORNER),
  },
});

/** Returns the children of a dialog that shows the player's phone number. */
export const boundPhone = () => ({
  frame: dialog('已绑定手机'),
  phone: vignette('phone-code', { y: 400 }),
  t_phoneNum: title({ y: 576, size: 40, width: 540 }),
  hint: detail('号码已绑定，无需再次验证', { y: 638, size: 24 }),
  btn_sure: put('btn_sure', { y: BUTTON_Y }),
  btn_close: cross(DIALOG_CORNER),
});

export const winPhoneNum = component('winPhoneNum', {
  move: 1 / 3,
  children: boundPhone(),
});

export const winAuthentication = component('winAuthentication', {
  move: 1 / 3,
  children: {
    frame: dialog('实名认证'),
    emblem: vignette('herald', { center: 184, y: 342, size: 140 }),
    ask: title('请填写本人身份信息', { left: 280, right: 630, y: 322, size: 30, align: 'left' }),
    t_status: detail('首次认证奖励20000仙玉', { left: 280, right: 630, y: 366, size: 22, align: 'left' }),
    ...inputField('t_Name', '真实姓名', { y: 468, maxLength: 30 }),
    ...inputField('t_Number', '18位身份证号', { y: 564, maxLength: 18 }),
    terms: note('姓名和号码打上星号后才保存', { y: 640, size: 20 }),
    btn_sure: put('btn_sure', '提交认证', { y: BUTTON_Y }),
    btn_back: cross(DIALOG_CORNER),
  },
});
