/*
 * Fills one texture with pictures of pseudo-random sizes, up to 300 by 90, and removes the oldest
 * ones whenever it is full. The fixed seed makes each run identical.
 */
import { expect, test } from 'vitest';
import type { Rectangle } from '../pixi.ts';
import { SharedTexture } from './SharedTexture.ts';

const overlap = (a: Rectangle, b: Rectangle) =>
  a.x < b.right && b.x < a.right && a.y < b.bottom && b.y < a.bottom;

test('pictures that share one texture never overlap, and removing all of them frees the whole texture', () => {
  const texture = new SharedTexture();
  const rooms: Rectangle[] = [];
  let seed = 1;
  const chance = () => {
    seed = (seed * 16807) % 2147483647;
    return seed / 2147483647;
  };
  let refused = 0;
  for (let round = 0; round < 3000; round++) {
    const room = texture.add(1 + Math.floor(chance() * 300), 1 + Math.floor(chance() * 90), new Uint8Array());
    if (!room) refused++;
    // Runs only after a refusal: removes up to nine of the oldest pictures. With a room, the count
    // is 0 and nothing goes.
    for (const gone of rooms.splice(0, room ? 0 : 1 + Math.floor(chance() * 9))) texture.remove(gone);
    if (!room) continue;
    expect(rooms.some(other => overlap(room, other))).toBe(false);
    expect(Math.max(room.right, room.bottom)).toBeLessThanOrEqual(SharedTexture.size);
    rooms.push(room);
  }
  expect(refused).toBeGreaterThan(100);
  for (const room of rooms) texture.remove(room);
  // Fits only if all rows and gaps have merged again.
  expect(texture.add(SharedTexture.size, SharedTexture.size, new Uint8Array())).toBeDefined();
});
