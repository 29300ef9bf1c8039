import type { Picture } from '../picture.ts';

export const quiz: Picture[] = [];
