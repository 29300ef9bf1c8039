// What the lobby offers only once waits for the player, whenever the app ends.
import { expect, test } from 'vitest';
import type { SaveFields } from '../../hosts/saves.ts';
import { VIDEO_OVER_MS } from '../player/atLobby.ts';
import { type HeadlessPlayer, play } from '../player/play.ts';
import { levelRow, withoutBlessings } from '../player/steps.ts';
import { closeWindows, LEVEL_UP } from './steps.ts';

interface Once {
  offer: string;
  save: SaveFields;
  /** Brings it about. */
  button: string;
  /** Uses it up. */
  answer: string;
  /** How far the player comes: by time, or by the buttons that he taps. */
  moments: (number | string[])[];
}

const ONCE: Once[] = [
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

const CASES = ONCE.flatMap(({ moments, ...once }) => moments.map(moment => ({ ...once, moment })));

async function restart(player: HeadlessPlayer): Promise<void> {
  await player.restart();
  withoutBlessings(player);
  await player.advance(1500);
}

test.each(CASES)(
  '$offer comes after the restart of an app that ended at $moment, and no more once it was answered',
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
