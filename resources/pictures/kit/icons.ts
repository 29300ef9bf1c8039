// Draws icons from the openly licensed icon set, also in other colours.
import { readIcon } from './iconSet.ts';
import { newId } from './soft.ts';

const DEFAULT_ICON_SIZE = 32;

/** `hue` is the new hue in degrees. `sat` and `light` multiply saturation and lightness. */
export interface Tint {
  hue?: number;
  sat?: number;
  light?: number;
}
const channels = (colour: string) => {
  const digits = colour.length === 4 ? [...colour.slice(1)].map(d => d + d) : colour.slice(1).match(/../g);
  return (digits ?? []).map(d => Number.parseInt(d, 16) / 255);
};
function toHsl(colour: string) {
  const [r, g, b] = channels(colour);
  const high = Math.max(r, g, b);
  const low = Math.min(r, g, b);
  const span = high - low;
  const light = (high + low) / 2;
  if (!span) return [0, 0, light];
  const sixth = high === r ? (g - b) / span + 6 : high === g ? (b - r) / span + 2 : (r - g) / span + 4;
  return [(sixth % 6) * 60, span / (1 - Math.abs(2 * light - 1)), light];
}
function fromHsl(hue: number, sat: number, light: number) {
  const channel = (shift: number) => {
    const k = (shift + hue / 30) % 12;
    const value = light - sat * Math.min(light, 1 - light) * Math.max(-1, Math.min(k - 3, 9 - k, 1));
    return Math.round(255 * value)
      .toString(16)
      .padStart(2, '0');
  };
  return `#${channel(0)}${channel(8)}${channel(4)}`;
}
const tinted = (svg: string, { hue: to, sat = 1, light = 1 }: Tint) =>
  svg.replace(/#[0-9a-fA-F]{6}\b|#[0-9a-fA-F]{3}\b/g, colour => {
    const [hue, s, l] = toHsl(colour);
    return fromHsl(to ?? hue, Math.min(1, s * sat), Math.min(1, l * light));
  });

interface IconLook {
  tint?: Tint;
  turn?: number;
  flip?: boolean;
  opacity?: number;
}
/** Draws an icon of the set with its top left corner at x, y. */
export function icon(name: string, x: number, y: number, size: number, look: IconLook = {}) {
  const found = readIcon(name);
  const { tint, turn = 0, flip, opacity = 1 } = look;
  const box = found.width ?? DEFAULT_ICON_SIZE;
  // Give the icon's ids a unique prefix. Otherwise two icons in one picture could mix up their gradients.
  const body = found.body.replace(/(\bid="|url\(#|href="#)/g, `$1${newId()}`);
  const place = `translate(${x} ${y}) scale(${size / box}) rotate(${turn} ${box / 2} ${box / 2})`;
  const mirrored = flip ? ` translate(${box} 0) scale(-1 1)` : '';
  return `<g transform="${place}${mirrored}" opacity="${opacity}" fill="none">${tint ? tinted(body, tint) : body}</g>`;
}

/** The name of an icon, or a function that draws something at x, y in a given size. */
export type Drawing = string | ((x: number, y: number, size: number) => string);
export const drawAt = (what: Drawing, x: number, y: number, size: number) =>
  typeof what === 'string' ? icon(what, x, y, size) : what(x, y, size);
