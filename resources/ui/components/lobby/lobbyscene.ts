import { seededRandom } from '../../../landscapes/noise.ts';
import {
  anchor,
  type Child,
  component,
  floating,
  group,
  loader,
  nothing,
  numbered,
  type Options,
  picture,
  piece,
  put,
  SCENE_TOP,
  shade,
  shape,
} from '../../kit.ts';
import { tip } from './marquee.ts';

/** On a taller stage, the avatar moves down with the landscape, but a little less than the buttons below. */
const MID = { move: 0.86 };
const LOW = { move: 1 };
const HIDDEN = { visible: false };
const NEWS: Options = { left: 112, top: 96 };

/** Places an entrance in one of the columns at the sides. Hidden entrances leave no gap there. */
const inColumn = (name: string, center: number, options?: Options): Child =>
  put(name, { center, top: 102, grow: 0.05, ...options });
const left = (name: string, options?: Options) => inColumn(name, 58, options);
const right = (name: string, options?: Options) => inColumn(name, 662, options);
const COLUMN = { stack: { direction: 'vertical', gap: 9 } } as const;
const ROW = { stack: { direction: 'horizontal', gap: 20, align: 'center' } } as const;

/**
 * Specks of light around the avatar. They are small single pictures, because one large picture would be mostly transparent and
 * slow to draw.
 */
function motes(options: Options): Child {
  const [width, height] = [480, 440];
  const next = seededRandom(7);
  const children = numbered('mote', 26, () =>
    picture('mote', { size: 9 + next() * 22, center: next() * width, y: next() * height }),
  );
  return piece({ width, height, children }, options);
}

export const lobby_bg = component('lobby_bg', {
  width: 720,
  height: 1600,
  // Shows the sky until the landscape is loaded.
  children: { loader: loader({ picture: 'sky', fit: 'fill' }) },
});

export const lobbyscene = component('lobbyscene', {
  controllers: { ground: ['water', 'dry'] },
  children: {
    comp_bg: put('lobby_bg', { top: -320, move: 1, grow: 0 }),
    seatRipples: picture('ripples', { width: 720, height: 112, y: 776, on: { ground: 'water' }, ...MID }),
    motes: motes({ top: 310, ...MID }),
    comp_role: put('comp_rolepanel', { top: 330, ...MID }),
    btn_garage: put('BtnGarage', { left: 178, top: 771, ...MID }),
    bowlRipples: picture('ripples', { center: 166, y: 1038, on: { ground: 'water' }, ...LOW }),
    bowlLeaf: picture('leaf', { center: 166, y: 1038, on: { ground: 'water' }, ...LOW }),
    bowlCloud: picture('cloud', { center: 166, y: 1018, width: 372, on: { ground: 'dry' }, ...LOW }),
    floor: picture('cloud-floor', { bottom: 1280, ...LOW }),
    timeCoinComp: put('TimeCoinComp', { left: 18, top: 862, ...LOW }),
    group_main: group('comp_role', 'btn_garage', 'timeCoinComp'),
    dropContainter: anchor(),

    btn_gameCity: left('BtnGameCity'),
    btn_sect: left('BtnSect'),
    btn_outGame: left('outGameComp'),
    btn_judge: left('BtnJudge'),
    btn_bless: left('BtnFiveCar'),
    btn_cashReserve: left('BtnReserve', HIDDEN),
    leftColumn: group(
      'btn_gameCity',
      'btn_sect',
      'btn_outGame',
      'btn_judge',
      'btn_bless',
      'btn_cashReserve',
      COLUMN,
    ),
    btn_mission: right('BtnMission'),
    btn_spinTable: right('BtnSpinTable'),
    btn_moreGame: right('BtnMoreGame'),
    btn_allServerAward: right('BtnAllServerAward'),
    btn_randomRedBag: right('BtnRandomRedBag'),
    btn_excitation: right('btn_excitation', HIDDEN),
    rightColumn: group(
      'btn_mission',
      'btn_spinTable',
      'btn_moreGame',
      'btn_allServerAward',
      'btn_randomRedBag',
      'btn_excitation',
      COLUMN,
    ),
    btn_newPlayerWelfare: put('BtnNewPlayerWelfare', { left: 175, top: 150 }),
    btn_timeLimitGetCash: put('btnGuideToCashInLobby', { left: 305, top: 150, ...HIDDEN }),
    btn_levelReward: put('BtnLevelRewardInLobby', { left: 435, top: 150 }),
    topRow: group('btn_newPlayerWelfare', 'btn_timeLimitGetCash', 'btn_levelReward', ROW),
    btn_upall: put('lobbybtn_uplevel', { left: 326, top: 988, ...LOW }),
    btn_GM: put('BtnGmIcon', { left: 548, top: 150, ...HIDDEN }),

    btn_messageComp: put('MessageComp', { left: 12, top: SCENE_TOP }),
    btn_cashcomp: put('ProgressComp', { left: 232, top: SCENE_TOP }),
    btn_shareBonus: put('ShareBonusComp', { left: 524, top: SCENE_TOP }),
    n135: nothing(),
    n136: nothing(),
    n137: tip('icon-light-bulb', '聚宝盆装满就不再产出，记得常来收取', NEWS),
    newcashTips: put('newcashTips', { ...NEWS, ...HIDDEN }),
    broadcast: put('Broadcast', { ...NEWS, ...HIDDEN }),
    group_Top: group('btn_messageComp', 'btn_shareBonus'),

    btn_newCashEnter: put('newCashEnter', { left: 384, top: 862, ...LOW }),
    btn_getRedBag: put('GetRedBagComp', { left: 552, top: 958, ...LOW }),
    myCoinComp: put('MyCoinComp', { top: 1086, ...LOW }),
    GetCoinComp: put('GetCoinComp2', { left: 18, top: 1112, ...LOW }),
    btn_shake: put('BtnShake', { left: 562, top: 1112, ...LOW }),
    btn_LevelUp: put('BtnLevelUp', { top: 1140, ...LOW }),
    group_Bottom: group('myCoinComp', 'GetCoinComp', 'btn_shake', 'btn_LevelUp'),
    guangzhu: anchor({ ...MID, top: 0, width: 720, height: 800 }),
    flyRedBagContainter: anchor(),
    btn_box: put('btnBox', { left: 120, top: 236, move: 0.4, ...HIDDEN }),
    // Hidden in builds for a store's review. Entrances aren't in this group, because they hide themselves.
    group_other: group('btn_box', 'topRow', 'btn_cashcomp', 'btn_newCashEnter', 'newcashTips'),

    moreGameComp: put('moreGameComp', { touchable: false }),
    maskByCarInfo: shade({ color: '#1c1640', fillAlpha: 0.94, ...HIDDEN }),
    car_Info: put('CarInfoInLobby', { y: 910, move: 0.5, ...HIDDEN }),
    touchmaskByUpCar: shape({ blocking: true, ...HIDDEN }),
    guide: put('lobby_guide', HIDDEN),
    guide_redbag: put('lobby_guide', { page: { step: 'cashProgress' }, ...HIDDEN }),
    touchmask: shape({ blocking: true, ...HIDDEN }),
    feisheng: put('comp_rolepanel', { top: 330, inner: { n22: HIDDEN, t_title: HIDDEN }, ...MID, ...HIDDEN }),
  },
  transitions: { drift: floating('motes', { endless: true }) },
});
