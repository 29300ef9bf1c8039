import { Node, timers, tweens } from '../../../engine/index.ts';
import { LoadDef } from '../../def/LoadDef.ts';
import { Effect } from '../component/Effect.ts';
import type { Turtle } from './Turtle.ts';

const CRAB_STOPS = [
  { x: 36, y: 1100 },
  { x: 150, y: 1070 },
];
const CRAB_RESTS_MS = 3300;
const CRAB_WALKS_MS = 1000;
const PENCIL_MARKS_STAY_MS = 1000;
/** Distance from the turtle's edge to the pencil mark, in px. */
const INSET_FROM_TURTLE_EDGE = 5;

/** The moving decorations of the turtle game: the beach behind the tower, and sand and pencil marks in front of it. */
export class Ornament {
  readonly behind = new Node();
  readonly before = new Node();

  private readonly _wave = new Effect(this.behind, LoadDef.SK_cjwugui, { dx: 360, dy: 650 });
  private readonly _palm = new Effect(this.behind, LoadDef.SK_coco, { dx: 650, dy: 895 });
  private readonly _crab = new Effect(this.behind, LoadDef.Crab);
  private readonly _sand = new Effect(this.before, `${LoadDef.GAME_animation}sandPuff.sk`);
  private readonly _marks = [0, 1].map(() => new Effect(this.before, LoadDef.SK_qianbi));

  start(): void {
    this._wave.loop();
    this._palm.loop();
    this._crab.node.rotation = -5;
    this._restCrab(0);
    for (const effect of [this._sand, ...this._marks]) effect.load();
  }

  stop(): void {
    timers.clearAll(this);
    tweens.clearAll(this._crab.node);
    for (const effect of [this._wave, this._palm, this._crab, this._sand, ...this._marks]) effect.hide();
  }

  puffSandUnder(base: Turtle): void {
    this._sand.node.position.set(base.x, base.y + base.height / 2);
    this._sand.playThenHide();
  }

  /** Marks the left and right edge of a turtle that was too wide for the one beneath. */
  playPencilEff(turtle: Turtle): void {
    const { x, y, width } = turtle.boundsInParent();
    const edges = [x + INSET_FROM_TURTLE_EDGE, x + width - INSET_FROM_TURTLE_EDGE];
    this._marks.forEach((mark, side) => {
      mark.node.scale.copyFrom(turtle.scale);
      mark.node.position.set(edges[side], y + (turtle.height / 2 + 100) * turtle.scaleY);
      mark.play(undefined, () => timers.once(PENCIL_MARKS_STAY_MS, this._hidePencilMarks, this));
    });
  }

  private _hidePencilMarks(): void {
    for (const mark of this._marks) mark.hide();
  }

  private _restCrab(stop: number): void {
    this._crab.node.position.copyFrom(CRAB_STOPS[stop]);
    this._crab.loop('idle');
    timers.once(CRAB_RESTS_MS, this._walkCrab, this, 1 - stop);
  }

  private _walkCrab(stop: number): void {
    this._crab.loop('walk');
    tweens.to(this._crab.node, CRAB_STOPS[stop], CRAB_WALKS_MS, { done: () => this._restCrab(stop) });
  }
}
