import {
  BUTTON_Y,
  button,
  component,
  cross,
  DIALOG_CORNER,
  detail,
  dialog,
  glory,
  ink,
  loader,
  picture,
  pill,
  prizeDialog,
  title,
} from '../../kit.ts';
import { rulesPage } from '../common/rulesPage.ts';
import { friendsSharing } from './friendsSharing.ts';

const HEAD = { y: 388, size: 170 };

export const winHaggleFriend = component('winHaggleFriend', {
  controllers: { c1: ['running', 'reached'] },
  move: 1 / 3,
  children: {
    ...prizeDialog('好友助力', glory('pearl', { ...HEAD, size: HEAD.size + 20 })),
    headIcon: loader({ ...HEAD, picture: 'defaultHead', fit: 'cover', radius: HEAD.size / 2 }),
    axe: picture('bargain-axe', { center: 466, y: 430, size: 130 }),
    band: pill('ink', { y: 556, width: 552, height: 72 }),
    nameAndMoney: ink({ y: 556, width: 490, height: 64, size: 30, lines: 2, rich: true }),
    n94: title({ y: 634, width: 548 }),
    n96: button('继续邀请好友', 'gold', { width: 440, y: BUTTON_Y, on: { c1: 'running' } }),
    btn_cashout: button('去提现', 'gold', { width: 440, y: BUTTON_Y, on: { c1: 'reached' } }),
    btn_back: cross(DIALOG_CORNER),
  },
});

interface Request {
  heading: string;
  icon: string;
  line: string;
  hint: string;
  action: string;
}

const request = (name: string, [act, close]: string[], { heading, icon, line, hint, action }: Request) =>
  component(name, {
    move: 1 / 3,
    children: {
      frame: dialog(heading),
      ...friendsSharing(icon, 404),
      line: title(line, { y: 584, size: 34 }),
      hint: detail(hint, { y: 636, size: 24 }),
      [act]: button(action, 'gold', { width: 440, y: BUTTON_Y }),
      [close]: cross(DIALOG_CORNER),
    },
  });

export const winHaggleShareInfo = request('winHaggleShareInfo', ['n72', 'n73'], {
  heading: '再砍一刀',
  icon: 'packets',
  line: '多邀几位，砍得更快',
  hint: '新玩家从你的链接进入游戏，就能帮你砍',
  action: '分享到微信群',
});

export const winHaggleWX = request('winHaggleWX', ['n73', 'n74'], {
  heading: '帮好友砍价',
  icon: 'bargain-axe',
  line: '绑定微信，帮好友多砍一刀',
  hint: '你自己提现红包，也需要绑定微信',
  action: '绑定微信',
});

export const rules = rulesPage(
  'winHaggleRule',
  '砍价规则',
  [
    ['发起砍价', '选一个红包，立即砍下第一刀。24小时内砍到0元即可提现到微信，过时需要重新发起。', 'packets'],
    ['看视频', '每看完一段视频砍一刀，次数有限。越接近目标，每刀越小，只靠视频砍不完。', 'clapper'],
    [
      '邀请好友',
      '新玩家从你的链接进入游戏，就帮你砍一刀，每人一次。游客只算半刀，绑定微信后补齐。',
      'icon-handshake',
    ],
    ['说明', '每刀的金额由服务器决定。已领取人数仅作展示，并非真实统计。', 'icon-light-bulb'],
  ],
  { confirm: 'n19' },
);
