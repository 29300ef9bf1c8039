import {
  COLOR,
  component,
  cross,
  detail,
  fitted,
  glory,
  loader,
  nothing,
  paper,
  picture,
  piece,
  price,
  prizeDialog,
  quietButton,
  title,
  word,
} from '../../kit.ts';

const CARD_Y = 708;
const HEAD = { center: 156, y: CARD_Y, size: 100 };
const WORDS = { left: 224, right: 490, align: 'left' } as const;

const target = (place: number, name: string, words: string) =>
  piece(
    {
      kind: 'button',
      width: 132,
      height: 148,
      children: { face: picture(`share-${name}`, { top: 0 }), title: title(words, { y: 130, size: 23 }) },
    },
    { center: 153 + place * 138, top: 824 },
  );

export const winpromotion = component('winpromotion', {
  controllers: { c1: ['plain'] },
  move: 1 / 3,
  children: {
    ...prizeDialog('邀请好友', glory('icon-handshake', { y: 424, size: 190 }), { top: 210, height: 810 }),
    leftPacket: picture('packet', { center: 196, y: 450, size: 96, rotation: -18 }),
    rightPacket: picture('packet', { center: 528, y: 462, size: 84, rotation: 16 }),
    call: word('邀道友同修，得现金红包', { y: 572, size: 38 }),
    card: paper('chosen', { y: CARD_Y, width: 548, height: 164 }),
    l_head: loader({ ...HEAD, picture: 'defaultHead', fit: 'cover', radius: HEAD.size / 2 }),
    ring: picture('head-ring', { ...HEAD, size: HEAD.size + 4 }),
    t_name: title({ ...WORDS, ...fitted(28), y: CARD_Y - 44 }),
    t2222: detail('我的邀请码', { ...WORDS, y: CARD_Y - 2 }),
    t_inviteCode: price({ ...WORDS, y: CARD_Y + 36, size: 40, color: COLOR.coins }),
    btn_copy: quietButton('复制', { right: 614, y: CARD_Y + 20, width: 116 }),
    btn_wechat: target(0, 'chat', '微信好友'),
    btn_wechatZone: target(1, 'circle', '朋友圈'),
    btn_qq: target(2, 'qq', 'QQ好友'),
    btn_qqZone: target(3, 'zone', 'QQ空间'),
    qrimg: nothing(),
    qrimggrop: nothing(),
    btn_close: cross({ center: 650, y: 260 }),
  },
});
