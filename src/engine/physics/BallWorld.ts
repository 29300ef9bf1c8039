import { type Body, Circle, type Contact, Polygon, World } from 'planck';

/** Duration of one simulation step. It is the same on every device, so that the same push always leads to the same path. */
export const STEP_SECONDS = 1 / 60;
/** The coordinates of a box's corners are rounded to a grid. This is the number of grid lines per unit of length. */
const GRID_STEPS_PER_UNIT = 2 ** 16;

export interface Surface {
  friction: number;
  restitution: number;
}

/** `x` and `y` are the centre. `angle` is in radians, counterclockwise. */
export type Obstacle<Tag> = { tag: Tag; x: number; y: number; surface: Surface } & (
  | { radius: number }
  | { width: number; height: number; angle: number }
);

interface BallSetting {
  x: number;
  y: number;
  radius: number;
  mass: number;
  /** The initial rotation speed, in radians per second. */
  spin: number;
  /** The ball falls asleep when it has been slower than this for longer than `sleepTime` seconds. */
  sleepSpeed: number;
  sleepTime: number;
}

/**
 * Simulates a ball among fixed obstacles. The y axis points up. There is no gravity, so push the ball down in each step. Create
 * a new world for each shot. Otherwise the same pushes could lead to a different path.
 */
export class BallWorld<Tag> {
  private readonly world = new World({ allowSleep: false });
  private readonly ball: Body;
  private readonly obstacles = new Map<Body, Obstacle<Tag>>();
  private touched: Tag[] = [];
  private slowSteps = 0;

  constructor(
    obstacles: readonly Obstacle<Tag>[],
    private readonly setting: BallSetting,
  ) {
    for (const obstacle of obstacles) {
      const body = this.world.createBody({ position: { x: obstacle.x, y: obstacle.y } });
      body.createFixture('radius' in obstacle ? new Circle(obstacle.radius) : boxOf(obstacle));
      this.obstacles.set(body, obstacle);
    }
    const { x, y, radius, mass, spin } = setting;
    this.ball = this.world.createDynamicBody({ position: { x, y }, angularVelocity: spin });
    this.ball.createFixture(new Circle(radius), { density: mass / (Math.PI * radius * radius) });
    this.world.on('begin-contact', contact => this.applySurfaceAndRecordHit(contact));
  }

  get x(): number {
    return this.ball.getPosition().x;
  }

  get y(): number {
    return this.ball.getPosition().y;
  }

  get angle(): number {
    return this.ball.getAngle();
  }

  get asleep(): boolean {
    return this.slowSteps * STEP_SECONDS > this.setting.sleepTime;
  }

  /** Pushes the ball with this force, during the next step only. */
  push(x: number, y: number): void {
    this.ball.applyForceToCenter({ x, y });
  }

  /** Simulates one step. Returns the tags of the obstacles that the ball has hit. */
  step(): Tag[] {
    this.touched = [];
    this.world.step(STEP_SECONDS);
    const { x, y } = this.ball.getLinearVelocity();
    this.slowSteps = Math.sqrt(x * x + y * y) < this.setting.sleepSpeed ? this.slowSteps + 1 : 0;
    return this.touched;
  }

  private applySurfaceAndRecordHit(contact: Contact): void {
    const [a, b] = [contact.getFixtureA().getBody(), contact.getFixtureB().getBody()];
    const { tag, surface } = this.obstacles.get(a === this.ball ? b : a)!;
    contact.setFriction(surface.friction);
    contact.setRestitution(surface.restitution);
    this.touched.push(tag);
  }
}

/**
 * Returns the shape of a rotated box. Rounds the coordinates of its corners, because JavaScript engines calculate slightly
 * different sines. Otherwise, the ball would take a different path on some devices.
 */
function boxOf({ width, height, angle }: { width: number; height: number; angle: number }): Polygon {
  const snap = (length: number) => Math.round(length * GRID_STEPS_PER_UNIT) / GRID_STEPS_PER_UNIT;
  const [cos, sin] = [Math.cos(angle), Math.sin(angle)];
  const corner = (x: number, y: number) => ({ x: snap(x * cos - y * sin), y: snap(x * sin + y * cos) });
  const [x, y] = [width / 2, height / 2];
  return new Polygon([corner(-x, -y), corner(x, -y), corner(x, y), corner(-x, y)]);
}
