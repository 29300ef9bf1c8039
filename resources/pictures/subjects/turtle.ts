import type { Picture } from '../picture.ts';

export const turtle: Picture[] = [];
