// Keep this file free of UI code. `resources/pinball/measureForces.ts` also runs it, outside the game.
import { BallWorld, type Obstacle, type Surface } from '../../../engine/physics/BallWorld.ts';
import type { HoodleRow } from '../../model/confvo/miniGameRows.ts';
import { NO_SLOT, SLOT_COUNT } from './constants.ts';

/** Something on the board. `x` and `y` are its center in px, with y pointing down. */
export interface BoardElement {
  name: string;
  x: number;
  y: number;
  width: number;
  height: number;
  rotation: number;
}

export interface Board {
  height: number;
  ball: BoardElement;
  pins: BoardElement[];
  arc: BoardElement[];
  /** The first six walls are the dividers between the slots. Each divider is on the right of its slot. */
  walls: BoardElement[];
}

/** Identifies something that the ball has touched: a pin by its index, anything else by its name. */
export type Touched = number | string;

/** Px on the board for one unit of length in the physics simulation. */
const PX_PER_UNIT = 50;
const GRAVITY = 30;
const BOARD_WIDTH = 720;
const SLOT_FLOOR_Y = 1150;
/** The upper edge of the field with the pins. */
const PIN_FIELD_ENTRY_Y = 380;

/** One shot, from the plunger until the ball rests. The same board and the same force always lead to the same path. */
export class Flight {
  /** The ball's x when it entered the pin field. 0 until then. */
  cutinPosX = 0;

  private readonly _world: BallWorld<Touched>;

  constructor(
    private readonly _board: Board,
    private readonly _config: HoodleRow,
    readonly force: number,
  ) {
    const place = ({ x, y }: BoardElement) => ({ x: x / PX_PER_UNIT, y: (_board.height - y) / PX_PER_UNIT });
    const disc = (element: BoardElement) => ({ ...place(element), radius: element.width / 2 / PX_PER_UNIT });
    const box = (element: BoardElement, surface: Surface): Obstacle<Touched> => ({
      ...place(element),
      tag: element.name,
      surface,
      width: element.width / PX_PER_UNIT,
      height: element.height / PX_PER_UNIT,
      angle: (-element.rotation * Math.PI) / 180,
    });
    const stud = { friction: 0.4, restitution: _config.Pillar };
    const obstacles = [
      ..._board.pins.map((pin, tag) => ({ ...disc(pin), tag, surface: stud })),
      ..._board.arc.map(piece => box(piece, { friction: 0.8, restitution: _config.Top })),
      ..._board.walls.map(wall => box(wall, { friction: 0.5, restitution: _config.Wall })),
    ];
    const ball = { ...disc(_board.ball), mass: _config.Mass, spin: 2, sleepSpeed: 1, sleepTime: 0.5 };
    this._world = new BallWorld(obstacles, ball);
    this._world.push(0, force);
  }

  get x(): number {
    return this._world.x * PX_PER_UNIT;
  }

  get y(): number {
    return this._board.height - this._world.y * PX_PER_UNIT;
  }

  get rotation(): number {
    return (this._world.angle * 180) / Math.PI;
  }

  get isOver(): boolean {
    return this._world.asleep;
  }

  /** The slot that the ball is in or above. */
  get slot(): number {
    const { x } = this;
    const slot = this._board.walls.slice(0, SLOT_COUNT).findIndex(divider => x <= divider.x);
    return slot >= 0 && x > 0 && x < BOARD_WIDTH ? slot : NO_SLOT;
  }

  get restingPlace(): number {
    return this.y > SLOT_FLOOR_Y ? this.slot : NO_SLOT;
  }

  step(): Touched[] {
    const wasAbove = this.y < PIN_FIELD_ENTRY_Y;
    this._world.push(0, -GRAVITY * this._config.Mass);
    const touched = this._world.step();
    if (wasAbove && this.y >= PIN_FIELD_ENTRY_Y) this.cutinPosX ||= this.x;
    return touched;
  }
}
