// Icons of the set, each as "icon-NAME". None shows a bank coin or a currency's sign: money is the red packet.
import { type Picture, standing } from '../picture.ts';

const ENTRANCES = `wrapped-gift crown scroll japanese-castle open-book trophy red-paper-lantern
  egg hatching-chick compass loudspeaker spiral-calendar handshake shopping-bags bullseye turtle water-buffalo
  heart-with-ribbon love-letter`;
const SECT = 'axe fishing-pole shield crossed-swords wood fish hut teapot';
const PRIZES = `1st-place-medal 2nd-place-medal 3rd-place-medal mobile-phone gem-stone peach crystal-ball lotus
  glowing-star party-popper firecracker admission-tickets puzzle-piece red-heart key sparkles`;
const TOOLS = `gear locked unlocked alarm-clock hourglass-not-done bell headphone speaker-high-volume muted-speaker
  clipboard memo books light-bulb speech-balloon identification-card inbox-tray
  link warning high-voltage fire chart-increasing backhand-index-pointing-up-light`;

export const icons: Picture[] = [ENTRANCES, SECT, PRIZES, TOOLS]
  .flatMap(names => names.split(/\s+/))
  .map(name => standing(`icon-${name}`, 96, name));
