import type { GameDataVO } from './GameDataVO.ts';

type DeepReadonly<Value> = Value extends object
  ? { readonly [Name in keyof Value]: DeepReadonly<Value[Name]> }
  : Value;

/** The save record for screens. They can read everything in it and change nothing, not even an entry of a list. */
export type SavedRecord = DeepReadonly<GameDataVO>;

/** The type of a manager whose fields and methods return the save record as read-only. */
export type WithSavedRecord<Manager> = {
  [Name in keyof Manager]: Manager[Name] extends GameDataVO
    ? SavedRecord
    : Manager[Name] extends (...args: infer Args) => GameDataVO
      ? (...args: Args) => SavedRecord
      : Manager[Name];
};
