import { Answer, type ParsedRequest } from './http.ts';

/**
 * How real services can differ from the simulated ones. Tests turn these differences on, to check that the game copes with
 * them.
 */
export interface Manner {
  numbersAsTexts: boolean;
  /** Replies that the game never reads have an empty body. */
  emptyIfUnread: boolean;
  /** Counters in replies are this many ms old. */
  countsLateMs: number;
  /** One answer in three is delayed by this many ms, and one in thirty by twice as many. */
  slowMs: number;
}

export const DEFAULT_MANNER: Manner = {
  numbersAsTexts: false,
  emptyIfUnread: false,
  countsLateMs: 0,
  slowMs: 0,
};

const REPORT_SERVICES = ['log', 'promotion-log', 'video-time'];
const UNREAD_REPLY_PATHS =
  /(vrkstartVideo|checkUserData|mkAnswer|vrkActivePush|setAccount4info|saveBigData)\.action$/;
const COUNTER_PATHS = /(vrkLogin|vrkGetPlayerShow2|newPlayerDataLogin|millionCash|vrkBarginList)\.action$/;
/** With `type` 0, these actions only return counters. With another `type`, they also change something. */
const STATE_PATHS = /(sectLevel|pelletNew|tortoise)\.action$/;

/** Whether the reply contains counters, such as the number of watched videos. `countsLateMs` applies only to these replies. */
export const returnsCounters = ({ path, params }: ParsedRequest) =>
  COUNTER_PATHS.test(path) || (params.type === '0' && STATE_PATHS.test(path));

const numberToText = (_: string, value: unknown) => (typeof value === 'number' ? String(value) : value);

function randomDelay({ slowMs }: Manner): number {
  // Use `Math.random` only if needed. Each call changes the random numbers that the tests of the game get.
  const lot = slowMs && Math.random() * 30;
  return lot < 1 ? 2 * slowMs : lot < 11 ? slowMs : 0;
}

export function toAnswer(manner: Manner, { service, path }: ParsedRequest, reply: unknown): Answer {
  const isUnread = REPORT_SERVICES.includes(service) || UNREAD_REPLY_PATHS.test(path);
  const words = manner.numbersAsTexts ? JSON.parse(JSON.stringify(reply), numberToText) : reply;
  const answer = manner.emptyIfUnread && isUnread ? new Answer(200, '') : Answer.json(words);
  return Object.assign(answer, { delay: randomDelay(manner) });
}
