// The pinball's light effects, sparks and smoke.
import { flash, rays, shockwave } from '../generators/lights.ts';
import { burst, twinkles } from '../generators/particles.ts';
import { LIGHT, PUFF } from '../generators/sprites.ts';
import { type Catalog, inFolder } from '../rig/files.ts';
import { loop, once, singleClip } from '../rig/rig.ts';

/**
 * The lasting lights are loops, while the sparks and the smoke play once, in under half a second.
 * In `guangquan`, the sparks reach 76, about half of the ring's 150, so they end near its edge.
 * The rays alone are dimmed to 0.2, not the twinkles over them.
 */
export const hoodle: Catalog = inFolder('animation', {
  cjguangxian: singleClip(
    loop(8),
    { ...rays(900, LIGHT.blue), alpha: 0.2 },
    twinkles({ count: 10, size: 26, width: 600, height: 800, tints: [LIGHT.blue] }),
  ),
  guangxian: singleClip(loop(2), twinkles({ count: 7, size: 40, width: 380, height: 90 })),
  guangquan: singleClip(once(0.4), flash(150), shockwave(150), burst({ count: 6, size: 28, reach: 76 })),
  yan: singleClip(once(0.45), burst({ count: 6, size: 32, arts: [PUFF], reach: 48 })),
});
