import { BaseVO } from './BaseVO.ts';
import type { Range } from './cells.ts';

/** A row of the level table. At each level, the player has another avatar. */
export class CarConfig extends BaseVO {
  declare ID: number;
  declare level: number;
  /** The title of the level. The level-up panel shows at most its first four characters. */
  declare name: string;
  /** The second line of the level's card. */
  declare model: string;
  /** The file name of the avatar's skeleton, in res/ani/role/. */
  declare icon: string;
  /** The range of yuan in the red packet for reaching this level. */
  declare money?: Range;
  /** The price of reaching this level. */
  declare gold_lv: number;
  /** Seconds between two coins that fall into the bowl. */
  declare gold_speed: number;
  /** How many coins fall into the bowl at a time. */
  declare gold_output: number;
  /** How many coins the bowl can hold. */
  declare gold_limit: number;
  /** Each tap on the free-coin button fills a part of its bar. The player gets this many coins when the bar is full. */
  declare gold_click: number;
  /** The coins for a video. Most other rewards are a multiple of this number. */
  declare gold_video: number;
  /** The coins that the player gets after the level-up animation. */
  declare gold_reward: number;
  // The coins for four of the daily tasks: videos, red packets, level-ups and airdrops.
  declare task_reward_1: number;
  declare task_reward_2: number;
  declare task_reward_3: number;
  declare task_reward_4: number;
  /** The companions from which the player can choose one without cost at this level. */
  declare wife?: number[];
  declare shake: number;
  declare shake_rate: number[];
  /** How many shakes of a day bring each kind of reward. The index is an `EShakeRewardType`. */
  declare shake_reward: [interstitials: number, coins: number, redPackets: number];
  declare drop: number;
  declare drop_rate: number[];
  /** The id of a row in the table `LevelUpEffect`. */
  declare LevelUpEffect: number;
  // The music in the lobby, in the gallery, and while choosing a companion. Files in res/sound/.
  declare bgm_1: string;
  declare bgm_2: string;
  declare bgm_3: string;
}
