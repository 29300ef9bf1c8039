/*
 * Turns the control page's commands into calls of `Control` and answers with the complete new
 * state. `runCommand` parses the text, checks it against `commandSchema`, lets `callControl` carry
 * it out and then collects the state. A text that fails the check changes nothing. The page uses
 * the types `Command` and `State`, which are derived from the schema and from `stateOf`, so
 * changes to either also affect the page.
 */
import * as v from 'valibot';
import { Answer } from '../http.ts';
import { routes } from '../routes.ts';
import type { Control } from './Control.ts';

/**
 * `Control` keeps up to 2000 requests, but the page fetches the state every second, so the reply
 * contains just the newest ones.
 */
const MAX_REQUESTS_SHOWN = 200;

const nonEmptyText = v.pipe(v.string(), v.nonEmpty());
/**
 * Both limits are themselves allowed.
 */
const integerBetween = (least: number, most = Number.MAX_SAFE_INTEGER) =>
  v.pipe(v.number(), v.integer(), v.minValue(least), v.maxValue(most));

/**
 * The objects are strict, so an order has exactly one kind: `{ error: 1, delay: 5 }` matches none
 * of the options.
 */
const orderSchema = v.union([
  v.picklist(['nothing', 'lost', 'empty', 'nonsense']),
  v.strictObject({ error: v.number() }),
  v.strictObject({ status: integerBetween(200, 599) }),
  v.strictObject({ gateway: integerBetween(200, 599) }),
  v.strictObject({ delay: integerBetween(0) }),
  v.strictObject({ reply: v.unknown() }),
]);

/**
 * Fields that are left out keep their values, because `setRegion` merges the changes. A misspelled
 * name is rejected and doesn't end up in the region.
 */
const regionSchema = v.partial(
  v.strictObject({
    country: v.string(),
    province: v.string(),
    city: v.string(),
    ip: v.string(),
    check: v.number(),
  }),
);

const mannerSchema = v.partial(
  v.strictObject({
    numbersAsTexts: v.boolean(),
    emptyIfUnread: v.boolean(),
    countsLateMs: integerBetween(0),
    slowMs: integerBetween(0),
  }),
);

/** A command contains the name of a method of `Control` in `do`, and the method's arguments in the other fields. */
const commandSchema = v.variant('do', [
  v.object({ do: v.literal('setClock'), time: integerBetween(1) }),
  v.object({ do: v.literal('resetClock') }),
  v.object({ do: v.literal('setPlayer'), openid: nonEmptyText, fields: v.record(v.string(), v.unknown()) }),
  v.object({ do: v.literal('removePlayer'), openid: nonEmptyText }),
  v.object({
    do: v.literal('setSwitches'),
    changes: v.nullable(v.record(nonEmptyText, v.nullable(v.string()))),
  }),
  v.object({ do: v.literal('setRegion'), changes: regionSchema }),
  v.object({ do: v.literal('setManner'), changes: mannerSchema }),
  v.object({
    do: v.literal('answer'),
    action: nonEmptyText,
    order: orderSchema,
    times: v.optional(integerBetween(1)),
  }),
  v.object({ do: v.literal('lift'), action: v.optional(nonEmptyText) }),
  v.object({ do: v.literal('clearRequests') }),
]);

export type Command = v.InferOutput<typeof commandSchema>;

/**
 * The last branch handles the commands without arguments, `resetClock` and `clearRequests`. A new
 * command with arguments needs its own branch before it.
 */
function callControl(control: Control, given: Command): void {
  if (given.do === 'setClock') control.setClock(given.time);
  else if (given.do === 'setPlayer') control.setPlayer(given.openid, given.fields);
  else if (given.do === 'removePlayer') control.removePlayer(given.openid);
  else if (given.do === 'setSwitches') control.setSwitches(given.changes);
  else if (given.do === 'setRegion') control.setRegion(given.changes);
  else if (given.do === 'setManner') control.setManner(given.changes);
  else if (given.do === 'answer') control.answer(given.action, given.order, given.times);
  else if (given.do === 'lift') control.lift(given.action);
  else control[given.do]();
}

function actionNames(): string[] {
  const paths = Object.values(routes).flatMap(actions => Object.keys(actions));
  const ends = paths.map(path => path.replace(/^.*(?:\/data|\*)\//, '')).filter(end => !end.includes('*'));
  return [...new Set(['*', ...Object.keys(routes), ...ends])];
}

/** Returns everything that the control page shows. */
export function stateOf(control: Control) {
  // The operations add `switches` and `region` to the state. The text messages become a list of
  // pairs, because JSON would turn a `Map` into an empty object.
  return {
    now: control.now(),
    ...control.operations,
    manner: control.manner,
    orders: control.orders(),
    actions: actionNames(),
    textMessages: [...control.textMessages],
    players: Object.fromEntries(control.players().map(openid => [openid, control.player(openid)])),
    requests: control.requests().slice(-MAX_REQUESTS_SHOWN),
  };
}

export type State = ReturnType<typeof stateOf>;

export function runCommand(control: Control, text: string): Answer {
  // Invalid JSON also ends up in `issues` and doesn't throw. The page shows the summary as its
  // error message.
  const parsed = v.safeParse(v.pipe(v.string(), v.parseJson(), commandSchema), text);
  if (!parsed.success) return new Answer(400, v.summarize(parsed.issues));
  callControl(control, parsed.output);
  return Answer.json(stateOf(control));
}
