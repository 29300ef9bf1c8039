import type { Picture } from '../picture.ts';

export const cashOut: Picture[] = [];
