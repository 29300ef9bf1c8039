import type { RankPrize } from '../../../src/game/model/confvo/activityRows.ts';
import { Table } from '../Table.ts';

const LAST_RANK = 1_000_000_000;
/** The coins for players without a cash prize. The game always pays this sum, so the rows must not promise another. */
const CONSOLATION_COINS = 20_000;

const coins = (first: number, last: number, num: number): RankPrize => ({
  rank: [first, last],
  type: 1,
  num,
});
const yuan = (first: number, last: number, num: number): RankPrize => ({ rank: [first, last], type: 2, num });

// The prizes in the ranking of the five blessings. `dau` is the number of daily players for which a row applies. The game skips
// the first row.
export const Active = new Table('Active', row => [
  row({ dau: [0, 0] }),
  row({
    dau: [0, 9999],
    cash: [
      yuan(1, 1, 88),
      yuan(2, 2, 38),
      yuan(3, 3, 18),
      yuan(4, 10, 5),
      yuan(11, 50, 1),
      coins(51, 100, CONSOLATION_COINS),
    ],
  }),
  row({
    dau: [10_000, LAST_RANK],
    cash: [
      yuan(1, 1, 288),
      yuan(2, 2, 128),
      yuan(3, 3, 68),
      yuan(4, 10, 18),
      yuan(11, 50, 3),
      coins(51, 100, CONSOLATION_COINS),
    ],
  }),
]);

// The chance that an action of the player brings a part of a blessing: a common part (`low`) or the rare one (`high`). The rows
// have the order of the enum `ActiveFrom`.
export const ActiveRate = new Table('ActiveRate', row => [
  row({ low: 0.3, high: 0.02 }), // a level bought
  row({ low: 0.8, high: 0.8 }), // a try at the last level
  row({ low: 0.3, high: 0 }), // sign-in
  row({ low: 0.6, high: 0.02 }), // sign-in with a video
  row({ low: 0.03, high: 0 }), // shake
  row({ low: 0.15, high: 0.005 }), // shake with a video
  row({ low: 0.02, high: 0 }), // red packet credited
  row({ low: 0.03, high: 0 }), // airdrop
  row({ low: 0.15, high: 0.005 }), // airdrop with a video
  row({ low: 0.3, high: 0.01 }), // the lottery's sign-in
  row({ low: 0.2, high: 0.01 }), // the lottery's draw
  row({ low: 0.02, high: 0 }), // red packet offered
  row({ low: 0.12, high: 0.005 }), // video for missing coins
  row({ low: 0.01, high: 0 }), // free coins
]);

// The prizes in the ranking of the quiz. `dau` is the number of daily players for which a row applies.
export const JudgeActive = new Table('JudgeActive', row => [
  row({
    dau: [0, 9999],
    cash: [yuan(1, 1, 10), yuan(2, 2, 5), yuan(3, 3, 3), yuan(4, 10, 1), yuan(11, 50, 0.3)],
  }),
  row({
    dau: [10_000, LAST_RANK],
    cash: [yuan(1, 1, 30), yuan(2, 2, 15), yuan(3, 3, 8), yuan(4, 10, 2), yuan(11, 100, 0.3)],
  }),
]);

const place = (id: number, award: number) => ({ id, award, afterTax: (award * 80) / 100 });

export const AllServerAward = new Table('AllServerAward', row => [
  row(place(1, 10_000)),
  row(place(2, 1000)),
  row(place(3, 500)),
  row(place(4, 200)),
  row(place(5, 100)),
  row(place(6, 50)),
  row(place(7, 20)),
  row(place(8, 10)),
]);

const COINS = 1;
const PACKET = 2;
const TEN_TIMES = 3;
const BLESSING = 4;

// The sectors of the wheel, clockwise. A sector pays a random one of `num`, multiplied by the coins for a video at the player's
// level, or by the value of a usual red packet. `weight_2` is for the spin after a ten-times video. There, only coins can come
// up, because only coins are multiplied by ten.
export const Luck = new Table('Luck', row => [
  row({ type: COINS, num: [0.2, 0.3], gold_type: 1, weight_1: 32, weight_2: 70 }),
  row({ type: PACKET, num: [0.5, 0.8, 1], gold_type: 0, weight_1: 22, weight_2: 0 }),
  row({ type: COINS, num: [0.4, 0.6], gold_type: 2, weight_1: 22, weight_2: 27 }),
  row({ type: TEN_TIMES, num: [], gold_type: 0, weight_1: 8, weight_2: 0 }),
  row({ type: BLESSING, num: [], gold_type: 0, weight_1: 8, weight_2: 0 }),
  row({ type: COINS, num: [1, 1.2], gold_type: 3, weight_1: 8, weight_2: 3 }),
]);

// The phone lottery. Each level-up brings one draw. A row applies to the next `times` draws. The first rows pay more pieces at
// once.
export const Iphone = new Table('Iphone', row => [
  row({
    times: 10,
    type: [1, 2, 3],
    red_num: 5,
    iphone_num: 3,
    reward: [105, 108],
    phone_reward: [202, 205],
  }),
  row({
    times: 15,
    type: [1, 2, 3],
    red_num: 6,
    iphone_num: 5,
    reward: [103, 105],
    phone_reward: [201, 202],
  }),
  row({ times: 25, type: [1, 2, 3], red_num: 8, iphone_num: 8, reward: [103], phone_reward: [201] }),
]);
