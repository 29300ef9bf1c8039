export type Vector3 = Record<'x' | 'y' | 'z', number>;
/** Red, green, blue and alpha, each from 0 to 1. */
type Color3D = readonly [number, number, number, number];

export const RED: Color3D = [1, 0, 0, 1];
export const GREEN: Color3D = [0, 1, 0, 1];
const BLUE: Color3D = [0, 0, 1, 1];

const MAX_LINES = 1000;

/** Lines are drawn last and transparently. Nearer objects hide the lines, but lines hide nothing. */
const LINE_MATERIAL = {
  renderQueue: 3000,
  alphaTest: false,
  depthWrite: false,
  cull: 'back',
  blend: ['srcAlpha', 'oneMinusSrcAlpha'],
  depthTest: 'less',
} as const;

export interface DebugLines {
  kind: 'lines';
  lines: { from: Vector3; to: Vector3; fromColor: Color3D; toColor: Color3D }[];
  material: typeof LINE_MATERIAL;
}

type DebugShape = { kind: 'sphere'; radius: number } | { kind: 'box'; size: Vector3 };

/** A lit, opaque shape for debugging. */
export type DebugMesh = DebugShape & { position: Vector3; color: Color3D; depthTest: 'less' | 'always' };

/** The 3D scene that debug shapes are added to. Our own engine is 2D and has no such scene. */
export interface Scene3D {
  addChild(child: DebugLines | DebugMesh): void;
  removeChild(child: DebugLines | DebugMesh): void;
}

const combine = (a: Vector3, b: Vector3, merge: (a: number, b: number) => number): Vector3 => ({
  x: merge(a.x, b.x),
  y: merge(a.y, b.y),
  z: merge(a.z, b.z),
});

/** Collects lines and shapes for debugging, and adds them to a 3D scene. */
export class DebugDraw3D {
  readonly meshes: DebugMesh[] = [];
  private readonly _lineRenderer: DebugLines = { kind: 'lines', lines: [], material: LINE_MATERIAL };
  private _scene?: Scene3D;

  moveTo(scene: Scene3D): void {
    for (const child of [this._lineRenderer, ...this.meshes]) {
      this._scene?.removeChild(child);
      scene.addChild(child);
    }
    this._scene = scene;
  }

  addLine(from: Vector3, to: Vector3, fromColor: Color3D, toColor: Color3D): void {
    const { lines } = this._lineRenderer;
    if (lines.length < MAX_LINES) lines.push({ from: { ...from }, to: { ...to }, fromColor, toColor });
  }

  /** Draws the three axes of a 4 x 4 matrix, whose numbers are in column order. */
  addAxes(matrix: ArrayLike<number>, length: number): void {
    const column = (index: number) => ({
      x: matrix[4 * index],
      y: matrix[4 * index + 1],
      z: matrix[4 * index + 2],
    });
    const origin = column(3);
    [RED, GREEN, BLUE].forEach((color, index) => {
      const axis = column(index);
      const stretch = length / (Math.hypot(axis.x, axis.y, axis.z) || 1);
      this.addLine(
        origin,
        combine(origin, axis, (start, along) => start + along * stretch),
        color,
        color,
      );
    });
  }

  clearLines(): void {
    this._lineRenderer.lines.length = 0;
  }

  addMesh(shape: DebugShape, position: Vector3, testsDepth: boolean, color: Color3D): DebugMesh {
    const mesh: DebugMesh = {
      ...shape,
      position: { ...position },
      color,
      depthTest: testsDepth ? 'less' : 'always',
    };
    this.meshes.push(mesh);
    this._scene?.addChild(mesh);
    return mesh;
  }

  addBox(a: Vector3, b: Vector3, testsDepth: boolean, color: Color3D): DebugMesh {
    const size = combine(a, b, (from, to) => Math.abs(to - from));
    return this.addMesh(
      { kind: 'box', size },
      combine(a, b, (from, to) => (from + to) / 2),
      testsDepth,
      color,
    );
  }

  clearMeshes(): undefined {
    for (const mesh of this.meshes.splice(0)) this._scene?.removeChild(mesh);
  }
}
