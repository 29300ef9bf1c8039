import { BaseVO } from './BaseVO.ts';
import type { Range } from './cells.ts';

/** One level of the avatar. */
export class CarConfig extends BaseVO {
  declare ID: number;
  declare level: number;
  /** The title; the level-up panel shows four characters of it. */
  declare name: string;
  /** The second line of the level's card. */
  declare model: string;
  /** The avatar's skeleton below res/ani/role/. */
  declare icon: string;
  /** Yuan in the red packet for reaching the level; absent when there is none. */
  declare money?: Range;
  /** The price of reaching this level. */
  declare gold_lv: number;
  /** Seconds between two coins that fall into the bowl. */
  declare gold_speed: number;
  /** What each of them is worth. */
  declare gold_output: number;
  /** What the bowl holds. */
  declare gold_limit: number;
  /** Coins for a full bar of the free-coin button. */
  declare gold_click: number;
  /** Coins for a video, and the base of most other rewards. */
  declare gold_video: number;
  /** Coins after the level-up show. */
  declare gold_reward: number;
  // Coins of the day's tasks: videos, red packets, level-ups and airdrops.
  declare task_reward_1: number;
  declare task_reward_2: number;
  declare task_reward_3: number;
  declare task_reward_4: number;
  /** The companions that this level's free pick offers; absent when it has none. */
  declare wife?: number[];
  declare shake: number;
  declare shake_rate: number[];
  /** How many of a day's shakes bring each `EShakeRewardType`. */
  declare shake_reward: [interstitials: number, coins: number, redPackets: number];
  declare drop: number;
  declare drop_rate: number[];
  /** The id of a row of the table `LevelUpEffect`. */
  declare LevelUpEffect: number;
  // Music below res/sound/: lobby, gallery and companion pick.
  declare bgm_1: string;
  declare bgm_2: string;
  declare bgm_3: string;
}
