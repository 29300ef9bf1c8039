// Some rewards are offered only once. If the app ends before the player has taken such a reward, it must be offered again.
import { expect, test } from 'vitest';
import type { SaveFields } from '../../hosts/saves.ts';
import { VIDEO_OVER_MS } from '../player/atLobby.ts';
import { type HeadlessPlayer, type PlayOptions, play } from '../player/play.ts';
import { levelRow, withoutBlessings } from '../player/steps.ts';
import { closeWindows, LEVEL_UP, takeDoubleOffer } from './steps.ts';

interface OneTimeOffer {
  offer: string;
  save: SaveFields;
  /** A tap on this lobby button brings the offer. */
  button: string;
  /** A tap on this button accepts or closes the offer, which then never comes back. */
  answer: string;
  /**
   * The moments at which the test closes the app: some ms after the tap on `button`, or after taps on these further buttons.
   */
  moments: (number | string[])[];
}

const ONE_TIME_OFFERS: OneTimeOffer[] = [
  {
    offer: 'winFlyGetCoinOrRed',
    save: { level: 9, bgLevel: 1 },
    button: 'lobbyscene.btn_upall',
    answer: 'btn_getCoin',
    moments: [0, 8000, ['winFlyGetCoinOrRed.btn_getCoin']],
  },
  {
    offer: 'winGetRedBagShake',
    save: { dailyShakeCount: 5, allShakeCount: 9, dailyShakeValue: Array(20).fill(2) },
    button: 'lobbyscene.btn_shake',
    answer: 'btn_getVideo',
    moments: [0, ['winGetRedBagShake.btn_getVideo']],
  },
  {
    offer: 'winGuideToCash',
    save: { level: 4, currency: { Coin: levelRow(5).gold_lv } },
    button: LEVEL_UP,
    answer: 'btn_close',
    moments: [0, ['winGetCoinDouble.btn_get']],
  },
];

const CASES = ONE_TIME_OFFERS.flatMap(({ moments, ...once }) => moments.map(moment => ({ ...once, moment })));

async function restart(player: HeadlessPlayer, options?: PlayOptions): Promise<void> {
  await player.restart(options);
  withoutBlessings(player);
  await player.advance(1500);
}

test.each(CASES)(
  'if the app ends at $moment, $offer is offered again after the restart, until the player has accepted or declined it',
  async ({ offer, save, button, answer, moment }) => {
    const player = withoutBlessings(await play({ save }));
    await player.tap(button, typeof moment === 'number' ? moment : undefined);
    for (const path of typeof moment === 'number' ? [] : moment) await player.tapWhenThere(path, 50);
    await restart(player);
    await closeWindows(player, [`${offer}.${answer}`]);
    await player.tapWhenThere(`${offer}.${answer}`, VIDEO_OVER_MS);
    expect(player.windows).not.toContain(offer);
    await restart(player);
    expect([player.windows, player.stored.owed]).toEqual([[], []]);
  },
);

interface Detour {
  what: string;
  level: number;
  news: string;
  /** Called after the player has bought a level. Does what `what` describes. */
  take(player: HeadlessPlayer): Promise<void>;
}

const DETOURS: Detour[] = [
  {
    what: "the server's switches arrive long after a restart",
    level: 8,
    news: 'winNewPlayerWelfare',
    async take(player) {
      const slow: PlayOptions['before'] = run => run.services.answer('switchboard', { delay: 8000 }, 1);
      await restart(player, { before: slow });
      await closeWindows(player);
    },
  },
  {
    what: 'the player buys the next level right after a restart',
    level: 5,
    news: 'winGuideToCash',
    async take(player) {
      await restart(player);
      await takeDoubleOffer(player, 'winGetCoinDouble');
      await player.tap(LEVEL_UP);
      await closeWindows(player, ['winGuideToCash.btn_close']);
    },
  },
  {
    what: "the level's coins were taken in another scene",
    level: 5,
    news: 'winGuideToCash',
    async take(player) {
      await player.open('GarageScene');
      await takeDoubleOffer(player, 'winGetCoinDouble');
      await player.advance(1500);
      expect(player.windows).toEqual([]);
      await player.open('LobbyScene');
    },
  },
];

test.each(DETOURS)('reaching level $level opens $news, even if $what', async ({ level, news, take }) => {
  const Coin = levelRow(level).gold_lv + levelRow(level + 1).gold_lv;
  const player = withoutBlessings(await play({ save: { level: level - 1, currency: { Coin } } }));
  await player.tap(LEVEL_UP, 0);
  await take(player);
  await player.waitFor(news);
});
