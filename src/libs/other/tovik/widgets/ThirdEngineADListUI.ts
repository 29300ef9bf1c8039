/*
 * Shows a strip of app icons that moves on by itself, in games built on the other engine. `create`
 * sets the counters first, because `itemAdapt` and `_step` calculate with them, then builds the
 * panel and schedules `_step`. If there are more icons than fit, each step scrolls by one icon,
 * turning round at the ends, and hides icons far from the view.
 */
import type { ThirdColor, ThirdComponents, ThirdNode } from '../foreign/ThirdEngine.ts';
import { playAtlas } from '../gif/ThirdEngineAtlasAnim.ts';
import type { BoxItem } from '../types.ts';
import { ThirdEnginePanel } from './ThirdEnginePanel.ts';

const MAX_ICONS_IN_VIEW = 4;
const MIN_ROOM_PER_ICON_PX = 40;
const STEP_SECONDS = 5;
const SCROLL_SECONDS_PER_ICON = 2;
const PULSE_STEPS = [
  { scale: 1.3, seconds: 0.3 },
  { scale: 1, seconds: 1 },
];

class Strip extends ThirdEnginePanel {
  private mLikeLabel!: ThirdComponents['label'];
  private MaxCount = 0;
  private nowShowCount = 0;
  /** Index of the first visible icon. */
  private nowIndex = 0;
  /** 1 while the strip moves forward, -1 while it moves back. */
  private nowAngel = 1;

  create(items: BoxItem[], bgColor: ThirdColor, frameColor?: ThirdColor): ThirdNode {
    // Stops the steps of the previous strip before `build` destroys it.
    if (this.root?.isValid) this.mScrollView.unscheduleAllCallbacks();
    this.MaxCount = items.length;
    this.nowShowCount = Math.min(items.length, MAX_ICONS_IN_VIEW);
    this.nowIndex = 0;
    const root = this.build(items, bgColor, frameColor);
    const caption = Object.assign(this.addAligned(root, undefined, { top: 5, left: 5, bottom: 5 }), {
      width: 40,
    });
    this.mLikeLabel = caption.addComponent('label', { string: '猜你喜欢' });
    root.on('size-changed', () => this.itemAdapt());
    // Steps hide the icons further away, so a player who starts to scroll would otherwise find
    // gaps.
    this.mNodeScroll.on('touchstart', () => this._showIcons(() => true));
    this.itemAdapt();
    this.mScrollView.schedule(() => this._step(), STEP_SECONDS);
    return root;
  }

  itemAdapt(): void {
    this.realign();
    const { nowShowCount: inView } = this;
    const { width, height } = this.mNodeView;
    const { side } = this.design.item;
    // Keeps the previous layout if the strip gets too small. At the design size, the view is 630 -
    // 50 - 5 = 575 px wide, and four icons have 575 / 4 - 10 - 3 = 130.75 px each.
    if (Math.min(width / inView - 10, height) - 3 < MIN_ROOM_PER_ICON_PX) return;
    // Shares the free room among the gaps, including both ends: (575 - 4 * 135) / 5 = 7 px.
    const spacing = (width - side * inView) / (inView + 1);
    this.mContent.width = this.MaxCount * (spacing + side) + side;
    this.mContent.getComponent('layout')!.spacing = spacing;
    this.arrangeIcons();
  }

  getLikeLabel(): ThirdComponents['label'] {
    return this.mLikeLabel;
  }

  getGifAnim(
    pictureUrl: string,
    descriptionUrl: string,
    node: ThirdNode,
  ): Promise<ThirdComponents['animation']> {
    return playAtlas([pictureUrl, descriptionUrl], node, 8, 'listed');
  }

  /** Moves the strip on by one icon, and enlarges one of the visible icons for a moment. */
  private _step(): void {
    const lastStart = this.MaxCount - this.nowShowCount;
    // With six icons, `lastStart` is 2 and the index runs 0, 1, 2, 1, 0. If all icons fit, it is
    // 0, and the division below must not happen.
    if (lastStart > 0) {
      if (this.nowIndex <= 0) this.nowAngel = 1;
      else if (this.nowIndex >= lastStart) this.nowAngel = -1;
      this.nowIndex += this.nowAngel;
      this.mScrollView.scrollToPercentHorizontal(this.nowIndex / lastStart, SCROLL_SECONDS_PER_ICON);
      // Keeps one more icon on either side, because the old and the new position are both in view
      // during the scroll.
      this._showIcons(index => index >= this.nowIndex - 1 && index <= this.nowIndex + this.nowShowCount);
    }
    // The index stays within the visible icons. Without any items there is no cell, hence the
    // `?.`.
    this.mHorizonList[this.nowIndex + Math.floor(Math.random() * this.nowShowCount)]?.runScaleSteps(
      PULSE_STEPS,
    );
  }

  private _showIcons(isShown: (index: number) => boolean): void {
    for (const [index, cell] of this.mHorizonList.entries())
      this.getItemIconNode(cell).active = isShown(index);
  }
}

/** A strip of promoted apps that moves on by itself. Players can also scroll it. */
export const ThirdEngineADListUI = new Strip({
  size: { width: 630, height: 200 },
  scrollSides: { top: 0, left: 50, right: 5, bottom: 0 },
  scrolls: true,
  contentSides: { top: 15, bottom: 15 },
  layout: { type: 'horizontal', spacing: 10 },
  item: { side: 135, titleHeight: 35, fontSize: 24 },
});
