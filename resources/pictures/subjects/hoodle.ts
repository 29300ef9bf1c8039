import type { Picture } from '../picture.ts';

export const hoodle: Picture[] = [];
