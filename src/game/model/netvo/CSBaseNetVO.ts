import { qj_common_def_platformtype } from '../../../com/index.ts';
import { GameDef } from '../../def/GameDef.ts';

export const CHANNEL = 'WX';

export const visitorFlag = () => (GameDef.LOGINTYPE === qj_common_def_platformtype.PF_TOVIK ? 1 : 0);

/** A request. Every own field but these two is a parameter, in the order in which the fields were first set. */
export abstract class CSBaseNetVO {
  showlog = true;
  /** The action, which ends the path. */
  abstract readonly msgType: string;

  /** A parameter without a value is left out. */
  protected withParameters(parameters: Record<string, string | number | undefined>): this {
    const given = Object.entries(parameters).filter(([, value]) => value !== undefined);
    return Object.assign(this, Object.fromEntries(given));
  }
}
