import { comingSoon } from '../../../windows/later.ts';

export const RedBagRainScene = comingSoon();
