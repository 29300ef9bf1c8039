import { comingSoon } from '../windows/later.ts';

export const TurtleScene = comingSoon();
