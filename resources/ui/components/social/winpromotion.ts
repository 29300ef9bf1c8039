import {
  COLOR,
  component,
  cross,
  DIALOG_CORNER,
  detail,
  dialog,
  fitted,
  loader,
  nothing,
  paper,
  picture,
  piece,
  price,
  quietButton,
  title,
  word,
} from '../../kit.ts';
import { friendsSharing } from './friendsSharing.ts';

const CARD_Y = 722;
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
    { center: 153 + place * 138, top: 838 },
  );

export const winpromotion = component('winpromotion', {
  controllers: { c1: ['plain'] },
  move: 1 / 3,
  children: {
    frame: dialog('邀请好友', { height: 880 }),
    ...friendsSharing('packets', 410),
    call: word('邀道友同修，得现金红包', { y: 592, size: 38 }),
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
    btn_close: cross(DIALOG_CORNER),
  },
});
