import type { Picture } from '../picture.ts';

export const pastimes: Picture[] = [];
