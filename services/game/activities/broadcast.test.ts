/*
 * Sends news as four players through the whole service and reads it back as one of them.
 */
import { expect, test } from 'vitest';
import { createServices } from '../../createServices.ts';

test('players get only the news of the activity period that they take part in, and the newest comes first', () => {
  // Each reading of this clock is 1 ms later, so no two pushes share a time and their order is
  // certain.
  let time = 0;
  const { handle } = createServices({ now: () => ++time });
  const ask = (action: string, query: string) =>
    JSON.parse(handle({ method: 'GET', url: `/services/broadcast/${action}.action?${query}` })!.body);
  for (const [openId, key, show] of [
    ['a', 'june', 'first'],
    ['b', 'may', 'stale'],
    ['c', 'june', 'second'],
    ['d', 'june', 'third'],
  ])
    expect(ask('vrkActivePush', `openId=${openId}&activeKey=${key}&show=${show}`)).toEqual({ error: 0 });

  const { result } = ask('vrkActiveGetMsg', 'openId=a&activeKey=june&getNum=2');
  expect(result).toEqual([{ show: 'third' }, { show: 'second' }]);
});
