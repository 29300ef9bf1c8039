import type { GameDataVO } from '../../../model/datavo/GameDataVO.ts';
import type { SavedRecord } from '../../../model/datavo/SavedRecord.ts';
import { EventMgr } from '../../event/EventMgr.ts';
import { record, store } from '../save/access.ts';
import { FIELD_ACCESSOR_RULES, type FieldRule } from './fieldRules.ts';

type Rules = typeof FIELD_ACCESSOR_RULES;
type Field = keyof Rules;
type NameOf<F extends Field> = Rules[F] extends { name: infer Name extends string } ? Name : Capitalize<F>;

type Getters = {
  [F in Field as Rules[F] extends { only: 'set' } ? never : `get${NameOf<F>}`]: () => SavedRecord[F];
};
type Setters = {
  [F in Field as Rules[F] extends { only: 'get' } ? never : `set${NameOf<F>}`]: (
    value: GameDataVO[F],
  ) => void;
};

export function fieldAccessors(): Getters & Setters {
  const accessors: Record<string, unknown> = {};
  for (const [field, rule] of Object.entries(FIELD_ACCESSOR_RULES) as [Field, FieldRule][]) {
    const name = rule.name ?? field[0].toUpperCase() + field.slice(1);
    if (rule.only !== 'set') accessors[`get${name}`] = () => record()[field];
    if (rule.only !== 'get')
      accessors[`set${name}`] = (value: GameDataVO[Field]) => setField(field, value, rule);
  }
  return accessors as Getters & Setters;
}

function setField<F extends Field>(
  field: F,
  value: GameDataVO[F],
  { fromLevel = 0, totals = [], sends = [] }: FieldRule,
): void {
  const data = record();
  if (data.level < fromLevel) return;
  data[field] = value;
  if (Number(value) > 0) for (const total of totals) data[total]++;
  store();
  for (const [event, ...id] of sends) EventMgr.Inst.SendEvent(event, ...id);
}
