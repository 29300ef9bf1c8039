import { join } from 'node:path';
import { ROOT } from '../resources/build/cache.ts';
import { addressOf, startServer } from './server.ts';

const address = addressOf(await startServer({ watch: true, ahead: true, players: join(ROOT, '.players') }));

console.log(`
  Play       ${address}
  Services   ${address}services/control
  Gallery    ${address}resources/gallery/
  Sampler    ${address}tests/sampler/
`);
