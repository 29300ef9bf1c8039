import type { UIObject } from '../../../ui/index.ts';
import { Effect } from '../component/Effect.ts';
import { cattleFile } from './cattleDefs.ts';

/** Moods of the spectators. Each value is the index of a clip in their animation files. */
export enum NpcMood {
  cheering,
  waiting,
}

const WAITING_RATE = 0.7;

/** The spectators behind the fence. Each background has other spectators. */
export class CattleNpcEff {
  private _figures: Effect[] = [];

  init(parent: UIObject, background: number): void {
    const standing = (name: string, x: number) =>
      new Effect(parent, cattleFile(name), { anchor: [0, 1], dx: x });
    this._figures =
      background === 1
        ? [standing('cowgirls', parent.width / 2)]
        : [standing('cowBoy_1', 200), standing('cowBoy_2', parent.width * 0.8)];
    this.playNpcEff(NpcMood.waiting);
  }

  playNpcEff(mood: NpcMood): void {
    for (const figure of this._figures) {
      figure.node.rate = mood === NpcMood.waiting ? WAITING_RATE : 1;
      figure.loop(mood);
    }
  }

  destroy(): void {
    for (const figure of this._figures.splice(0)) figure.destroy();
  }
}
