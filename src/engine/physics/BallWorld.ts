import { type Body, Circle, type Contact, Polygon, World } from 'planck';

/** Seconds. The length of a step never follows the frame rate, or the same push would take another path. */
export const STEP_SECONDS = 1 / 60;
/** Corners snap to so many parts of a unit. */
const GRID_STEPS_PER_UNIT = 2 ** 16;

export interface Surface {
  friction: number;
  restitution: number;
}

/** Placed by its centre. `angle` is in radians, against the clock. */
export type Obstacle<Tag> = { tag: Tag; x: number; y: number; surface: Surface } & (
  | { radius: number }
  | { width: number; height: number; angle: number }
);

interface BallSetting {
  x: number;
  y: number;
  radius: number;
  mass: number;
  /** Radians a second at the start. */
  spin: number;
  /** The ball falls asleep when it has been slower than this for longer than `sleepTime` seconds. */
  sleepSpeed: number;
  sleepTime: number;
}

/**
 * One rigid ball among fixed obstacles, with y upward and no gravity of its own. The same pushes give the same path
 * on every device, provided the world is new: a used one remembers spin, contacts and the order of its pairs.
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
    this.world.on('begin-contact', contact => this.onContact(contact));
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

  /** Acts during the next step only. */
  push(x: number, y: number): void {
    this.ball.applyForceToCenter({ x, y });
  }

  /** Gives the obstacles that the ball began to touch. */
  step(): Tag[] {
    this.touched = [];
    this.world.step(STEP_SECONDS);
    // Judged after the contacts: before them, even a lying ball has the speed of one step's fall.
    const { x, y } = this.ball.getLinearVelocity();
    this.slowSteps = Math.sqrt(x * x + y * y) < this.setting.sleepSpeed ? this.slowSteps + 1 : 0;
    return this.touched;
  }

  private onContact(contact: Contact): void {
    const [a, b] = [contact.getFixtureA().getBody(), contact.getFixtureB().getBody()];
    const { tag, surface } = this.obstacles.get(a === this.ball ? b : a)!;
    contact.setFriction(surface.friction);
    contact.setRestitution(surface.restitution);
    this.touched.push(tag);
  }
}

/** Script engines differ in the last digit of a sine, and bounces magnify that: so corners are turned here, and snapped. */
function boxOf({ width, height, angle }: { width: number; height: number; angle: number }): Polygon {
  const snap = (length: number) => Math.round(length * GRID_STEPS_PER_UNIT) / GRID_STEPS_PER_UNIT;
  const [cos, sin] = [Math.cos(angle), Math.sin(angle)];
  const corner = (x: number, y: number) => ({ x: snap(x * cos - y * sin), y: snap(x * sin + y * cos) });
  const [x, y] = [width / 2, height / 2];
  return new Polygon([corner(-x, -y), corner(x, -y), corner(x, y), corner(-x, y)]);
}
