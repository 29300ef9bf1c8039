// Components whose geometry the game computes with, so that no flow can stand in for it.
import {
  anchor,
  button,
  COLOR,
  type Draft,
  detail,
  finger,
  group,
  ink,
  loader,
  nothing,
  numbered,
  paper,
  passing,
  picture,
  pill,
  popping,
  price,
  put,
  scene,
  shade,
  shape,
  sum,
  title,
} from '../../kit.ts';
import { namesIn } from '../tables/byName.ts';

const EXTRA_PACKETS = {
  tanqiu: '弹球',
  wanyuan: '大奖',
  meihouwang: '答题',
  zongmen: '宗门',
  cattle: '套牛',
  diewugui: '叠乌龟',
};
const DRAWER = {
  btnRank: 'BtnRank',
  btn_friendredbag: 'BtnInvite',
  btnSign: 'BtnSign',
  btn_haggle: 'BtnHaggle',
  btn_redBagRain: 'BtnRedBagRain',
  btn_winPhone: 'BtnWinPhone',
  btn_levelReward: 'BtnLevelRewardInLobby',
};

const guideFinger = (): Draft => ({ like: finger(), children: { effectContainer: anchor() } });

const marquee = (line: string) => (): Draft => ({
  width: 496,
  height: 38,
  clip: true,
  children: { face: pill('floating'), [line]: ink({ left: 496, width: 1000, size: 20 }) },
  transitions: { t0: passing(line, 1500) },
});

const digitWheel = (): Draft => ({
  width: 24,
  height: 36,
  clip: true,
  children: numbered('t_number', 3, index =>
    price('0', { box: [0, -36 * index, 24, 36], size: 28, align: 'center' }),
  ),
});

const amountPopUp = (): Draft => ({
  width: 420,
  height: 96,
  children: { t_num: sum('0元') },
  transitions: { out: popping('t_num') },
});

const toast = (height: number): Draft => ({
  width: 640,
  height,
  children: {
    imgNotice: picture('panel-ink'),
    txtNotice: ink({ size: 30, width: 600, ...(height > 80 && { lines: 3 }) }),
  },
});

const cloudBank = (left: number, width: number) =>
  shape({ box: [left, 0, width, 1600], color: '#f3efff', radius: 120, grow: 0 });

export const FIXTURES: Record<string, () => Draft> = {
  ...Object.fromEntries(
    namesIn('lobbyscene_finger fingerAniComp fingerAniComp2 handAniComp').map(name => [name, guideFinger]),
  ),
  Broadcast: marquee('n2'),
  SectBroadcast: marquee('t_desc'),
  rollingNumber: digitWheel,
  rollingNumber2: digitWheel,
  popupNum: amountPopUp,
  popupNum2: amountPopUp,
  Tips: () => toast(64),
  Tips3: () => toast(140),
  Tips2: () => ({
    width: 260,
    height: 56,
    children: {
      png_Money: picture('coin', { size: 48, left: 0 }),
      txtNotice: scene({ left: 56, size: 30, color: COLOR.amber }),
    },
  }),
  render_notice: () => ({
    width: 624,
    height: 34,
    children: { label_text: title({ left: 12, top: 0, width: 600, autoSize: 'height' }) },
  }),
  lobby_bg: () => ({ children: { loader: loader({ box: [0, -320, 720, 1600], fit: 'cover', move: 1 }) } }),
  lobby_guide: () => ({
    children: {
      maskrect: shape({ box: [260, 590, 200, 100], radius: 24 }),
      face: shade({ hole: 'maskrect' }),
      finger: put('lobbyscene_finger', { touchable: false }),
    },
  }),
  loadingComp: () => ({
    children: {
      leftCloud: cloudBank(-760, 760),
      rightCloud: cloudBank(720, 840),
      lowCloud: picture('cloud-floor', { box: [-1030, 1000, 1030, 290], move: 1 }),
      g_left: group('leftCloud'),
      g_right: group('rightCloud'),
      bottom: group('lowCloud'),
    },
  }),
  TurnTable: () => ({
    width: 540,
    height: 540,
    pivot: 'center',
    children: {
      face: picture('wheel-disc'),
      bottomEffectContainer: anchor(),
      ...Object.fromEntries(
        [0, 1, 2, 3, 4, 5].map(slot => {
          const angle = (slot * Math.PI) / 3;
          const place = {
            center: 270 + 180 * Math.sin(angle),
            y: 270 - 180 * Math.cos(angle),
            rotation: slot * 60,
          };
          return [`item${slot + 1}`, put('spin_item', place)];
        }),
      ),
    },
  }),
  moreGameComp: () => ({
    controllers: { state: ['closed', 'open'] },
    children: {
      bg_black: nothing(),
      touch_close: shade({ on: { state: 'open' } }),
      face: paper('plain', { box: [100, 300, 520, 300], blocking: true }),
      ...Object.fromEntries(
        Object.entries(DRAWER).map(([name, entrance], index) => [
          name,
          put(entrance, { center: 180 + (index % 4) * 120, top: 324 + Math.floor(index / 4) * 132 }),
        ]),
      ),
      btns: group('face', ...Object.keys(DRAWER), { on: { state: 'open' } }),
    },
  }),
  extraRed: () => ({
    width: 576,
    height: 96,
    controllers: { showType: Object.keys(EXTRA_PACKETS) },
    children: {
      face: paper('ready'),
      labeltxt: nothing(),
      ...Object.fromEntries(
        Object.entries(EXTRA_PACKETS).flatMap(([kind, words]) => [
          [
            `${kind}Tittle`,
            title(`${words}红包`, { left: 20, y: 28, width: 140, size: 24, on: { showType: kind } }),
          ],
          [
            `${kind}Des`,
            detail('进度满后可提现0.3元', { left: 164, y: 28, width: 240, on: { showType: kind } }),
          ],
        ]),
      ),
      progress: put('extraRedProgress', { left: 20, y: 66, width: 380 }),
      btn_cashlist: put('btn_cashlist', { right: 562, width: 120, height: 56 }),
    },
  }),
  loadingscene: () => ({
    children: {
      face: picture('landscape', { bottom: 1280, move: 1 }),
      logo: picture('logo', { y: 280, move: 1 / 3 }),
      emblem: picture('emblem', { y: 700, move: 1 / 2 }),
      btn_loginbywx: put('loading_loginbywx', { y: 1040, move: 1 }),
      btn_loginbyguest: button('游客登录', 'gold', { y: 1160, height: 92, move: 1 }),
    },
  }),
};
