/*
 * Builds a carp from two pictures, a still body and a tail that sways. The tail is listed first,
 * so the body covers its root, and only the patches take the given colour.
 */
import { taperedBand } from '../../pictures/kit/bands.ts';
import { clipped, oval, path, soft } from '../../pictures/kit/soft.ts';
import { sway } from '../rig/motion.ts';
import { art, type Part } from '../rig/rig.ts';

/**
 * Serves both as the filled body and as the mask that keeps the patches inside it.
 */
const BODY = 'M-44 2 C-38 -16 -10 -22 14 -12 C24 -8 30 -4 36 -3 V4 C24 6 10 19 -14 18 C-30 17 -42 12 -44 2Z';
const FIN = ['#fff3e0', '#ffb48a'];
const fin = (way: string, widths: number[]) =>
  soft(path(taperedBand(way, widths)), FIN, { depth: 2, shadeAlpha: 0.2 });

/**
 * Both lobes start at 0 0, the point that the tail swings about.
 */
const TAIL = art(
  [-6, -26, 50, 54],
  () => fin('0 0, 18 -8, 38 -20', [7, 16, 1]) + fin('0 0, 18 10, 40 22', [7, 16, 1]),
  1.5,
);

/**
 * The back fin goes under the body and the belly fin over it.
 */
function body(colour: string) {
  const patches = [oval(-26, -12, 13, 9), oval(2, -8, 12, 14), oval(26, -2, 6)].join('');
  return (
    fin('-12 -14, 2 -24, 20 -20', [12, 10, 1]) +
    soft(path(BODY), ['#ffffff', '#ffe6dc'], { depth: 5 }) +
    clipped(path(BODY), soft(patches, [colour, colour], { depth: 3, shadeAlpha: 0.15 })) +
    fin('-18 10, -10 20, 2 26', [6, 11, 1]) +
    oval(-32, 0, 3.2, 3.2, 'fill="#3a1f30"') +
    oval(-31, -1, 1.1, 1.1, 'fill="#fff"')
  );
}

/** A carp 120 px long that swims to the left. `shift` delays its tail, so that several carps don't move in step. */
export const koi = (colour: string, shift: number): Part[] => [
  { art: TAIL, x: 32, motion: sway(12, 2, shift) },
  { art: art([-48, -32, 90, 62], () => body(colour), 1.5) },
];
