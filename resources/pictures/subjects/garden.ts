import type { Picture } from '../picture.ts';

export const garden: Picture[] = [];
