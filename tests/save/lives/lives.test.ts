// Run this after a change to how the game chooses between save records. To simulate more players: LIVES=3000 npx vitest run
// tests/save/lives
import { test } from 'vitest';
import { Life } from './Life.ts';

const FIRST_SEED = Number(process.env.SEED ?? 1);
const LIVES = Number(process.env.LIVES ?? 150);

test(
  'a player with several phones loses no progress through faulty phones or networks, unless two phones progressed without each other’s data',
  async () => {
    const faultyLives: Life[] = [];
    for (let seed = FIRST_SEED; seed < FIRST_SEED + LIVES; seed++) {
      const life = new Life(seed);
      await life.play();
      if (life.faults.length) faultyLives.push(life);
      else if (LIVES === 1) console.log(life.log.join('\n'));
    }
    if (!faultyLives.length) return;
    const [shortest] = faultyLives.toSorted((a, b) => a.log.length - b.log.length);
    throw new Error(
      [
        `${faultyLives.length} of ${LIVES} lives went wrong:`,
        ...faultyLives.map(({ seed, faults }) => `SEED=${seed}: ${[...new Set(faults)].join('; ')}`),
        '',
        `SEED=${shortest.seed} LIVES=1 npx vitest run tests/save/lives plays the shortest again:`,
        ...shortest.log,
      ].join('\n'),
    );
  },
  60_000 + LIVES * 500,
);
