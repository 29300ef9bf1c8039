import type { Picture } from '../picture.ts';

export const luck: Picture[] = [];
