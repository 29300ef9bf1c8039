import { glory, picture } from '../../kit.ts';

/** Two children, to be spread: two friends in a view as wide as a dialog's content, and between them what they share. */
export const friendsSharing = (thing: string, y: number) => ({
  view: picture('view-friends', { y, size: 548 }),
  shared: glory(thing, { y: y - 6, size: 124 }),
});
