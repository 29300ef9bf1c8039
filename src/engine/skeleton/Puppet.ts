import { Container, Matrix, Sprite } from '../pixi.ts';
import { noteNewTransform } from '../pixiInternals.ts';
import type { Pen } from '../platform/Platform.ts';
import type { Animation, SlotTracks } from './animation.ts';
import { type Armature, type Transform, toMatrix } from './armature.ts';

// Reused for every figure and every frame, because creating new objects each time would be slow.
const sampled = [0, 0, 0, 0];
const localMatrix = new Matrix();

/** A sprite that is placed directly by a matrix. This is faster than PixiJS's own way with position, rotation and scale. */
class SlotSprite extends Sprite {
  override setFromMatrix(matrix: Matrix): void {
    this.localTransform.copyFrom(matrix);
    noteNewTransform(this);
  }

  override updateLocalTransform(): void {}
}

const WITHOUT_SIZE = new Matrix(0, 0, 0, 0);

/**
 * Draws one figure. The figure consists of slots, such as an arm or a hat. Each slot has a sprite, which the animation moves.
 */
export class Puppet extends Container {
  private readonly sprites: SlotSprite[];
  private readonly transforms: Transform[];
  private readonly matrices: Matrix[];
  private order?: number[];

  constructor(readonly armature: Armature) {
    super();
    this.transforms = armature.bones.map(({ rest }) => ({ ...rest }));
    this.matrices = armature.bones.map(() => new Matrix());
    this.sprites = armature.slots.map(({ additive }) =>
      this.addChild(new SlotSprite({ blendMode: additive ? 'add' : 'inherit' })),
    );
    this.pose(undefined, 0, false);
  }

  /** Places all sprites for a frame of an animation. Without an animation, shows the rest pose. */
  pose(animation: Animation | undefined, frame: number, loops: boolean): void {
    this.moveBones(animation, frame, loops);
    for (let slot = 0; slot < this.sprites.length; slot++) {
      this.showSlot(slot, animation?.slots[slot], frame, loops);
    }
    this.reorderSlots(animation?.order?.slots[animation.order.keys.keyAt(frame)]);
  }

  /**
   * Paints the figure in its current pose onto a canvas. Leaves out small pictures that share a texture with others, because
   * their pixels can't be read.
   */
  paint(pen: Pen, base: Matrix): void {
    for (const part of this.children as SlotSprite[]) {
      const { texture, localTransform, alpha, anchor, blendMode } = part;
      const { source, frame, orig, trim, uvs } = texture;
      if (!source.resource || !alpha) continue;
      const { width, height } = source;
      const [x, y] = [uvs.x0 * width, uvs.y0 * height];
      // Maps the square from 0 to 1 to the sprite's area in the source picture. This area can be rotated.
      const inSource = new Matrix(
        uvs.x1 * width - x,
        uvs.y1 * height - y,
        uvs.x3 * width - x,
        uvs.y3 * height - y,
        x,
        y,
      );
      const box = trim ?? orig;
      const onPart = new Matrix(box.width, 0, 0, box.height, box.x, box.y);
      onPart.translate(-anchor.x * orig.width, -anchor.y * orig.height);
      const { a, b, c, d, tx, ty } = inSource.invert().prepend(onPart).prepend(localTransform).prepend(base);
      pen.setTransform(a, b, c, d, tx, ty);
      pen.globalAlpha = alpha;
      pen.globalCompositeOperation = blendMode === 'add' ? 'lighter' : 'source-over';
      const cut = [frame.x, frame.y, frame.width, frame.height] as const;
      pen.drawImage(source.resource, ...cut, ...cut);
    }
    pen.globalAlpha = 1;
  }

  private moveBones(animation: Animation | undefined, frame: number, loops: boolean): void {
    const { bones } = this.armature;
    for (let bone = 0; bone < bones.length; bone++) Object.assign(this.transforms[bone], bones[bone].rest);
    for (const { bone, move, turn, scale } of animation?.bones ?? []) {
      const transform = this.transforms[bone];
      if (move) {
        move.sample(frame, loops, sampled);
        transform.x += sampled[0];
        transform.y += sampled[1];
      }
      if (turn) {
        turn.sample(frame, loops, sampled);
        transform.skY += sampled[0];
        transform.skX += sampled[0] + sampled[1];
      }
      if (scale) {
        scale.sample(frame, loops, sampled);
        transform.scX *= sampled[0];
        transform.scY *= sampled[1];
      }
    }
    for (let bone = 0; bone < bones.length; bone++) {
      const { parent } = bones[bone];
      if (parent < 0) toMatrix(this.transforms[bone], this.matrices[bone]);
      else
        this.matrices[bone].appendFrom(toMatrix(this.transforms[bone], localMatrix), this.matrices[parent]);
    }
  }

  private showSlot(index: number, tracks: SlotTracks | undefined, frame: number, loops: boolean): void {
    const slot = this.armature.slots[index];
    const sprite = this.sprites[index];
    tracks?.display?.sample(frame, loops, sampled);
    const display = slot.displays[tracks?.display ? sampled[0] : slot.displayIndex];
    tracks?.color?.sample(frame, loops, sampled);
    const color = tracks?.color ? sampled : slot.color;
    // Hide the sprite by giving it no size. Changing `visible` would make the renderer rebuild its draw list for the whole
    // stage.
    if (!display || color[3] <= 0) {
      sprite.alpha = 0;
      sprite.setFromMatrix(WITHOUT_SIZE);
      return;
    }
    if (sprite.texture !== display.texture) {
      sprite.texture = display.texture;
      sprite.anchor.copyFrom(display.pivot);
    }
    const tint = (toByte(color[0]) << 16) | (toByte(color[1]) << 8) | toByte(color[2]);
    if (sprite.tint !== tint) sprite.tint = tint;
    sprite.alpha = color[3];
    sprite.setFromMatrix(localMatrix.appendFrom(display.matrix, this.matrices[slot.bone]));
  }

  private reorderSlots(order: number[] | undefined): void {
    if (order === this.order) return;
    this.order = order;
    for (let place = 0; place < this.sprites.length; place++)
      this.addChild(this.sprites[order?.[place] ?? place]);
  }
}

const toByte = (share: number) => Math.round(Math.min(1, Math.max(0, share)) * 255);
