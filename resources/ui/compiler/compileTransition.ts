import type { StepData, TrackData, TransitionData } from '../../../src/ui/package/format.ts';
import type { Body, Key, Transition } from '../language/types.ts';
import { boxOf, lookOf, rounded } from './looks.ts';
import type { Scope } from './Scope.ts';

export function compileTransition(
  name: string,
  transition: Transition,
  body: Body,
  scope: Scope,
): TransitionData {
  const childNamed = (target: string) => {
    const child = body.children?.[target];
    if (!child) scope.report(transition.place, `transition "${name}" moves "${target}", which is no child`);
    return child;
  };
  const tracks = Object.entries(transition.moves).flatMap(([target, moves]) => {
    const child = target === 'self' ? undefined : childNamed(target);
    const origin = child ? boxOf(child, body, scope) : { x: 0, y: 0 };
    return Object.entries(moves).map(([field, keys]) => ({
      target: child && target,
      ...trackOf(field, keys, origin),
    }));
  });
  const steps = transition.steps?.flatMap(([at, target, change]): StepData[] => {
    const child = childNamed(target);
    return child ? [{ at, target, look: lookOf(change, child, body, transition.place, scope) }] : [];
  });
  const { labels, duration, endless } = transition;
  return { name, tracks, steps, labels, duration, autoPlay: endless ? -1 : undefined };
}

function trackOf(field: string, keys: Key[], origin: { x: number; y: number }): TrackData {
  if (field !== 'dx' && field !== 'dy') return { field: field as TrackData['field'], keys };
  const axis = field === 'dx' ? 'x' : 'y';
  return { field: axis, keys: keys.map(([at, by, ...ease]) => [at, rounded(origin[axis] + by), ...ease]) };
}
