import { expect, test } from 'vitest';
import { SCENES, WINDOWS } from '../bench/tour.ts';
import { play } from '../player/play.ts';

const MARKUP = /\[\/?(color|size|b)\b|<\/?(font|span|b|br)\b/i;

// In each case, the player can't withdraw yet for a different reason.
test.each([
  { level: 5, RedBag: 0.1, known: {} },
  {
    level: 40,
    RedBag: 0.1,
    known: { profile: { isOld: true, loginDays: 5 }, cashOut: { videos: { 1: 1 } } },
  },
  {
    level: 49,
    RedBag: 99,
    known: { profile: { isOld: true, loginDays: 21 }, cashOut: { doubled: { 1: 1, 11: 1 } } },
  },
])(
  'at level $level, no window or scene shows raw markup like [color] or <b>',
  async ({ level, RedBag, known }) => {
    const player = await play({
      save: { level, currency: { RedBag } },
      before: ({ services, device }) => services.setPlayer(device.phone.user.openid, known),
    });
    const found: string[] = [];
    const read = (name: string) =>
      found.push(...player.words.filter(words => MARKUP.test(words)).map(words => `${name}: ${words}`));
    for (const [name, record] of WINDOWS) {
      await player.open(name, record);
      await player.advance(500);
      read(name);
      player.closeWindows();
    }
    for (const [name] of SCENES) {
      await player.open(name);
      await player.advance(1500);
      read(name);
    }
    expect(found).toEqual([]);
  },
);
