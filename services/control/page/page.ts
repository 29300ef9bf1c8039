/*
 * Runs the control page: it shows the services' state and sends the user's changes as commands.
 * Each command is posted to the same URL that delivers the state, and the reply replaces `state`
 * as a whole, after which `showState` draws everything from it. A timer repeats the fetch every
 * second, so lists are redrawn only when needed. The drawing functions read `state`, so they need
 * a successful `refresh` first.
 */
import type { Order } from '../Control.ts';
import type { Command, State } from '../commands.ts';

const STATE_URL = '/services/control/state';
const HOUR = 3_600_000;
/**
 * Must agree with the picklist in the command schema. The page sends any other kind as an object
 * with a value.
 */
const ORDERS_WITHOUT_VALUE = ['nothing', 'lost', 'empty', 'nonsense'];

let state: State;
/** The content that each list shows, by the list's id. A list is redrawn only if its content has changed. */
const lastShownContent = new Map<string, string>();

/**
 * The cast hides a missing element, so the page must contain every id that is used here.
 */
const byId = <T extends HTMLElement = HTMLInputElement>(id: string) => document.getElementById(id) as T;

function create<K extends keyof HTMLElementTagNameMap>(
  tag: K,
  properties: Partial<HTMLElementTagNameMap[K]>,
  ...children: (Node | string)[]
): HTMLElementTagNameMap[K] {
  const element = Object.assign(document.createElement(tag), properties);
  // Strings become text nodes, so markup in a URL or a parameter appears as plain text.
  element.append(...children);
  return element;
}

const cell = (className: string, text: string) => create('span', { className, title: text }, text);

const quietButton = (label: string, command: Command) =>
  create('button', { className: 'quiet', onclick: () => send(command) }, label);

function editableRow(name: string, value: string, change: (text: string) => Command, ...more: Node[]) {
  const input = create('input', {
    value,
    ariaLabel: name,
    // Runs when an edit is completed, not at each key. `change` can throw on invalid JSON before
    // `send` begins, hence the outer `showingErrors`.
    onchange: () => showingErrors(() => send(change(input.value))),
  });
  return create('li', {}, cell('name', name), input, ...more);
}

function updateList<T>(id: string, items: T[], draw: (item: T) => Node): void {
  const list = byId(id);
  const content = JSON.stringify(items);
  // Redrawing would discard what the user is typing. The skipped content isn't remembered, so the
  // list catches up at the first refresh after the input loses focus.
  const isBeingEdited = list.contains(document.activeElement) && document.activeElement?.tagName === 'INPUT';
  if (lastShownContent.get(id) === content || isBeingEdited) return;
  lastShownContent.set(id, content);
  list.replaceChildren(...items.map(draw));
}

function showProblem(problem: string): void {
  Object.assign(byId('problem'), { textContent: problem, hidden: !problem });
}

async function showingErrors(work: () => Promise<void>): Promise<void> {
  try {
    // Without `await`, a rejected promise would escape this `try`.
    await work();
  } catch (error) {
    showProblem(error instanceof Error ? error.message : String(error));
  }
}

async function refresh(request?: RequestInit): Promise<void> {
  const response = await fetch(STATE_URL, request);
  // Throws before `state` is replaced, so the page keeps showing the last good state.
  if (!response.ok) throw new Error(await response.text());
  state = await response.json();
  showState();
}

function send(command: Command): Promise<void> {
  // Only a new command clears the message. The refresh every second leaves it, so the user has
  // time to read it.
  showProblem('');
  const headers = { 'Content-Type': 'application/json' };
  return showingErrors(() => refresh({ method: 'POST', headers, body: JSON.stringify(command) }));
}

