import { comingSoon } from '../../../windows/later.ts';

export const GetWifeScene = comingSoon();
