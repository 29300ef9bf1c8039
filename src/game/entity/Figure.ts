/*
 * Loads a character's skeleton and lines it up with the entity. `isLoading` is set before the load
 * and cleared in its callback, so the pool passes over a figure until that callback has run.
 */
import { Skeleton } from '../../engine/index.ts';
import { Entity } from './Entity.ts';

const FIGURE_SCALE = 0.6;

/** An animated character. The entity's position is the middle of the character's lower edge. */
export abstract class Figure extends Entity {
  protected readonly skeleton = new Skeleton();

  Init(): void {
    this.skeleton.scale.set(FIGURE_SCALE);
    this.addChild(this.skeleton);
  }

  abstract PlayIdleAni(): void;

  StopAni(): void {
    this.skeleton.play('idle');
    this.skeleton.stop();
  }

  override Dispose(): void {
    this.skeleton.stop();
    this.skeleton.silhouetteColor = null;
  }

  protected loadSkeleton(url: string, onLoaded?: () => void): void {
    this.skeleton.visible = false;
    this.isLoading = true;
    this.skeleton.load(url, () => {
      const { width, height } = this.skeleton.boundsInParent();
      this.skeleton.visible = true;
      this.isLoading = false;
      this.setSize(width, height);
      this.pivot.set(width / 2, height);
      // The pivot and the skeleton share one point, so the skeleton's origin is at the entity's
      // position. At 200 x 300, both are (100, 300).
      this.skeleton.position.set(width / 2, height);
      this.PlayIdleAni();
      onLoaded?.();
    });
  }
}
