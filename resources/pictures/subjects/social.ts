import type { Picture } from '../picture.ts';

export const social: Picture[] = [];
