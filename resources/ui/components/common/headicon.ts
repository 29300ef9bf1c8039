import { component, loader, picture } from '../../kit.ts';

const SIZE = 88;

/** A player's portrait in a round frame. Use `scale` to place it in another size. */
export const headicon = component('headicon', {
  width: SIZE,
  height: SIZE,
  children: {
    rim: picture('pearl', { size: SIZE }),
    contain: loader({ picture: 'defaultHead', size: SIZE - 10, fit: 'cover', radius: SIZE / 2 - 5 }),
  },
});
