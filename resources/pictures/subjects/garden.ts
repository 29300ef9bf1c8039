// Pictures for choosing and presenting companions.
import { lotus, pads } from '../../landscapes/plants.ts';
import { cloud } from '../../landscapes/props.ts';
import { spark, specks } from '../../landscapes/wonders.ts';
import { box, oval, shadow, soft } from '../kit/soft.ts';
import { atScale, type Picture, whole } from '../picture.ts';
import { LACQUER, placed } from '../pieces/masonry.ts';
import { opening, orb } from '../pieces/opening.ts';
import { palanquin, wishGourd } from '../pieces/palanquin.ts';
import { metal } from '../pieces/treasures.ts';
import { SPRING, view } from '../pieces/views.ts';
import { grove, jetty, mountainPass, teaGarden } from '../pieces/workViews.ts';

/**
 * The pads come first, so that the two flowers lie on top of them.
 */
const lotusBed = () => pads('70 120 76, 170 150 56, 50 166 60') + lotus(84, 118, 1.3) + lotus(176, 148, 0.7);

/**
 * The orb and the cloud have fixed places near the top. They don't follow the width or height,
 * which go to opening.
 */
const heaven = (width: number, height: number) =>
  opening(
    width,
    height,
    ['#7fb4f5', '#c4c4fa', '#ffd6e6', '#ffeccb'],
    specks(30, 0, 300, spark('#ffffff')) + orb(520, 90, 40, '#fff3d9') + cloud(60, 150, 0.8, 0.5),
  );

/** Draws the rod on which a hanging scroll is wound. */
const roller = (width: number, height: number) =>
  shadow(
    soft(box(14, 3, width - 28, height - 6, 8), LACQUER, { depth: 6, shade: '#7d0d2e' }) +
      [14, width - 14].map(x => metal(oval(x, height / 2, 14, height / 2), 'gold')).join('') +
      [30, width - 38].map(x => metal(box(x, 1, 8, height - 2, 3), 'gold', 2)).join(''),
    { down: 4, spread: 3 },
  );

/**
 * Adds the prefix, so 'tea' becomes view-tea, and gives these views a shared width of 624. Only
 * the height and the drawing differ.
 */
const opened = (name: string, height: number, draw: Picture['draw']) =>
  atScale(1, whole(`view-${name}`, 624, height, draw, 0));

/**
 * The palanquin and the gourd are placed at the middle of the lower edge, for example at 150 400.
 * For heaven, the scale of 0.5 must follow the spread to replace the 1 that opened sets. Its slice
 * keeps the top 320 out of the part that stretches in height, and the orb at y 90 and the cloud at
 * y 150 are centred in that band.
 */
export const garden: Picture[] = [
  whole('garden-lotus', 240, 190, lotusBed),
  whole('palanquin', 300, 400, (w, h) => placed(w / 2, h, palanquin()), 20),
  whole('wish-gourd', 190, 260, (w, h) => placed(w / 2, h, wishGourd()), 8),
  opened('spring', 420, (w, h) => view(SPRING, w, h)),
  opened('tea', 310, teaGarden),
  opened('patrol', 400, mountainPass),
  opened('felling', 400, grove),
  opened('fishing', 400, jetty),
  { ...opened('heaven', 900, heaven), scale: 0.5, slice: { left: 40, right: 40, top: 320, bottom: 40 } },
  whole('scroll-roller', 656, 32, roller),
];
