// Where companions are picked and presented.
import { atScale, type Picture, whole } from '../picture.ts';
import { placed } from '../pieces/masonry.ts';
import { palanquin, wishGourd } from '../pieces/palanquin.ts';
import { SPRING, view } from '../pieces/views.ts';

export const garden: Picture[] = [
  whole('palanquin', 300, 400, (w, h) => placed(w / 2, h, palanquin()), 20),
  whole('wish-gourd', 190, 260, (w, h) => placed(w / 2, h, wishGourd()), 8),
  atScale(
    1,
    whole('view-spring', 624, 420, (w, h) => view(SPRING, w, h), 0),
  ),
];
