// The web page of the sampler, a small test scene. `?half` draws at half size. With `?manual`, time passes only through
// `player.advance`.
import { loader, startEngine } from '../../src/engine/index.ts';
import { createWebPlatform } from '../../src/engine/platform/web/WebPlatform.ts';
import { offerPlayer } from '../player/onPage.ts';
import { startSampler } from './startSampler.ts';

const query = new URLSearchParams(location.search);
const host = await createWebPlatform({
  parent: document.getElementById('game')!,
  halfSize: query.has('half'),
});
host.manual = query.has('manual');
startEngine(host);
offerPlayer(host);
loader.folders = { 'res/': '/res/' };
await startSampler();
