import { comingSoon } from '../windows/later.ts';

export const HoodleScene = comingSoon();
