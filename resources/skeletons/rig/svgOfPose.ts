import { faded, group } from '../../pictures/kit/soft.ts';
import type { Part, Rig } from './rig.ts';
import { fullPose, motionIn } from './sample.ts';

/** Draws one moment of a rig as SVG, for still pictures that must look like the animation. Ignores tints and depths. */
export function svgOfPose(rig: Rig, clip: string, time = 0): string {
  const draw = (part: Part): string => {
    const [rest, pose] = [fullPose(part), fullPose(motionIn(part, clip)?.(time) ?? {})];
    const alpha = rest.alpha * pose.alpha;
    if (alpha <= 0) return '';
    const content = (part.art?.draw() ?? '') + (part.parts ?? []).map(draw).join('');
    const place = `translate(${rest.x + pose.x} ${rest.y + pose.y}) rotate(${rest.turn + pose.turn})`;
    const size = `scale(${rest.scaleX * pose.scaleX} ${rest.scaleY * pose.scaleY})`;
    return group(alpha < 1 ? faded(alpha, content) : content, `${place} ${size}`);
  };
  return rig.parts.map(draw).join('');
}
