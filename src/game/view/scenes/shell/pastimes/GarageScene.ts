import { comingSoon } from '../../../windows/later.ts';

export const GarageScene = comingSoon();
