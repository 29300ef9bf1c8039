import type { UIObject } from '../../../../ui/index.ts';
import { PcTaskState } from '../../../control/game/missions/dailyTasks.ts';

/** The pages of a five-blessing task's card. */
export enum EnumFBTaskState {
  cannotGet,
  canGet,
  hasGet,
}

/** A task's card, with what it is sorted by. */
export class MissionInfo {
  constructor(
    readonly ui: UIObject,
    public state = PcTaskState.cannotGet,
  ) {}
}

/** What can be claimed comes first, what is taken last; equals keep their order. */
export function stackByState(rows: MissionInfo[], top: number, step: number): void {
  rows.sort((a, b) => a.state - b.state);
  for (const [place, { ui }] of rows.entries()) ui.y = top + step * place;
}
