/*
 * Composes pictures as SVG text and renders them to PNG. `drawPicture` passes the name to
 * `svgOfPicture`, which chooses a style and one of three layouts: app icon, banner or share card.
 * Each layout joins its parts from back to front, because SVG paints later elements over earlier
 * ones. An unknown name yields undefined, which the middleware answers with 404.
 */
import { icon, type Tint } from '../../resources/pictures/kit/icons.ts';
import { text, title } from '../../resources/pictures/kit/letters.ts';
import { type Colour, PALETTE } from '../../resources/pictures/kit/palette.ts';
import { render, svgPage } from '../../resources/pictures/kit/render.ts';
import { box, linearGradient, oval, shadow } from '../../resources/pictures/kit/soft.ts';
import { promotedApps } from './catalogue.ts';

interface PictureStyle {
  colour: Colour;
  hero: string;
  tint?: Tint;
  props: [string, string];
}

/**
 * The keys come from `promotedApps`, so a new app without a style here is a type error.
 */
const APP_STYLES: Record<(typeof promotedApps)[number]['name'], PictureStyle> = {
  koi: { colour: 'blue', hero: 'fish', tint: { hue: 18 }, props: ['lotus', 'bubbles'] },
  teahouse: { colour: 'gold', hero: 'teapot', props: ['teacup-without-handle', 'cloud'] },
  panda: { colour: 'jade', hero: 'panda', props: ['tanabata-tree', 'sparkles'] },
};
const SHARE_STYLE: PictureStyle = { colour: 'violet', hero: 'swan', props: ['lotus', 'cloud'] };

function background(width: number, height: number, colour: Colour, round: number): string {
  const { def, fill } = linearGradient(PALETTE[colour].slice(0, 3));
  // The box refers to the gradient through `fill`, so the definition has to be part of the same
  // picture.
  return def + box(0, 0, width, height, round, `fill="${fill}"`);
}

function hero(look: PictureStyle, x: number, y: number, size: number): string {
  const halo = oval(x, y, size * 0.62, size * 0.62, 'fill="#fff" opacity="0.35"');
  // `x` and `y` are the centre, but `icon` takes the corner. In an app icon, 80 - 108 / 2 puts it
  // at 26.
  return halo + shadow(icon(look.hero, x - size / 2, y - size / 2, size, { tint: look.tint }));
}

function appIcon(look: PictureStyle): string {
  return svgPage(160, 160, background(160, 160, look.colour, 36) + hero(look, 80, 80, 108));
}

function banner(look: PictureStyle, name: string, slogan: string): string {
  const edge = PALETTE[look.colour][3];
  const words = title(name, 405, 140, 62, { edge }) + text(slogan, 405, 200, 26, { edge });
  const props = icon(look.props[0], 500, 212, 84) + icon(look.props[1], 250, 14, 64, { opacity: 0.8 });
  return svgPage(600, 300, background(600, 300, look.colour, 0) + props + hero(look, 125, 150, 170) + words);
}

function shareCard(look: PictureStyle): string {
  const props = icon(look.props[0], 30, 190, 96) + icon(look.props[1], 372, 36, 100, { opacity: 0.8 });
  const words = title('一起来修仙', 250, 358, 66, { edge: PALETTE[look.colour][3] });
  return svgPage(500, 400, background(500, 400, look.colour, 0) + props + hero(look, 250, 155, 210) + words);
}

function svgOfPicture(name: string): string | undefined {
  if (name === 'share') return shareCard(SHARE_STYLE);
  if (name === 'icon') return appIcon(SHARE_STYLE);
  for (const app of promotedApps) {
    if (name === app.name) return appIcon(APP_STYLES[app.name]);
    // The catalogue lists "koi_banner.png", and the middleware removes the extension, so
    // "koi_banner" arrives here.
    if (name === `${app.name}_banner`) return banner(APP_STYLES[app.name], app.title, app.description);
  }
  return undefined;
}

/**
 * Draws an icon or banner of a promoted app, our own icon, or the share picture, as PNG. Returns undefined for an unknown name.
 */
export async function drawPicture(name: string): Promise<Buffer | undefined> {
  const svg = svgOfPicture(name);
  return svg ? render(svg) : undefined;
}
