import { type Child, type Options, picture, piece, through, transition } from '../../kit.ts';

/** Warm light and rays behind the centre of a festive window. */
export const festiveLight = (y: number): Record<string, Child> => ({
  glow: picture('glow', { y, size: 1150, color: '#ff5a2a', alpha: 0.55, additive: true }),
  rays: picture('halo', { y, size: 1000, alpha: 0.4 }),
});

/** A lantern that swings by `degrees` to either side. */
export function swingingLantern(name: string, degrees: number, options: Options): Child {
  const swing = transition(
    { lamp: { rotation: through([degrees, -degrees, degrees], 3200) } },
    { endless: true },
  );
  const lamp = picture(name, { pivot: [0.5, 0] });
  return piece({ width: 96, height: 200, children: { lamp }, transitions: { swing } }, options);
}
