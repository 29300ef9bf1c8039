import { component, hopping, ink, numbered, picture, transition } from '../../kit.ts';

const SIGN = { width: 340, height: 200 };

/** Returns a dark field with three coins and a text below them. Add the transition `coinsHopping()` to move the coins. */
export const waitingCoins = (center: number, y: number) => ({
  back: picture('toast', { ...SIGN, center, y }),
  ...numbered('coin', 3, index =>
    picture('coin', { center: center + (index - 1) * 70, y: y - 22, size: 56 }),
  ),
  t_desc: ink('拉取数据中...', { center, y: y + 50, size: 26, width: 300 }),
});

export const coinsHopping = () => hopping(['coin0', 'coin1', 'coin2']);

/** Lies in the place of a list until its entries have arrived. */
export const waitingSign = component('waitingSign', {
  ...SIGN,
  children: waitingCoins(SIGN.width / 2, SIGN.height / 2),
  transitions: {
    t0: coinsHopping(),
    // Appears late. Otherwise, the sign would flash up at each fast reply.
    appearing: transition({
      self: {
        alpha: [
          [0, 0],
          [300, 0],
          [500, 1],
        ],
      },
    }),
  },
});
