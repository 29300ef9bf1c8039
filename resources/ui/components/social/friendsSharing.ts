import { glory, picture } from '../../kit.ts';

/** Returns two children: a picture of two friends, and between them the thing that they share. */
export const friendsSharing = (thing: string, y: number) => ({
  view: picture('view-friends', { y, size: 548 }),
  shared: glory(thing, { y: y - 6, size: 124 }),
});
