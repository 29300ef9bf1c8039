/*
 * Lists the wheel's four layers as separate pictures, each drawn around the middle of its own
 * canvas, except that the pointer's origin lies 24 below the top edge.
 */
import { atScale, type Picture, whole } from '../picture.ts';
import { type Field, wheelDisc, wheelHub, wheelPointer, wheelRim } from '../pieces/wheel.ts';

const FIELD_ORDER: Field[] = ['gold', 'red', 'jade', 'violet', 'rose', 'blue'];

export const wheel: Picture[] = [
  atScale(
    1,
    whole('wheel-rim', 624, 624, () => wheelRim(312, 312, 312), 60),
  ),
  atScale(
    1.2,
    whole('wheel-disc', 540, 540, () => wheelDisc(270, 270, 268, FIELD_ORDER), 5),
  ),
  whole('wheel-hub', 106, 106, () => wheelHub(53, 53, 53), 20),
  whole('wheel-pointer', 84, 116, () => wheelPointer(42, 24), 24),
];
