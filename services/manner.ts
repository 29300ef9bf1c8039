import { Answer, type ParsedRequest } from './http.ts';

/** In what a backend that keeps all its promises may still differ from this one. */
export interface Manner {
  /** The numbers of its replies come as texts. */
  numbersAsTexts: boolean;
  /** It answers with an empty body where nobody reads the reply. */
  emptyIfUnread: boolean;
  /** What it tells of a player is so many ms old. */
  countsLateMs: number;
  /** One answer in three takes so many ms, and one in thirty twice as long. */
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
/** The first of their steps only tells. The cattle's and the quiz's also name a herd or questions, which can't be old ones. */
const STATE_PATHS = /(sectLevel|pelletNew|tortoise)\.action$/;

export const returnsCounters = ({ path, params }: ParsedRequest) =>
  COUNTER_PATHS.test(path) || (params.type === '0' && STATE_PATHS.test(path));

const numberToText = (_: string, value: unknown) => (typeof value === 'number' ? String(value) : value);

function randomDelay({ slowMs }: Manner): number {
  // Draws none without need: tests of the game share the lots.
  const lot = slowMs && Math.random() * 30;
  return lot < 1 ? 2 * slowMs : lot < 11 ? slowMs : 0;
}

export function toAnswer(manner: Manner, { service, path }: ParsedRequest, reply: unknown): Answer {
  const isUnread = REPORT_SERVICES.includes(service) || UNREAD_REPLY_PATHS.test(path);
  const words = manner.numbersAsTexts ? JSON.parse(JSON.stringify(reply), numberToText) : reply;
  const answer = manner.emptyIfUnread && isUnread ? new Answer(200, '') : Answer.json(words);
  return Object.assign(answer, { delay: randomDelay(manner) });
}
