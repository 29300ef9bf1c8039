// Where companions are picked and presented.
import { lotus, pads } from '../../landscapes/plants.ts';
import { atScale, type Picture, whole } from '../picture.ts';
import { placed } from '../pieces/masonry.ts';
import { palanquin, wishGourd } from '../pieces/palanquin.ts';
import { SPRING, view } from '../pieces/views.ts';

const lotusBed = () => pads('70 120 76, 170 150 56, 50 166 60') + lotus(84, 118, 1.3) + lotus(176, 148, 0.7);

export const garden: Picture[] = [
  whole('garden-lotus', 240, 190, lotusBed),
  whole('palanquin', 300, 400, (w, h) => placed(w / 2, h, palanquin()), 20),
  whole('wish-gourd', 190, 260, (w, h) => placed(w / 2, h, wishGourd()), 8),
  atScale(
    1,
    whole('view-spring', 624, 420, (w, h) => view(SPRING, w, h), 0),
  ),
];
