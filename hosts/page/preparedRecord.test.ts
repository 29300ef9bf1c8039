import { expect, test } from 'vitest';
import { play } from '../../tests/player/play.ts';
import { newPhone } from '../shell/phone.ts';
import { usePreparedRecord } from './preparedRecord.ts';

test('a save record that is prepared for testing goes to the next account that logs in, not to the previous account', async () => {
  const player = await play({ save: { level: 5 } });
  const { device } = player.run;
  const [first, second] = [device.phone, newPhone()];
  const openAs = async (phone: typeof first, level?: number) => {
    await player.restart({
      device: { ...device, phone },
      before: ({ host }) => level && usePreparedRecord(host, { level }),
    });
    return player.stored.level;
  };
  const levels = [
    await openAs(second, 30),
    await openAs(first),
    await openAs(second),
    await openAs(second, 14),
  ];
  expect(levels).toEqual([30, 5, 30, 14]);
});
