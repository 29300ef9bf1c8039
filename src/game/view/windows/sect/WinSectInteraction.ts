import { comingSoon } from '../later.ts';

export default comingSoon();
