import type { Picture } from '../picture.ts';

export const arcade: Picture[] = [];
