/*
 * Creates the engine adapter on first access and returns the same object afterwards.
 */
import { qj_adapter_engine } from './qj_adapter_engine.ts';

export class qj_adapter {
  private static _inst?: qj_adapter_engine;

  static get inst(): qj_adapter_engine {
    qj_adapter._inst ??= new qj_adapter_engine();
    return qj_adapter._inst;
  }
}
