import { comingSoon } from '../later.ts';

export default { ...comingSoon(), DATA_PER_PAGE: 6 };
