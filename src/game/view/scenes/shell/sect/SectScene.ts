import { comingSoon } from '../../../windows/later.ts';

export const SectScene = comingSoon();
