import { comingSoon } from '../../../windows/later.ts';

export const SectInteractionScene = comingSoon();
