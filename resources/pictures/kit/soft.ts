// Building blocks for soft shapes without outlines: gradients, inner light and shade, shadows, clipping. They return SVG.
import type { Tones } from './palette.ts';

let count = 0;
/** Returns an id that is unique in this process. The cache ignores the number in it (see `fingerprint`). */
export const newId = () => `i${count++}_`;

/** A colour of a gradient, alone or with its position (0 to 1) and opacity. */
export type Stop = string | readonly [colour: string, offset?: number, alpha?: number];
export interface Paint {
  def: string;
  fill: string;
}

function gradient(kind: 'linear' | 'radial', place: string, stops: readonly Stop[]): Paint {
  const id = newId();
  const list = stops.map((stop, i) => {
    const [colour, offset = i / (stops.length - 1), alpha = 1] = typeof stop === 'string' ? [stop] : stop;
    return `<stop offset="${offset}" stop-color="${colour}" stop-opacity="${alpha}"/>`;
  });
  const tag = `${kind}Gradient`;
  return { def: `<defs><${tag} id="${id}" ${place}>${list.join('')}</${tag}></defs>`, fill: `url(#${id})` };
}
/** Makes a gradient from the top to the bottom of a shape. */
export const linearGradient = (stops: readonly Stop[]) =>
  gradient('linear', 'x1="0" y1="0" x2="0" y2="1"', stops);
/**
 * Makes a gradient that runs only from `top` to `bottom`. Above and below, the colour stays the same, so that the corners can
 * be sliced off.
 */
export const gradientBetween = (stops: readonly Stop[], top: number, bottom: number) =>
  gradient('linear', `gradientUnits="userSpaceOnUse" x1="0" y1="${top}" x2="0" y2="${bottom}"`, stops);
/** Makes a round gradient. `cx`, `cy` and `r` are shares of the shape's box or, if `px` is set, px. */
export const radialGradient = (stops: readonly Stop[], { cx = 0.5, cy = 0.5, r = 0.5, px = false } = {}) =>
  gradient('radial', `${px ? 'gradientUnits="userSpaceOnUse" ' : ''}cx="${cx}" cy="${cy}" r="${r}"`, stops);

export const path = (d: string, more = '') => `<path d="${d}" ${more}/>`;
export const oval = (x: number, y: number, rx: number, ry = rx, more = '') =>
  `<ellipse cx="${x}" cy="${y}" rx="${rx}" ry="${ry}" ${more}/>`;
export const box = (x: number, y: number, w: number, h: number, round = 0, more = '') =>
  `<rect x="${x}" y="${y}" width="${w}" height="${h}" rx="${round}" ${more}/>`;
export const group = (body: string, transform: string) => `<g transform="${transform}">${body}</g>`;
export const faded = (alpha: number, body: string) => `<g opacity="${alpha}">${body}</g>`;

export interface Shading {
  /** Width of the light and the dark inner edge, in px. */
  depth?: number;
  light?: string;
  lightAlpha?: number;
  shade?: string;
  shadeAlpha?: number;
  /** Direction from which the light comes. Default: the upper right. */
  from?: readonly [number, number];
}
/** Draws a soft, rounded shape: a gradient with a light inner edge at the upper right, and a dark one at the lower left. */
export function soft(shape: string, colours: readonly Stop[] | Paint, body: Shading = {}) {
  const { depth = 8, light = '#ffffff', lightAlpha = 0.55 } = body;
  const { shade = '#3a1a6a', shadeAlpha = 0.38, from = [1, -1] } = body;
  const paint = 'def' in colours ? colours : linearGradient(colours);
  const id = newId();
  const inner = (name: string, colour: string, alpha: number, shift: number, spread: number) =>
    `<feOffset in="SourceAlpha" dx="${from[0] * shift}" dy="${from[1] * shift}"/>` +
    `<feGaussianBlur stdDeviation="${spread}" result="moved"/>` +
    '<feComposite in="SourceAlpha" in2="moved" operator="out" result="rim"/>' +
    `<feFlood flood-color="${colour}" flood-opacity="${alpha}"/>` +
    `<feComposite in2="rim" operator="in" result="${name}"/>`;
  const merge = ['SourceGraphic', 'shade', 'light'].map(name => `<feMergeNode in="${name}"/>`).join('');
  return (
    `${paint.def}<defs><filter id="${id}" x="-10%" y="-10%" width="120%" height="120%" color-interpolation-filters="sRGB">` +
    inner('shade', shade, shadeAlpha, depth * 0.7, depth * 0.6) +
    inner('light', light, lightAlpha, depth * -0.5, depth * 0.45) +
    `<feMerge>${merge}</feMerge></filter></defs><g filter="url(#${id})" fill="${paint.fill}">${shape}</g>`
  );
}
/** Draws a soft shape in the four tones of a palette colour: three for the gradient, and the last for the dark edge. */
export const toned = (shape: string, tones: Tones, body: Shading = {}) =>
  soft(shape, tones.slice(0, 3), { shade: tones[3], ...body });

export function blur(shape: string, spread: number) {
  const id = newId();
  return (
    `<defs><filter id="${id}" x="-60%" y="-60%" width="220%" height="220%">` +
    `<feGaussianBlur stdDeviation="${spread}"/></filter></defs><g filter="url(#${id})">${shape}</g>`
  );
}
interface Shadow {
  down?: number;
  spread?: number;
  colour?: string;
  alpha?: number;
}
export function shadow(content: string, fall: Shadow = {}) {
  const { down = 6, spread = 5, colour = '#1d1446', alpha = 0.35 } = fall;
  const id = newId();
  return (
    `<defs><filter id="${id}" x="-30%" y="-30%" width="160%" height="170%" color-interpolation-filters="sRGB">` +
    `<feDropShadow dx="0" dy="${down}" stdDeviation="${spread}" flood-color="${colour}" flood-opacity="${alpha}"/>` +
    `</filter></defs><g filter="url(#${id})">${content}</g>`
  );
}
/** Draws a round light that fades towards its edge. */
export function glow(x: number, y: number, r: number, stops: readonly Stop[], more = '') {
  const light = radialGradient(stops);
  return light.def + oval(x, y, r, r, `fill="${light.fill}" ${more}`);
}
/** Draws `content`, but only the part inside `shape`. */
export function clipped(shape: string, content: string) {
  const id = newId();
  return `<defs><clipPath id="${id}">${shape}</clipPath></defs><g clip-path="url(#${id})">${content}</g>`;
}
export const clippedToPath = (d: string, content: string) => clipped(path(d), content);
function recoloured(content: string, rows: string[]) {
  const id = newId();
  return (
    `<defs><filter id="${id}" color-interpolation-filters="sRGB">` +
    `<feColorMatrix values="${rows.join(' ')} 0 0 0 1 0"/>` +
    `</filter></defs><g filter="url(#${id})">${content}</g>`
  );
}
/** Removes most of the colour and makes the content paler, for things that the player doesn't have. */
export const greyed = (content: string) =>
  recoloured(
    content,
    [0.17, 0.18, 0.23].map(lift => `.2 .42 .08 0 ${lift}`),
  );
/** Removes the colour and keeps the brightness. */
export const colourless = (content: string) => recoloured(content, Array(3).fill('.299 .587 .114 0 0'));