/** Returns every field of a record with its path. A list counts as one field. */
function flattenFields(value: unknown, path: string[] = []): { path: string[]; value: unknown }[] {
  // Plain values, lists, null and empty objects have no inner fields and are returned themselves.
  // `{ a: { b: 1, c: [2] } }` gives `a.b` with 1 and `a.c` with `[2]`.
  const fields = typeof value === 'object' && value && !Array.isArray(value) ? Object.entries(value) : [];
  if (!fields.length) return [{ path, value }];
  return fields.flatMap(([name, inner]) => flattenFields(inner, [...path, name]));
}

function showPlayer(): void {
  const choice = byId<HTMLSelectElement>('player');
  // Must be read before the list is redrawn, because new options replace the selected one.
  const chosen = choice.value;
  const lastLogin = (openid: string) => state.players[openid].account.lastLoginTime;
  const openids = Object.keys(state.players).sort((a, b) => lastLogin(b) - lastLogin(a));
  updateList('player', openids, openid => create('option', { selected: openid === chosen }, openid));

  // Read again, because the redrawn list can have another selection, for example after the chosen
  // player was removed.
  const openid = choice.value;
  const wanted = byId('field-filter').value.toLowerCase();
  // Each item includes the `openid`, so choosing another player redraws the list even if all
  // values are equal. Otherwise the inputs would still change the former player.
  const fields = (openid ? flattenFields(state.players[openid]) : [])
    .map(field => ({ ...field, openid, name: field.path.join('.') }))
    .filter(({ name }) => name.toLowerCase().includes(wanted));
  updateList('fields', fields, ({ name, path, value }) => {
    const isText = typeof value === 'string';
    const change = (text: string): Command => {
      // Wraps the value from the inside out: the path `account`, `lastLoginTime` with the text 5
      // gives `{ account: { lastLoginTime: 5 } }`. Merging this leaves the record's other fields
      // alone. Anything but a text must be typed as JSON.
      const fields = path.reduceRight((inner, step) => ({ [step]: inner }), isText ? text : JSON.parse(text));
      return { do: 'setPlayer', openid, fields };
    };
    // 1e12 ms is a moment in 2001, so zeros and durations get no time hint.
    const isTime = typeof value === 'number' && /time/i.test(name) && value > 1e12;
    const hint = isTime ? [create('time', {}, localTime(value))] : [];
    return editableRow(name, isText ? value : JSON.stringify(value), change, ...hint);
  });
}

function showRequests(): void {
  const wanted = byId('request-filter').value.toLowerCase();
  const withReports = byId('with-reports').checked;
  // `filter` makes a new list, so `reverse` puts the newest request on top without changing
  // `state`.
  const requests = state.requests
    .filter(
      ({ service, url }) => (withReports || !service.endsWith('log')) && url.toLowerCase().includes(wanted),
    )
    .reverse();
  updateList('requests', requests, ({ time, service, path, params }) => {
    const fields = Object.entries(params).map(([name, value]) => `${name}=${value?.slice(0, 80)}`);
    const action = cell('name', `${service} ${path.replace(/^.*\/(?:data|log)\//, '')}`);
    // The first 11 characters are the date and a space, so only the time of day remains.
    return create(
      'li',
      {},
      create('time', {}, localTime(time).slice(11)),
      action,
      cell('detail', fields.join('  ')),
    );
  });
}

/** Formats a time as year-month-day with 24 hours, which is the Swedish format. */
const localTime = (time: number) => new Date(time).toLocaleString('sv');

