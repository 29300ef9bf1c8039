// npm start [-- --host]
// With --host, other devices in the network can open the page, too.
import { join } from 'node:path';
import { parseArgs } from 'node:util';
import { ROOT } from '../resources/build/cache.ts';
import { addressOf, startServer } from './server.ts';

const { values } = parseArgs({ options: { host: { type: 'boolean' } } });
const playersFolder = join(ROOT, '.players');
const server = await startServer({
  watch: true,
  makesAllResources: true,
  playersFolder,
  servesNetwork: values.host,
});
const address = addressOf(server);
const forPhones = server.resolvedUrls!.network.map(url => `\n  On a phone ${url}`).join('');

console.log(`
  Play       ${address}${forPhones}
  Services   ${address}services/control
  Gallery    ${address}resources/gallery/
  Sampler    ${address}tests/sampler/
`);
