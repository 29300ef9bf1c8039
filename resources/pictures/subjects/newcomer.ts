import type { Picture } from '../picture.ts';

export const newcomer: Picture[] = [];
