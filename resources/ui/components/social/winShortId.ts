import {
  button,
  COLOR,
  component,
  cross,
  DIALOG_CORNER,
  detail,
  dialog,
  fitted,
  inputField,
  note,
  picture,
  price,
  put,
  title,
  well,
} from '../../kit.ts';

export const btn_submit = component('btn_submit', { like: button('提交', 'gold', { width: 420 }) });

const ENTERING = { on: { c1: 'entering' } };
const BOUND = { on: { c1: 'bound' } };
const LABEL = { ...BOUND, left: 128, width: 150, size: 24 };
const VALUE = { ...BOUND, left: 280, right: 592, align: 'right' } as const;

export const winShortId = component('winShortId', {
  controllers: { c1: ['entering', 'bound'] },
  move: 1 / 3,
  children: {
    frame: dialog('邀请码'),
    view: picture('view-master', { top: 262 }),
    ask: title('填写好友的邀请码，拜他为师', { ...ENTERING, y: 514 }),
    ...inputField('txt_input', '请输入8位邀请码', { ...ENTERING, y: 584, size: 34, align: 'center' }),
    terms: note('仅限注册24小时内的新玩家，提交后不可更改', { ...ENTERING, y: 648, size: 20 }),
    btn_submit: put('btn_submit', { ...ENTERING, y: 734 }),
    field: well({ ...BOUND, width: 544, top: 500, bottom: 656 }),
    nameLabel: detail('我的师傅', { ...LABEL, y: 544 }),
    txt_name: title({ ...VALUE, ...fitted(30), y: 544 }),
    codeLabel: detail('师傅邀请码', { ...LABEL, y: 612 }),
    txt_shortid: price({ ...VALUE, y: 612, size: 32, color: COLOR.coins }),
    btn_sure: put('btn_sure', { ...BOUND, y: 734 }),
    btn_close: cross(DIALOG_CORNER),
  },
});
