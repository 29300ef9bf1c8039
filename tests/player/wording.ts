// Lets a test change the backend's replies, while the backend still carries out the requests.
import { Answer } from '../../services/http.ts';
import type { HeadlessPlayer } from './play.ts';

type Reply = Record<string, unknown>;

/**
 * From now on, the backend carries out these requests as usual, but replies with what `say` returns. A number stands for an
 * HTTP status without a body.
 */
export function reword(
  { run }: HeadlessPlayer,
  action: string,
  say: (reply: Reply, query: URLSearchParams) => Reply | string | number,
): void {
  const { services } = run.world;
  const { handle } = services;
  services.handle = request => {
    const answer = handle(request);
    const { pathname, searchParams } = new URL(request.url, 'http://localhost');
    if (!answer || !pathname.endsWith(`/${action}`)) return answer;
    const words = say(JSON.parse(answer.body), searchParams);
    if (typeof words === 'number') return new Answer(words, '');
    return { ...answer, body: typeof words === 'string' ? words : JSON.stringify(words) };
  };
}

/** From now on, the backend accepts these requests at once, but carries them out only three seconds later. */
export function countLate({ run }: HeadlessPlayer, action: string): void {
  const { services } = run.world;
  const { handle } = services;
  services.handle = request => {
    if (!request.url.includes(`/${action}`)) return handle(request);
    run.engine.clock.setTimeout(() => handle(request), 3000);
    return Answer.json({ error: 0 });
  };
}
