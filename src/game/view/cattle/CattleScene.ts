import { comingSoon } from '../windows/later.ts';

export const CattleScene = comingSoon();
