import { comingSoon } from '../windows/later.ts';

export default comingSoon();
