// Prints how long each level lasts for a regular player, with and without videos.
import { archiveOf } from '../resources/tables/archive.ts';
import { type Arrival, simulateClimb } from '../resources/tables/pace.ts';
import { TABLES } from '../resources/tables/tables.ts';
import './hideStackTraces.ts';

const formatNumber = (value: number) => value.toLocaleString('en');
const formatLine = (cells: (string | number)[]) => cells.map(cell => `${cell}`.padStart(13)).join('');

function formatStay(arrivals: Arrival[], level: number): string[] {
  const [arrival, next] = [arrivals.at(level - 1), arrivals.at(level)];
  return [next && arrival ? (next.hours - arrival.hours).toFixed(2) : '-', `${arrival?.day ?? '-'}`];
}

// Throws an error if the tables contain a mistake.
archiveOf(TABLES);
const { rows } = TABLES.Car;
const [withVideos, without] = [simulateClimb(TABLES, true), simulateClimb(TABLES, false)];

console.log(
  'Played: 80 minutes on the first day, then 3 x 20 minutes a day; at most one video in 90 seconds.',
);
console.log('Counted: bowl, free coins, shakes, airdrops, sign-in, level rewards and videos for coins.\n');
console.log(`${''.padEnd(52)}${'with videos'.padStart(26)}${'without videos'.padStart(26)}`);
console.log(
  formatLine([
    'level',
    'next costs',
    'bowl an hour',
    'a video',
    'hours to go',
    'from day',
    'hours to go',
    'from day',
  ]),
);
for (const { level, gold_output, gold_speed, gold_video, name } of rows.slice(0, -1)) {
  const coins = [rows[level].gold_lv, (gold_output * 3600) / gold_speed, gold_video].map(formatNumber);
  console.log(
    formatLine([level, ...coins, ...formatStay(withVideos, level), ...formatStay(without, level)]),
    ' ',
    name,
  );
}
