import { callsBack } from '../later.ts';

export default callsBack();
