import { type Child, type Options, picture, piece, through, transition } from '../../kit.ts';

/** Where the cross and the question mark lie in a window that has the whole stage instead of a frame. */
export const STAGE_CORNER: Options = { center: 664, y: 64 };
export const STAGE_HELP: Options = { center: 56, y: 64 };

/** Behind the centre of a festive window. Rays alone would turn brown on the dimmed scene, so they get a red ground. */
export const festiveLight = (y: number): Record<string, Child> => ({
  ground: picture('warm-ground', { y, size: 1700 }),
  rays: picture('halo', { y, size: 1250, alpha: 0.45, additive: true }),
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
