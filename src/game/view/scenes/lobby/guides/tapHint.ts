import type { UIObject } from '../../../../../ui/index.ts';
import { LoadDef } from '../../../../def/LoadDef.ts';
import { Effect } from '../../../component/Effect.ts';

/** The rings of a tap, without a finger. */
export function tapHint(container: UIObject): Effect {
  return new Effect(container, LoadDef.Sk_dianjijiaqiang, { rate: 1.2 });
}
