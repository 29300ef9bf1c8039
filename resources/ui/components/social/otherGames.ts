import {
  anchor,
  bar,
  button,
  CONTENT,
  component,
  cross,
  detail,
  edgeOf,
  emptyState,
  fitted,
  label,
  largeWindow,
  list,
  listWell,
  loader,
  paper,
  picture,
  progressBar,
  put,
  scene,
  scrollList,
  shape,
  title,
  WINDOW_CORNER,
} from '../../kit.ts';
import { twoTabs } from '../common/twoTabs.ts';

const PAGES = ['download', 'downloading', 'installed'];
const [DOWNLOAD, DOWNLOADING, INSTALLED] = PAGES.map(page => ({ on: { c1: page } }));
const ICON = { picture: 'pinwheel', radius: 24 };
const ACTION = { width: 160, height: 72 };

export const btn_go = component('btn_go', {
  like: button('打开', 'jade', ACTION),
  children: { effectContainer: anchor() },
});

export const gameicon = component('gameicon', {
  width: 112,
  height: 112,
  children: { png_icon: loader(ICON) },
});

const ROW_ACTION = { center: 528 };
const WORDS = { left: 146, right: 440, align: 'left' } as const;

export const playothergamerender = component('playothergamerender', {
  width: CONTENT.width,
  height: 160,
  controllers: { c1: PAGES },
  children: {
    body: paper(),
    gload_head: put('gameicon', { left: 18 }),
    txt_name: title({ ...WORDS, ...fitted(30), y: 54 }),
    txt_tips: detail({ ...WORDS, top: 82, lines: 2, valign: 'top' }),
    btn_download: button('下载', 'blue', { ...ACTION, ...ROW_ACTION, ...DOWNLOAD }),
    prog1: progressBar('blue', { ...ROW_ACTION, ...DOWNLOADING, width: ACTION.width, height: 40 }),
    prog_text: bar('0%', { ...ROW_ACTION, ...DOWNLOADING, width: ACTION.width, changing: true }),
    btn_go: put('btn_go', { ...ROW_ACTION, ...INSTALLED }),
  },
});

const BESIDE_GIRL = { center: 480, width: 370 };
const GAMES = { top: 394, bottom: 912 };
const FOOT_Y = 982;

export const winplayothergame = component('winplayothergame', {
  move: 1 / 3,
  children: {
    frame: largeWindow('试玩赚红包', { bottom: 1064 }),
    view: picture('view-playmate', { top: 160 }),
    call: label('好游戏 免费玩', { ...BESIDE_GIRL, y: 228, size: 52, edge: edgeOf('violet') }),
    terms: scene('每下载一款新游戏，领一个红包', { ...BESIDE_GIRL, y: 286, size: 23 }),
    field: listWell(GAMES),
    list: scrollList('playothergamerender', GAMES),
    empty: emptyState('pinwheel', '暂时没有可试玩的游戏', '新游戏上架后会出现在这里', { y: 650 }),
    btn_ShareRed: button('每日分红', 'jade', { left: CONTENT.left, width: 244, y: FOOT_Y + 2 }),
    btn_toGetRedBag: button('领试玩红包', 'gold', { right: 672, width: 364, y: FOOT_Y }),
    shareLight: anchor({ box: [CONTENT.left, FOOT_Y - 44, 244, 84], alpha: 0.5 }),
    packetLight: anchor({ box: [308, FOOT_Y - 52, 364, 95], alpha: 0.5 }),
    btn_back: cross(WINDOW_CORNER),
  },
});

export const tabs = twoTabs('pageBtn', [
  ['noInstallBtn', 'noInstallBtn', '新游推荐'],
  ['installBtn', 'installBtn', '已安装'],
]);

const BANNER = { width: 592, height: 296 };

export const image = component('image', {
  ...BANNER,
  children: { field: picture('well'), game_pic: loader({ fit: 'cover', radius: 20 }) },
});

const CARD = { width: CONTENT.width + 16, height: 544 };
const CARD_ACTION = { y: 470 };

export const gameItem = component('gameItem', {
  ...CARD,
  controllers: { c1: PAGES },
  children: {
    body: paper('plain', { width: CONTENT.width, top: 6, bottom: CARD.height - 6 }),
    game_pic: put('image', { top: 22 }),
    loader_icon: loader({ ...ICON, left: 28, y: 370, size: 84, radius: 18 }),
    txt_desc: title({ left: 130, right: 608, y: 370, size: 26, lines: 2, align: 'left' }),
    btn_down: button('免费下载', 'gold', { ...CARD_ACTION, ...DOWNLOAD, width: 420, height: 96 }),
    down_progress: progressBar('blue', { ...CARD_ACTION, ...DOWNLOADING, width: 480, height: 52 }),
    down_prog: bar('0%', { ...CARD_ACTION, ...DOWNLOADING, size: 28, changing: true }),
    btn_go: put('btn_go', { ...CARD_ACTION, ...INSTALLED, scale: 1.4, pivot: 'center' }),
  },
});

export const gameIdx = component('gameIdx', {
  width: 20,
  height: 20,
  controllers: { c1: ['front', 'other'] },
  children: {
    rest: shape({ shape: 'ellipse', color: '#dcb981', size: 14, on: { c1: 'other' } }),
    front: picture('bead', { size: 20, on: { c1: 'front' } }),
  },
});

export const gameInfo = component('gameInfo', {
  width: CARD.width,
  height: 790,
  children: {
    view: picture('view-playmate', { top: 0 }),
    lead: scene('修炼之余，玩点别的', { center: 440, width: 370, y: 62, size: 24 }),
    txt_title: label({ center: 440, width: 370, y: 122, size: 52, edge: edgeOf('violet') }),
    list_game: list('gameItem', { ...CARD, top: 220, layout: 'row', loop: true }),
    list_index: list('gameIdx', {
      y: 776,
      width: 400,
      height: 20,
      layout: 'row',
      gapX: 14,
      align: 'center',
      fixed: true,
    }),
    empty: emptyState('pinwheel', '这里还没有游戏', '到另一页看看吧', { y: 490 }),
  },
});

export const winExcitationGame = component('winExcitationGame', {
  controllers: { c1: ['installed', 'not installed'] },
  move: 1 / 3,
  children: {
    frame: largeWindow('更多好游戏', { bottom: 1064 }),
    pageBtn: put('pageBtn', { top: 164 }),
    noInstall: put('gameInfo', { top: 244, on: { c1: 'not installed' } }),
    install: put('gameInfo', { top: 244, on: { c1: 'installed' } }),
    btn_close: cross(WINDOW_CORNER),
  },
});
