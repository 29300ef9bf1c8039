// Scenes are landscapes with things standing in them, which rows cannot stand in for.
import { SECTS } from '../../../tables/names.ts';
import {
  anchor,
  button,
  type Child,
  type Draft,
  detail,
  dot,
  list,
  loader,
  type Options,
  picture,
  pictureButton,
  put,
  ribbon,
  scene,
  shade,
  title,
  tool,
} from '../../kit.ts';
import { namesIn } from '../tables/byName.ts';

/**
 * Centre of a corner button, also used by the quiz. The right-hand one mirrors it on the 720 wide
 * stage: 720 - 50 = 670.
 */
export const IN_LEFT_CORNER: Options = { center: 50, y: 50, move: 0 };
const IN_RIGHT_CORNER: Options = { center: 670, y: 50, move: 0 };
/**
 * Size of the large figure, the same in the garage and in the level-up scene.
 */
const AVATAR = { width: 450, height: 480 };
/**
 * Split in two because the figure is added between the lists, and a name's list decides whether
 * its effect is hidden by the figure or covers it.
 */
const LEVEL_UP_EFFECTS = {
  behind: namesIn('riseBehindAniComp outBoomAniComp rainbowAniComp riseCloudAniComp'),
  inFront: namesIn('riseFrontAniComp ballAniComp synthetizeBoomAniComp lightningAniComp'),
};

/**
 * Placed by its lower edge, so a picture taller than the stage runs out at the top and keeps its
 * foreground.
 */
export const backdrop = (name: string): Child => picture(name, { bottom: 1280, move: 1 });

/** Two columns of islands, larger towards the front. */
function island(index: number): [string, Child][] {
  // Names count from 1 while SECTS counts from 0. Even indexes stand at the left, odd ones at the
  // right and 40 lower. Index 3 becomes btn_sect4 with size 292 at (548, 636), and its name plate
  // is 0.38 of the size further down, at about 747. Because the plate depends on the size, it
  // stays near the foot of a larger hall, and the red dot moves with it.
  const id = index + 1;
  const size = 250 + 14 * index;
  const center = index % 2 ? 548 : 170;
  const y = 370 + 226 * Math.floor(index / 2) + 40 * (index % 2);
  const plate = { center, y: y + size * 0.38 };
  // Pairs of name and child, not an object: sectHall flattens the lists of all islands by one
  // level and builds its children from the pairs.
  return [
    [`btn_sect${id}`, pictureButton(`sect-hall-${id}`, size, { center, y })],
    [`sect_title${id}`, picture(`name_${SECTS[index].sect}`, { ...plate, width: 150 })],
    [`sect_redPoint${id}`, dot({ center: center + 70, y: plate.y - 18 })],
    [`sect_effect${id}`, anchor({ center: center + 80, y: y - 40, size: 80 })],
  ];
}

/**
 * The islands come right after the backdrop, in the order of SECTS, so a nearer and larger one is
 * drawn over those behind it. The card follows them, and its texts have to stay after it to be
 * seen; their y values lie within its span from 1092 to 1268.
 */
const sectHall = (): Draft => ({
  move: 1,
  children: {
    bg: backdrop('backdrop-lake'),
    ...Object.fromEntries(SECTS.flatMap((_, index) => island(index))),
    btn_patroling: put('btn_patroling', { y: 540 }),
    btn_fishing: put('btn_fishing', { y: 770 }),
    btn_felling: put('btn_felling', { y: 1010 }),
    card: picture('frame', { box: [12, 1092, 696, 176] }),
    t_sectName: title('宗门:青云宗', { left: 56, y: 1140, width: 230, size: 28 }),
    t_postDesc: detail('职位:内门弟子', { left: 300, y: 1140, width: 230, size: 24 }),
    t_rewardBuffDesc: detail('奖励加成:5%', { left: 56, y: 1182, width: 470 }),
    visitWord: detail('今日拜访', { left: 56, y: 1220, width: 100 }),
    t_visitCount: title('0', { left: 156, y: 1220, width: 100 }),
    plunderWord: detail('今日掠夺', { left: 300, y: 1220, width: 100 }),
    t_plunderCount: title('0', { left: 400, y: 1220, width: 100 }),
    btn_sectUp: put('BtnSectAdvance', { center: 614, y: 1174, scale: 0.9 }),
    btn_close: tool('back', '', IN_LEFT_CORNER),
    btn_message: put('BtnSectSessage', { center: 580, top: 14, move: 0 }),
    btn_rule: put('sectRule', IN_RIGHT_CORNER),
  },
});

/**
 * The flying figure has the place of roleComp and starts hidden, so one can stand in for the other
 * without a jump. The two heroes stand 250 to either side of the middle and 60 higher.
 */
const sectVisit = (): Draft => ({
  move: 1,
  children: {
    comp_bg: put('lobby_bg', { move: 0, grow: 1 }),
    hero1: put('comp_onerole', { center: 110, bottom: 730 }),
    hero2: put('comp_onerole', { center: 610, bottom: 730 }),
    roleComp: put('comp_onerole', { bottom: 790 }),
    playerFlyComp: put('comp_onerole', { bottom: 790, visible: false }),
    t_title: scene('练气初期', { y: 820, size: 30 }),
    t_sectName: scene('宗门：青云宗', { y: 864 }),
    messageComp: put('sectMessageComp', { y: 990 }),
    btn_operate: put('btn_operat', { y: 1170, width: 380 }),
    btn_close: tool('back', '', IN_LEFT_CORNER),
  },
});

