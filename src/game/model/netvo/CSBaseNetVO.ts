import { qj_common_def_platformtype } from '../../../com/index.ts';
import { GameDef } from '../../def/GameDef.ts';

export const CHANNEL = 'WX';

export const visitorFlag = () => (GameDef.LOGINTYPE === qj_common_def_platformtype.PF_TOVIK ? 1 : 0);

/**
 * A request to the backend. All fields but `showlog` and `msgType` are parameters, which are sent in the order in which they
 * were set.
 */
export abstract class CSBaseNetVO {
  showlog = true;
  /** The name of the action, which is the end of the request's path. */
  abstract readonly msgType: string;

  protected withParameters(parameters: Record<string, string | number | undefined>): this {
    const given = Object.entries(parameters).filter(([, value]) => value !== undefined);
    return Object.assign(this, Object.fromEntries(given));
  }
}
