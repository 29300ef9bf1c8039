// Icons from the icon set, each available as "icon-NAME". Don't add coins or currency signs: this game shows money as a red
// packet.
import { type Picture, squareWithShadow } from '../picture.ts';

const ENTRANCES = `wrapped-gift crown scroll japanese-castle open-book trophy red-paper-lantern egg
  hatching-chick compass loudspeaker spiral-calendar handshake shopping-bags bullseye
  heart-with-ribbon love-letter`;
const SECT = 'crossed-swords teapot';
const PRIZES = '1st-place-medal mobile-phone glowing-star red-heart sparkles';
const TOOLS = `gear locked alarm-clock hourglass-not-done bell headphone speaker-high-volume light-bulb
  identification-card chart-increasing`;

export const icons: Picture[] = [ENTRANCES, SECT, PRIZES, TOOLS]
  .flatMap(names => names.split(/\s+/))
  .map(name => squareWithShadow(`icon-${name}`, 96, name));
