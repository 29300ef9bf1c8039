import type { Picture } from '../picture.ts';

export const payout: Picture[] = [];
