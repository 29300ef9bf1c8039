import { type Child, type Options, picture, piece, TOP_ROW, through, transition } from '../../kit.ts';

/** Places of the close button and the help button in a window without a frame, which fills the stage. */
export const STAGE_CORNER: Options = { center: 664, y: TOP_ROW };
export const STAGE_HELP: Options = { center: 56, y: TOP_ROW };

/**
 * Light behind the middle of a festive window. The rays need the red ground, because they would look brown on the dark scene.
 */
export const festiveLight = (y: number): Record<string, Child> => ({
  ground: picture('warm-ground', { y, size: 1700 }),
  rays: picture('halo', { y, size: 1250, alpha: 0.45, additive: true }),
});

/** A lantern that swings to both sides by this angle. */
export function swingingLantern(name: string, degrees: number, options: Options): Child {
  const swing = transition(
    { lamp: { rotation: through([degrees, -degrees, degrees], 3200) } },
    { endless: true },
  );
  const lamp = picture(name, { pivot: [0.5, 0] });
  return piece({ width: 96, height: 200, children: { lamp }, transitions: { swing } }, options);
}
