import { nothing } from '../later.ts';

export default nothing();
