import { byName, namesIn } from './byName.ts';

/** Components as large as the stage, with their backdrop or "-". */
export const SCENES = byName({
  'backdrop-lake': 'SectScene GetWifeScene garageSecen',
  'backdrop-night': 'HoodleGame redBagRainSecen',
  'backdrop-shore': 'FoldTurtle',
  'backdrop-study': 'judgescene',
  TN_cj1: 'CattleGame',
  '-': `lobbyscene lobby_bg TurtleScene SectInteractionScene hoodleScene SectFlyComp levelUpComp levelUpRoleAniComp
    winloading`,
});

/** Picture ("-" for none), width and height of what is one thing, or only holds what the game adds. */
export const THINGS = byName({
  '- 240 260': 'comp_onerole flyRole',
  '- 120 140': 'comp_onerole2 comp_onehero',
  '- 624 40': 'comIllumination',
  'icon-swan 140 140': 'Crane',
  'icon-wrapped-gift 120 120': 'Airdrop',
  'chest-gold 104 104': 'btnBox',
  'coin 48 48': 'dropBase',
  'coin 84 84': 'spin_item',
  'packet 72 72': 'flyRedBag',
  'packet 130 130': 'redBagInRain',
  'icon-red-paper-lantern 160 160': 'five_car five_magic',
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
  'packets 120 120': 'cattleWord introduceRain',
  'icon-glowing-star 120 120': 'ComTips',
});

/** Width of small upright cards, and their picture where they have none of their own. */
export const CARDS = byName({
  '147 coin': 'winSignRward missionActiveAward',
  '147 piece-phone': 'cpt_lottery_item winGetIphoneReward',
  '147': `BtnMoney carListItem winWifeItem workItem onWorkItem levelRewardDescComp CashReserveRankItem CattleSprite`,
  '200': 'GetWiifeComp TimeCoinComp comp_rolepanel haggleItem MyCoinComp',
  '200 packet': 'cashLottery',
  '116': `btn_day handbookHeadIcon five_bless_dog_block TurtleHead judgeword ExcitationIcon ProgForce`,
  '78': 'cashoutProcessItem five_num comp_progtag comp_progtag2',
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
  namesIn(`pcTaskComp pcMissionComp normalMission cptWelfareLottery wifeDrawList friendredbag_group fbMissionGroup
    fbTaskGroup haggleInfo infoList`),
);

/** Lists of one row. */
export const LISTS_ACROSS = new Set(
  namesIn('btnList workList list_index list_game list_car listTurtle handbookMatchItem.list'),
);

/** Children that lie over the rest, hidden until the game shows them. */
export const HIDDEN = new Set(
  namesIn(`cashTip tipComp comTips car_Info feisheng guide guide_redbag winHaggle.info winHaggle.red newcashTips
    broadcast btn_box n137 success imgGuide2 say_l say_r flag cashCattleWord btnTest btn_excitation buff`),
);
