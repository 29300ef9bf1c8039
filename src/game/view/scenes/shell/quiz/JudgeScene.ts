import { comingSoon } from '../../../windows/later.ts';

export const JudgeScene = comingSoon();
