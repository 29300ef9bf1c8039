import { type Action, BadRequest, type Call } from './action.ts';
import { Control, type Order } from './control/Control.ts';
import { Answer, type ParsedRequest, parseRequest, type ServiceRequest } from './http.ts';
import { returnsCounters, toAnswer } from './manner.ts';
import { Players } from './Players.ts';
import type { PlayerRecord } from './playerRecord.ts';
import { findAction } from './routes.ts';
import { memoryStore, type Store } from './store.ts';

export interface Services {
  /** Returns undefined if the control page or a test has ordered the services not to answer. */
  handle(request: ServiceRequest): Answer | undefined;
  control: Control;
}

/**
 * Creates the simulated services. They use no network, and no files except those of `store`. `now` returns the machine's time
 * in ms.
 */
export function createServices({
  now,
  store = memoryStore(),
}: {
  now: () => number;
  store?: Store;
}): Services {
  const players: Players = new Players(store, () => control.now());
  const control = new Control(now, players);

  /** Runs the action. Returns the reply, and all records that the action has read, because it can have changed them. */
  function runAction(action: Action, request: ParsedRequest, read: (openid: string) => PlayerRecord) {
    const opened = new Map<string, PlayerRecord>();
    const playerOf = (openid: string) => {
      if (!opened.has(openid)) opened.set(openid, read(openid));
      return opened.get(openid)!;
    };
    const call: Call = {
      ...request,
      now: control.now(),
      operations: control.operations,
      textMessages: control.textMessages,
      openids: () => players.openids(),
      playerOf,
      get player() {
        if (!request.params.openId) throw new BadRequest('openId is missing');
        return playerOf(request.params.openId);
      },
    };
    return { reply: action(call), opened };
  }

  function answerNormally(request: ParsedRequest): Answer {
    const action = findAction(request.service, request.path);
    if (!action) return new Answer(404, 'No such action');
    const { countsLateMs } = control.manner;
    try {
      const { reply, opened } = runAction(action, request, openid => players.read(openid));
      for (const [openid, record] of opened) players.write(openid, record);
      if (reply instanceof Answer) return reply;
      const earlier = (openid: string) => players.readEarlier(openid, countsLateMs);
      // Simulate a backend whose counters lag behind: run the action a second time, on earlier records.
      const isLate = countsLateMs > 0 && returnsCounters(request);
      return toAnswer(control.manner, request, isLate ? runAction(action, request, earlier).reply : reply);
    } catch (error) {
      if (error instanceof BadRequest) return new Answer(400, error.message);
      throw error;
    }
  }

  function answerAsOrdered(order: Order, request: ParsedRequest): Answer | undefined {
    if (order === 'nothing') return undefined;
    if (order === 'lost') return void answerNormally(request);
    if (order === 'empty') return new Answer(200, '');
    if (order === 'nonsense') return new Answer(200, '<html>Please sign in to the hotel network</html>');
    if ('error' in order) return Answer.json({ error: order.error });
    if ('reply' in order) return Answer.json(order.reply);
    if ('status' in order) return new Answer(order.status, '');
    const answer = answerNormally(request);
    if ('gateway' in order) return new Answer(order.gateway, '');
    return Object.assign(answer, { delay: order.delay });
  }

  function handle(request: ServiceRequest): Answer | undefined {
    const parsed = parseRequest(request);
    control.logRequest(request, parsed);
    const order = control.takeOrder(parsed);
    return order ? answerAsOrdered(order, parsed) : answerNormally(parsed);
  }

  return { handle, control };
}
