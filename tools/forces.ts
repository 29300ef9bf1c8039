// npm run forces: measures with which forces the pinball falls into each slot. Run it after a change to the board, the table
// `Hoodle` or the physics.
import { writeFileSync } from 'node:fs';
import { join } from 'node:path';
import { measureForces } from '../resources/pinball/measureForces.ts';
import { Hoodle } from '../resources/tables/sources/hoodle.ts';

const FORCES_FILE = join(import.meta.dirname, '../resources/pinball/forces.ts');

const lines = measureForces(Hoodle.rows[0]).flatMap(pairs => {
  const forcesOf = (pull: number) => pairs.filter(([index]) => index === pull).map(([, force]) => force);
  const pulls = [...new Set(pairs.map(([pull]) => pull))];
  return ['  {', ...pulls.map(pull => `    ${pull}: [${forcesOf(pull).join(', ')}],`), '  },'];
});

writeFileSync(
  FORCES_FILE,
  `// Written by \`npm run forces\`: for each slot and pull of the spring, the forces that carry the ball there.
export const FORCES: Record<number, number[]>[] = [
${lines.join('\n')}
];
`,
);
console.log(`Wrote ${FORCES_FILE}`);
