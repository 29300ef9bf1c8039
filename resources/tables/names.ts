// Names that the tables share with the makers of pictures, skeletons and music. The makers import only this file, not the
// tables.

import { type EffectKind, LEVEL_UP_EFFECT_KINDS } from '../../src/game/model/confvo/levelRows.ts';

export const LEVEL_COUNT = 50;

/** The file name of a level's avatar: res/ani/role/NAME.sk. */
export const avatarOf = (level: number) => `role_${level}`;

/**
 * The names of all companions by skin, in the order of the album. Their files are res/ani/wife/SKIN.sk and the head picture
 * ui://game/SKIN.
 */
export const COMPANIONS = {
  pusa: '观音菩萨',
  tang: '唐三藏',
  bajie: '猪八戒',
  wujing: '沙悟净',
  LSJ: '南极仙翁',
  erlang: '二郎神',
  baixiangguai: '白象王',
  chang: '嫦娥',
  ZXXZ: '晚霞仙子',
  sunwukong: '孙悟空',
  taibaijinxing: '太白金星',
  baigujing: '白骨夫人',
  huangfengguai: '黄风大王',
  niumowang: '牛魔王',
  tiesan: '铁扇公主',
  julingshen: '巨灵神',
  hulidaxian: '虎力大仙',
  zhizhujing: '蜘蛛精',
  dapeng: '金翅大鹏',
  yangli: '羊力大仙',
  pipajing: '琵琶精',
  yutu: '玉兔',
  King: '女儿国王',
  qingshi: '青狮王',
  renshenwawa: '人参娃娃',
  tslj: '太上老君',
  tuotalitianwang: '托塔天王',
  xiaobailong: '小白龙',
  puti: '菩提祖师',
  huangmeiguai: '黄眉大王',
  neza: '哪吒',
  xiannv: '七仙女',
} as const;
export type Skin = keyof typeof COMPANIONS;

/** Sects 1 to 6. Their pictures are ui://game/name_SECT for the name plate and ui://game/LEADER for the leader's portrait. */
export const SECTS = [
  { sect: '玄冰阁', leader: '白松翁' },
  { sect: '星月楼', leader: '星晚' },
  { sect: '丹霞宫', leader: '朱翎' },
  { sect: '灵溪谷', leader: '青禾' },
  { sect: '青云宗', leader: '陆听风' },
  { sect: '落英门', leader: '桃灼' },
] as const;
export type SectName = (typeof SECTS)[number]['sect'];

/** The posts in a sect, from the lowest to the highest. The picture of a post's name plate is ui://game/level_TITLE. */
export const POSTS = ['外门弟子', '内门弟子', '真传弟子', '执事', '护法', '长老', '副宗主', '宗主'] as const;
export type Post = (typeof POSTS)[number];

/** The prizes for which the player can start a bargain, in yuan. Their pictures are ui://game/haggle_YUAN. */
export const BARGAIN_GOALS = [10, 20, 30, 50] as const;
export type BargainGoal = (typeof BARGAIN_GOALS)[number];

export { type EffectKind, LEVEL_UP_EFFECT_KINDS };
export const EFFECT_COLOURS = ['jade', 'blue', 'violet', 'gold'] as const;
export type EffectColour = (typeof EFFECT_COLOURS)[number];

/** The file name of an effect in the level-up animation: res/ani/levelUpAni/NAME.sk. */
export const effectOf = (kind: EffectKind, colour: EffectColour) => `${kind}_${colour}`;

/** The file name of the landscape for a stage of ascension, from 1 to 14: res/bg/NAME.jpg. */
export const backgroundOf = (stage: number) => `bg${String(stage).padStart(3, '0')}`;

/** Files in res/sound/. */
export const MUSIC = {
  /** The lobby's music depends on the player's level. */
  lobby: { early: 'bgm.mp3', middle: 'bgm2.mp3', high: 'bgm3.mp3' },
  gallery: 'sectBgm.mp3',
  companionPick: 'sectBgm.mp3',
} as const;
