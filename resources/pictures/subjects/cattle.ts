import type { Picture } from '../picture.ts';

export const cattle: Picture[] = [];
