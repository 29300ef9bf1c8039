import type { UIObject } from '../../../../ui/index.ts';
import { MissionState } from '../../../def/MissionState.ts';

/** A task's card, with what it is sorted by. */
export class MissionInfo {
  constructor(
    readonly ui: UIObject,
    public state = MissionState.noCompleted,
  ) {}
}

/** What can be claimed comes first, what is taken last; equals keep their order. */
export function sortAndStack(rows: MissionInfo[], top: number, step: number): void {
  rows.sort((a, b) => b.state - a.state);
  for (const [place, { ui }] of rows.entries()) ui.y = top + step * place;
}
