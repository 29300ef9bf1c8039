import { expect, test } from 'vitest';
import type { HeadlessAnswer } from '../platform/headless/HeadlessPlatform.ts';
import { freshEngine } from '../platform/headless/startHeadless.ts';
import type { HttpError } from './HttpError.ts';

test.each<[HeadlessAnswer, string]>([
  [{ status: 200, body: 'hello', delay: 1900 }, 'hello at 1900'],
  [{ status: 399, body: 'moved', delay: 100 }, 'moved at 100'],
  [{ status: 400, body: 'no', delay: 100 }, 'status at 100'],
  [{ status: 200, body: 'too late', delay: 2100 }, 'timeout at 2000'],
  ['silence', 'timeout at 2000'],
  [undefined, 'network at 17'],
])(
  'a request with a time-out of 2000 ms that gets the answer %j ends with this text or error: %s',
  async (answer, outcome) => {
    const { host, engine } = await freshEngine({ serve: () => answer });
    const ending = engine.http
      .get('/a', { timeout: 2000 })
      .catch((error: HttpError) => error.reason)
      .then(text => `${text} at ${Math.round(engine.clock.now)}`);
    await host.advance(5000);
    expect(await ending).toBe(outcome);
  },
);

test.each<[string, HeadlessAnswer, string]>([
  ['a late answer still arrives', { status: 200, body: 'hello', delay: 100 }, 'hello'],
  ['a missing answer still causes a time-out', 'silence', 'timeout'],
])(
  'the time-out of a request is extended by the time in which the game is frozen: %s',
  async (_case, answer, outcome) => {
    const { host, engine } = await freshEngine({ serve: () => answer });
    const ending = engine.http.get('/a', { timeout: 2000 }).catch((error: HttpError) => error.reason);
    engine.clock.beginFrame(3000);
    await host.advance(2000);
    expect(await ending).toBe(outcome);
  },
);

test.each([
  ['/a?x=1&y=%E4%B8%AD', '/a?x=1&y=%E4%B8%AD'],
  ['/a?x={"中":"a b"}', '/a?x=%7B%22%E4%B8%AD%22:%22a%20b%22%7D'],
  ['/a?name=#1&share=5%', '/a?name=%231&share=5%25'],
  [`/a?name=${'😀'.slice(0, 1)}`, '/a?name=%EF%BF%BD'],
])('special characters in the URL of a request are encoded: %j is sent as %s', async (url, sent) => {
  const { host, engine } = await freshEngine();
  engine.http.get(url);
  expect(host.requests[0].url).toBe(sent);
});
