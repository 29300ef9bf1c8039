import { byName, namesIn } from './byName.ts';

/** Picture ("-" for none), width and height of what is one thing, or only holds what the game adds. */
export const THINGS = byName({
  '- 240 260': 'flyRole',
  'finger 92 92': 'fingerAniComp2',
  'icon-swan 140 140': 'Crane',
  'icon-wrapped-gift 120 120': 'Airdrop',
  'coin 84 84': 'spin_item',
  'packet 130 130': 'redBagInRain',
  'icon-red-paper-lantern 160 160': 'five_car',
  'wufu_body 120 120': 'five_car_part',
  'defaultHead 88 88': 'headicon',
  'icon-joystick 88 88': 'gameicon',
  'icon-joystick 240 160': 'image',
  'pinball-pin 46 46': 'comPillar',
  'glint 28 28': 'Lamp starblink',
  'bead 18 18': 'gameIdx',
  'stepping-stone 50 30': 'comMat',
  'icon-fire 64 64': 'judgeBuff',
  'icon-hut 120 120': 'house',
  'packets 120 120': 'cattleWord',
  'icon-glowing-star 120 120': 'ComTips',
});

/** Width of small upright cards, and their picture where they have none of their own. */
export const CARDS = byName({
  '147 coin': 'winSignRward missionActiveAward',
  '147 piece-phone': 'winGetIphoneReward',
  '200 piece-phone': 'cpt_lottery_item',
  '306': 'haggleItem',
  '200': 'BtnMoney CashReserveRankItem',
  '147': 'carListItem winWifeItem workItem onWorkItem levelRewardDescComp',
  '200 packet': 'cashLottery',
  '116': 'btn_day handbookHeadIcon',
  '78': 'cashoutProcessItem comp_progtag comp_progtag2',
});

/** Table rows by their columns; a slash joins what takes turns in one. */
export const STRIPS = byName({
  'rankicon/rank playername money': 'SuperRewardRankItem',
  'rankicon/rank award afterTax': 'SuperRewardDetailItem',
  'rankicon/rank playername redcarnum money': 'fiveblesscaritem',
  'rankicon/rank playername rightNum t_time money': 'judgeRankItem',
  'rankicon/ranknum money': 'fiveblesscardetailitem judgeDetailItem',
  'gload_rank/txt_rank txt_name txt_lv txt_num txt_count': 'rankrender',
  't_post t_contribution t_UpRedDesc money': 'sectPostItem',
});

/** Bodies that are longer than their window and scroll in it. */
export const SCROLLING = new Set(
  namesIn(`pcTaskComp pcMissionComp normalMission cptWelfareLottery wifeDrawList friendredbag_group
    fbMissionGroup haggleInfo infoList`),
);

/** Lists that never hold more than a few rows. */
export const LIST_ROWS = new Map([
  ['wincash.list', 2],
  ['list_sign', 2],
  ['winCashReserve.list', 2],
]);

/** Lists of one row. */
export const LISTS_ACROSS = new Set(namesIn('btnList workList list_index list_game handbookMatchItem.list'));

/** Children that lie over the rest, hidden until the game shows them. */
export const HIDDEN = new Set(
  namesIn(`cashTip tipComp comTips guide winHaggle.info winHaggle.red broadcast success imgGuide2 say_l say_r
    flag btnTest buff moneyNum2`),
);
