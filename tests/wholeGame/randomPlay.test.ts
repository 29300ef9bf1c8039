// A long run: SEED=7 MINUTES=120 npx vitest run tests/wholeGame/randomPlay
import { expect, test } from 'vitest';
import { PREPARED_SAVES } from '../../hosts/saves.ts';
import type { PlayOptions } from '../player/play.ts';
import { RandomPlayer } from './RandomPlayer.ts';

const MINUTES = Number(process.env.MINUTES ?? 10);

test.each<[string, PlayOptions]>([
  ['a new visitor', { visitor: true, trueStart: true }],
  ['a settled player', { save: PREPARED_SAVES.settled, stageHeight: 1560, trueStart: true }],
  ['a rich player in the messenger', { save: PREPARED_SAVES.rich, host: 'messenger' }],
  ['a player at the top', { save: PREPARED_SAVES.top, host: 'ios' }],
])(
  '%s who taps at random meets no exception, no nonsense and no locked screen',
  async (_, options) => {
    const player = await RandomPlayer.start(options);
    await player.playFor(MINUTES * 60_000);
    if (process.env.MINUTES) console.log([...player.seen].sort().join(' '));
    expect(player.seen.size).toBeGreaterThan(10);
  },
  MINUTES * 30_000,
);
