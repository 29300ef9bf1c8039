import { expect, test } from 'vitest';
import type { Rectangle } from '../pixi.ts';
import { PermanentSharedTexture } from './PermanentSharedTexture.ts';

test('pictures of many sizes are packed into one texture without overlapping, and fill most of it', () => {
  const texture = new PermanentSharedTexture();
  const rooms: Rectangle[] = [];
  let seed = 1;
  const side = () => {
    seed = (seed * 16807) % 2147483647;
    return 40 + (seed % 200);
  };
  for (let count = 0; count < 200; count++) {
    const room = texture.add(side(), side(), new Uint8Array());
    if (!room) continue;
    const { x, y, right, bottom } = room;
    expect(rooms.some(a => a.x < right && x < a.right && a.y < bottom && y < a.bottom)).toBe(false);
    expect(Math.max(right, bottom)).toBeLessThanOrEqual(PermanentSharedTexture.size);
    rooms.push(room);
  }
  const filled = rooms.reduce((sum, { width, height }) => sum + width * height, 0);
  expect(filled / PermanentSharedTexture.size ** 2).toBeGreaterThan(0.8);
});