/**
 * Two buttons share y 1000: the one for the next pick belongs to state 1, the return button to
 * state 2. The back tool goes with state 1, so on page 2 the return button is the one of these
 * that remains. The middle palanquin stands 60 higher than its neighbours.
 */
const companionPick = (): Draft => ({
  move: 1 / 2,
  children: {
    face: backdrop('backdrop-lake'),
    winTitle: ribbon('结识仙侣', { y: 220 }),
    t_Desc: scene('选一只葫芦，看看谁与你有缘', { y: 330, size: 28 }),
    palanquin1: put('GetWiifeComp', { center: 130, y: 680 }),
    palanquin2: put('GetWiifeComp', { y: 620 }),
    palanquin3: put('GetWiifeComp', { center: 590, y: 680 }),
    btn_getNext: put('BtnGetNextByWife', { y: 1000, on: { state: 1 } }),
    btn_Get: button('返回', 'gold', { y: 1000, width: 340, on: { state: 2 } }),
    btn_close: tool('back', '', { ...IN_LEFT_CORNER, on: { state: 1 } }),
  },
});

/**
 * Puts an empty anchor for each name at y 600, the same height as roleComp in levelUpRoleAniComp;
 * the two numbers must change together.
 */
const onAvatar = (effects: string[]) => Object.fromEntries(effects.map(name => [name, anchor({ y: 600 })]));

/**
 * FIXTURES spreads this record after GAMES, so an entry here would win over a game of the same
 * name.
 */
export const SCENES: Record<string, () => Draft> = {
  SectScene: sectHall,
  SectInteractionScene: sectVisit,
  SectFlyComp: () => ({ children: { flyComp: put('flyRole', { anchored: true }) } }),
  GetWifeScene: companionPick,
  // The figure's lower edge is at 236, the centre line of the cloud, so it seems to stand in it.
  // The name belongs to state 1, while the gourd is tied to no page.
  GetWiifeComp: () => ({
    width: 220,
    height: 300,
    children: {
      ride: picture('cloud', { width: 220, y: 236 }),
      png_gourd: picture('gourd', { size: 200, y: 130 }),
      role: put('comp_onerole2', { bottom: 236 }),
      t_Name: scene({ y: 284, size: 26, on: { state: 1 } }),
    },
  }),
  // The three parts are stacked without overlap: the ground ends at 160 + 600 = 760, the message
  // is centred at 860 and the list of cars starts at 990. Back is at the right here and the
  // question at the left, the reverse of the sect hall.
  garageSecen: () => ({
    move: 1,
    children: {
      face: backdrop('backdrop-lake'),
      carGround: put('carGround', { top: 160 }),
      carMessage: put('garageMessageComp', { y: 860 }),
      list_car: list('carListItem', { box: [12, 990, 696, 270], layout: 'row', gapX: 12 }),
      btn_back: put('btn_back', IN_RIGHT_CORNER),
      btn_question: put('btn_question', IN_LEFT_CORNER),
    },
  }),
  // The player's figure comes last and stands 60 lower than the two heroes, so it is in front
  // where they overlap.
  carGround: () => ({
    width: 720,
    height: 600,
    children: {
      LotusEffectContainer: anchor({ y: 510 }),
      hero1: put('comp_onerole2', { center: 110, bottom: 440 }),
      hero2: put('comp_onerole2', { center: 610, bottom: 440 }),
      role: put('comp_onerole2', { ...AVATAR, bottom: 500 }),
    },
  }),
  // State 0 shows the introduction and state 1 the countdown, over a backdrop common to both. The
  // countdown is a loader that starts with rain_3, so its picture can be exchanged while its size
  // stays 340 by 220.
  redBagRainSecen: () => ({
    children: {
      bg: backdrop('backdrop-night'),
      readyComp: put('introduceRain', { move: 1 / 3, on: { state: 0 } }),
      img_countdown: loader({ picture: 'rain_3', width: 340, height: 220, move: 1 / 3, on: { state: 1 } }),
    },
  }),
  introduceRain: () => ({
    width: 560,
    height: 640,
    children: {
      heading: ribbon('红包雨', { top: 0 }),
      emblem: picture('packets', { size: 320, y: 300 }),
      hint: scene('点击开始，抢到的红包都归你', { y: 520, size: 30 }),
      handComp: put('handAniComp', { left: 320, top: 360 }),
    },
  }),
  levelUpComp: () => ({ children: { bg: shade(), roleAniComp: put('levelUpRoleAniComp') } }),
  // The order of the spreads is the layering: effects behind, then the figure, then effects in
  // front.
  levelUpRoleAniComp: () => ({
    move: 1 / 2,
    children: {
      ...onAvatar(LEVEL_UP_EFFECTS.behind),
      roleComp: put('comp_onerole2', { ...AVATAR, y: 600 }),
      ...onAvatar(LEVEL_UP_EFFECTS.inFront),
    },
  }),
};