function showState(): void {
  byId('now').value = localTime(state.now);
  updateList('actions', state.actions, value => create('option', { value }));
  updateList('orders', state.orders, ({ action, order, times }) => {
    // `{"delay":500}` is shown as `delay 500`.
    const answer =
      typeof order === 'string'
        ? order
        : JSON.stringify(order)
            .slice(1, -1)
            .replace(/"(\w+)":/, '$1 ');
    const detail = cell('detail', times ? `${answer}, ${times} more` : answer);
    // `lift` goes by the action, so this button removes all orders for the same action, not just
    // this one.
    return create('li', {}, cell('name', action), detail, quietButton('Remove', { do: 'lift', action }));
  });
  updateList('switches', Object.entries(state.switches ?? {}), ([key, value]) => {
    const set = (text: string | null): Command => ({ do: 'setSwitches', changes: { [key]: text } });
    return editableRow(key, value, set, quietButton('Remove', set(null)));
  });
  // `JSON.parse` turns "true" or "250" into the boolean or number that the schema demands.
  updateList('manner', Object.entries(state.manner), ([name, value]) =>
    editableRow(name, String(value), text => ({ do: 'setManner', changes: { [name]: JSON.parse(text) } })),
  );
  updateList('region', Object.entries(state.region), ([key, value]) =>
    editableRow(key, String(value), text => ({
      do: 'setRegion',
      changes: { [key]: key === 'check' ? Number(text) : text },
    })),
  );
  updateList('text-messages', state.textMessages, ([mobile, { time, code }]) =>
    create(
      'li',
      {},
      create('time', {}, localTime(time).slice(11)),
      cell('name', mobile),
      cell('detail', code),
    ),
  );
  showPlayer();
  showRequests();
}

function onSubmit(id: string, command: (fields: Record<string, string>) => Command): void {
  const form = byId<HTMLFormElement>(id);
  form.onsubmit = event => {
    event.preventDefault();
    // The command is built inside `showingErrors`, so a detail with invalid JSON also leads to a
    // message.
    void showingErrors(() => send(command(Object.fromEntries(new FormData(form)) as Record<string, string>)));
  };
}

function connectControls(): void {
  onSubmit('clock', ({ time }) => ({ do: 'setClock', time: new Date(time).getTime() }));
  onSubmit('switch', ({ key, text }) => ({ do: 'setSwitches', changes: { [key]: text } }));
  onSubmit('order', ({ action, kind, detail, times }) => {
    // The kind `delay` with the detail "500" gives `{ delay: 500 }`. For kinds without a value,
    // `detail` isn't parsed; when its input is disabled, the form data doesn't even contain it.
    const order = (ORDERS_WITHOUT_VALUE.includes(kind) ? kind : { [kind]: JSON.parse(detail) }) as Order;
    // An empty field gives 0 and thus undefined, which JSON leaves out. The order then applies
    // until it is removed.
    return { do: 'answer', action, order, times: Number(times) || undefined };
  });
  const { kind, detail } = byId<HTMLFormElement>('order');
  kind.onchange = () => {
    detail.disabled = ORDERS_WITHOUT_VALUE.includes(kind.value);
  };
  for (const leap of document.querySelectorAll<HTMLElement>('[data-hours]')) {
    // Counts from the services' clock as last fetched, so repeated leaps add up: 24 hours add
    // 86,400,000 ms.
    leap.onclick = () => send({ do: 'setClock', time: state.now + Number(leap.dataset.hours) * HOUR });
  }
  byId('reset-clock').onclick = () => send({ do: 'resetClock' });
  // Null removes all switches, whereas an empty object would change nothing.
  byId('no-switches').onclick = () => send({ do: 'setSwitches', changes: null });
  byId('clear').onclick = () => send({ do: 'clearRequests' });
  byId('forget').onclick = () => {
    const openid = byId('player').value;
    if (openid && confirm(`Delete ${openid} and the saved game?`)) void send({ do: 'removePlayer', openid });
  };
  // Filtering and choosing need no request, since the last state is still there.
  for (const id of ['player', 'field-filter', 'request-filter', 'with-reports']) byId(id).oninput = showState;
}

connectControls();
// Waits for the first state, because the next line copies the time that it shows.
await showingErrors(refresh);
// Done once, so later refreshes don't overwrite a time that the user is entering. The "T" replaces
// the space, as the input's format requires.
byId<HTMLFormElement>('clock').time.value = byId('now').value.replace(' ', 'T');
// A failed fetch only shows a message, and the next second brings another try.
setInterval(() => showingErrors(refresh), 1000);
