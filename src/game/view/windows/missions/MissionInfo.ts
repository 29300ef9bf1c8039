import type { UIObject } from '../../../../ui/index.ts';
import { MissionState } from '../../../def/MissionState.ts';

export class MissionInfo {
  constructor(
    readonly ui: UIObject,
    public state = MissionState.noCompleted,
  ) {}
}

/** Stacks the cards from `top` down: first those with a reward to claim, then the unfinished ones, then the claimed ones. */
export function sortAndStack(rows: MissionInfo[], top: number, step: number): void {
  rows.sort((a, b) => b.state - a.state);
  for (const [place, { ui }] of rows.entries()) ui.y = top + step * place;
}
