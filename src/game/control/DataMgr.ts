import { traceError } from '../../com/index.ts';
import { storage } from '../../engine/index.ts';

export enum EDataType {
  Number,
  String,
  Any,
}

/** Stores numbers, texts and JSON on the device, and reads them. */
export class DataMgr {
  private static _inst: DataMgr | undefined;

  static get Inst(): DataMgr {
    DataMgr._inst ??= new DataMgr();
    return DataMgr._inst;
  }

  getDataByKey(key: string, kind: EDataType.Number): number;
  getDataByKey(key: string, kind: EDataType.String): string | null;
  /** Throws an error if the stored text isn't JSON. */
  getDataByKey(key: string, kind: EDataType.Any): unknown;
  getDataByKey(key: string, kind: EDataType): unknown {
    const text = storage.get(key);
    if (kind === EDataType.Number) return Number(text);
    if (!text) return null;
    return kind === EDataType.Any ? JSON.parse(text) : text;
  }

  /** Returns false if nothing was stored: either the JSON value is empty, or the device has refused to store it. */
  setDataByKey(key: string, value: unknown, kind: EDataType): boolean {
    if (kind !== EDataType.Any) return storage.set(key, String(value));
    if (!isEmpty(value)) return storage.set(key, JSON.stringify(value));
    traceError('DataMgr::SetDataByKey->为啥存了一个空Json??');
    return false;
  }
}

const isEmpty = (value: unknown) => !value || (Array.isArray(value) && value.length === 0);
