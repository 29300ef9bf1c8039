/**
 * A vector in the plane. Angles are in radians. Only `zero`, `normalize`, `reverse` and the setters change the vector itself.
 */
export class Vector2D {
  constructor(
    public x = 0,
    public y = 0,
  ) {}

  static vectorProduct(a: Vector2D, b: Vector2D): number {
    return a.crossProd(b);
  }

  static angleBetween(a: Vector2D, b: Vector2D): number {
    // Limit the cosine to the range from -1 to 1. A rounding error can exceed it, and `Math.acos` would then return NaN.
    const cosine = Math.max(-1, Math.min(1, a.clone().normalize().dotProd(b.clone().normalize())));
    return Math.acos(cosine) * (a.crossProd(b) < 0 ? -1 : 1);
  }

  get length(): number {
    return Math.sqrt(this.lengthSQ);
  }

  set length(length: number) {
    this._point(this.angle, length);
  }

  get lengthSQ(): number {
    return this.dotProd(this);
  }

  get angle(): number {
    return Math.atan2(this.y, this.x);
  }

  set angle(angle: number) {
    this._point(angle, this.length);
  }

  clone(): Vector2D {
    return new Vector2D(this.x, this.y);
  }

  zero(): this {
    return this._set(0, 0);
  }

  isZero(): boolean {
    return this.x === 0 && this.y === 0;
  }

  normalize(): this {
    const { x, y, length } = this;
    return length === 0 ? this._set(1, 0) : this._set(x / length, y / length);
  }

  reverse(): this {
    return this._set(-this.x, -this.y);
  }

  isNormalized(): boolean {
    return this.length === 1;
  }

  dotProd(v: Vector2D): number {
    return this.x * v.x + this.y * v.y;
  }

  doProd(v: Vector2D): number {
    return this.dotProd(v);
  }

  crossProd(v: Vector2D): number {
    return this.x * v.y - this.y * v.x;
  }

  sign(v: Vector2D): number {
    return this.getPerp().dotProd(v) < 0 ? -1 : 1;
  }

  getPerp(): Vector2D {
    return new Vector2D(-this.y, this.x);
  }

  dist(v: Vector2D): number {
    return this.subtract(v).length;
  }

  distSQ(v: Vector2D): number {
    return this.subtract(v).lengthSQ;
  }

  add(v: Vector2D): Vector2D {
    return new Vector2D(this.x + v.x, this.y + v.y);
  }

  subtract(v: Vector2D): Vector2D {
    return new Vector2D(this.x - v.x, this.y - v.y);
  }

  multiply(factor: number): Vector2D {
    return new Vector2D(this.x * factor, this.y * factor);
  }

  divide(divisor: number): Vector2D {
    return new Vector2D(this.x / divisor, this.y / divisor);
  }

  equals(v: Vector2D): boolean {
    return this.x === v.x && this.y === v.y;
  }

  toString(): string {
    return `[Vector2D(X:${this.x},y:${this.y})]`;
  }

  private _point(angle: number, length: number): void {
    this._set(Math.cos(angle) * length, Math.sin(angle) * length);
  }

  private _set(x: number, y: number): this {
    this.x = x;
    this.y = y;
    return this;
  }
}
