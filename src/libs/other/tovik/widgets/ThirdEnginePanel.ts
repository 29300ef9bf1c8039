/*
 * Builds a panel of app icons from the nodes and components of the other engine, following the
 * `PanelDesign` that a subclass passes in. `build` destroys the old panel, has `init` create the
 * sheets and the scroll area, colours the sheets and adds a cell for each item. Pictures arrive
 * later, by which time their node may be gone. After a size change, subclasses call `realign` and
 * then `arrangeIcons`, so that the layouts work with the new sizes.
 */
import { Ad } from '../Ad.ts';
import {
  type Sides,
  type SpriteFrame,
  type ThirdColor,
  type ThirdComponents,
  type ThirdNode,
  thirdEngine,
} from '../foreign/ThirdEngine.ts';
import { shortTitle } from '../gif/frames.ts';
import { ThirdEngineAtlasAnim } from '../gif/ThirdEngineAtlasAnim.ts';
import type { BoxItem } from '../types.ts';
import { isBold } from './loadIcon.ts';
import { mBgBase64, mFrameBase64 } from './panelPictures.ts';

export const FILL_PARENT: Sides = { top: 0, left: 0, right: 0, bottom: 0 };
const BG_INSETS = { left: 22, top: 22, right: 47, bottom: 47 };
const FRAME_INSETS = { left: 9, top: 9, right: 9, bottom: 9 };

interface PanelDesign {
  size: { width: number; height: number };
  scrollSides: Sides;
  scrolls: boolean;
  /**
   * The strip leaves out left and right, so that `itemAdapt` can set the content's width itself.
   */
  contentSides: Sides;
  layout: Partial<ThirdComponents['layout']>;
  /**
   * A cell is `side + titleHeight` high. In the grid that is 180 + 50 = 230 px, which with 15 px
   * of padding above and below makes the 260 px of a single row.
   */
  item: { side: number; titleHeight: number; fontSize: number };
}

/** Escapes markup characters, because the titles come from a downloaded list. */
const escapeMarkup = (text: string) =>
  text.replaceAll('&', '&amp;').replaceAll('<', '&lt;').replaceAll('>', '&gt;');

/**
 * Base class for panels of promoted apps, in games that are built on another engine (`ThirdEngine`) instead of ours. Each
 * `create` destroys the previous panel.
 */
export abstract class ThirdEnginePanel {
  protected root?: ThirdNode;
  /**
   * `init` sets this field and the others marked with `!`, so they can't be used before the first
   * `create`.
   */
  protected mBgSprite!: ThirdComponents['sprite'];
  protected mFrameSprite!: ThirdComponents['sprite'];
  protected mScrollView!: ThirdComponents['scrollView'];
  protected mNodeScroll!: ThirdNode;
  protected mNodeView!: ThirdNode;
  protected mContent!: ThirdNode;
  /**
   * The cells, in the order of the items. `Strip` relies on this order to find the icons in view.
   */
  protected mHorizonList: ThirdNode[] = [];
  protected mWidgetList: ThirdComponents['widget'][] = [];
  /** True after a drag has begun, so that its end doesn't count as a tap on an icon. */
  private _isDragged = false;

  constructor(protected readonly design: PanelDesign) {}

  /**
   * Applies to the current panel only. The next `create` makes new sprites with the default
   * picture, so call this again afterwards.
   */
  setBg(spriteFrame: SpriteFrame): void {
    this.mBgSprite.spriteFrame = spriteFrame;
  }

  setBgFrame(spriteFrame: SpriteFrame): void {
    this.mFrameSprite.spriteFrame = spriteFrame;
  }

  /** Shows the app's title below its icon. */
  setItemNameNode(item: BoxItem, itemNode: ThirdNode): void {
    // Finds the nodes by the names that `_addItem` gave them, so the names must match in both
    // places.
    const { side: width, titleHeight: height } = this.design.item;
    const bar = Object.assign(itemNode.getChildByName('itemTitleNode')!, { width, height });
    const label = Object.assign(bar.getChildByName('itemTitleLabelNode')!, { width, height });
    // Shortens before escaping. The other way round, the cut could split an entity such as
    // "&amp;", and its characters would count towards the length.
    const title = escapeMarkup(shortTitle(item.title ?? ''));
    label.getComponent('richText')!.string = isBold(item) ? `<b>${title}</b>` : title;
    this.loadUrlRes(item.title_bg, bar);
  }

  /**
   * Also sets the icon back to its square size on each call.
   */
  getItemIconNode(itemNode: ThirdNode): ThirdNode {
    const { side } = this.design.item;
    return Object.assign(itemNode.getChildByName('itemIconNode')!, { width: side, height: side });
  }

  loadUrlRes(url: string | undefined, node: ThirdNode | undefined): void {
    if (!url || !node) return;
    const engine = thirdEngine();
    engine.loadTexture(url, 'png').then(
      texture => {
        // The panel may have been replaced while the texture was loading.
        if (node.isValid) node.getComponent('sprite')!.spriteFrame = engine.createSpriteFrame(texture);
      },
      error => engine.logError(error),
    );
  }

  /**
   * Unlike `loadUrlRes`, this doesn't check any node, so `done` has to find out whether its target
   * still exists.
   */
  getBase64SpFrame(address: string, done: (frame: SpriteFrame) => void): void {
    const engine = thirdEngine();
    engine.loadTexture(address).then(
      texture => done(engine.createSpriteFrame(texture)),
      error => engine.logError(error),
    );
  }

  /** Keeps a node at these distances from its parent's edges. A missing value leaves that side free. */
  initWidget(
    widget: ThirdComponents['widget'],
    top?: number,
    left?: number,
    right?: number,
    bottom?: number,
  ): void {
    // Registers the widget too, so that `realign` reaches it.
    this.mWidgetList.push(Object.assign(widget, { top, left, right, bottom }));
  }

  /** Creates the panel. Its colours and icons are set later. */
  init(): ThirdNode {
    const { size, scrollSides, scrolls, contentSides, layout } = this.design;
    // The old widgets belong to the panel that is being replaced, so `realign` must not touch them
    // any more.
    this.mWidgetList = [];
    const root = Object.assign(thirdEngine().createNode('SuggestBottom'), size);
    this.root = root;
    this.mBgSprite = this._addSheet('bg', mBgBase64, BG_INSETS);
    this.mFrameSprite = this._addSheet('bgFrame', mFrameBase64, FRAME_INSETS);
    this.mNodeScroll = this.addAligned(root, 'nodeScroll', scrollSides);
    this.mNodeView = this.addAligned(this.mNodeScroll, 'nodeView', FILL_PARENT);
    this.mNodeView.addComponent('mask');
    this.mContent = this.addAligned(this.mNodeView, 'mContent', contentSides);
    this.mContent.addComponent('layout', layout);
    // Panels that don't scroll need a scroll view as well, because `arrangeIcons` calls it.
    this.mScrollView = this.mNodeScroll.addComponent('scrollView', {
      content: this.mContent,
      horizontal: scrolls,
      inertia: scrolls,
    });
    this.mNodeScroll.on('dragged', () => (this._isDragged = true));
    return root;
  }

  /** Creates the panel with its icons. The frame is visible only if `frameColor` is given. */
  protected build(items: BoxItem[], bgColor: ThirdColor, frameColor?: ThirdColor): ThirdNode {
    // Has to come before `init`, which overwrites `root` and with it the reference to the old
    // panel.
    this.root?.destroy();
    const root = this.init();
    for (const [name, color] of [
      ['bg', bgColor],
      ['bgFrame', frameColor],
    ] as const) {
      const sheet = root.getChildByName(name)!;
      // A sheet without a colour is only switched off, so `setBgFrame` still finds its sprite.
      sheet.active = color !== undefined;
      if (color) Object.assign(sheet, { color: { r: color.r, g: color.g, b: color.b }, opacity: color.a });
    }
    this.mHorizonList = items.map(item => this._addItem(item));
    return root;
  }

  protected addAligned(parent: ThirdNode, name: string | undefined, sides: Sides): ThirdNode {
    const node = thirdEngine().createNode(name);
    parent.addChild(node);
    this.initWidget(node.addComponent('widget'), sides.top, sides.left, sides.right, sides.bottom);
    return node;
  }

  protected realign(): void {
    // Parents were registered before their children, so each widget aligns to a parent that
    // already has its new size.
    for (const widget of this.mWidgetList) widget.updateAlignment();
  }

  protected arrangeIcons(): void {
    for (const node of [this.mContent, ...this.mHorizonList]) node.getComponent('layout')?.updateLayout();
    // A new arrangement always starts at the first icon again.
    this.mScrollView.scrollToLeft();
  }

  private _addSheet(name: string, picture: string, insets: Sides): ThirdComponents['sprite'] {
    const node = this.addAligned(this.root!, name, FILL_PARENT);
    const sprite = node.addComponent('sprite', { keepsNodeSize: true });
    this.getBase64SpFrame(picture, frame => {
      // If the caller has set another picture in the meantime, keep that one.
      if (node.isValid) sprite.spriteFrame ??= Object.assign(frame, { insets });
    });
    return sprite;
  }

  private _addItem(item: BoxItem): ThirdNode {
    const { side, titleHeight, fontSize } = this.design.item;
    const add = (parent: ThirdNode, name: string, height: number) => {
      const node = Object.assign(thirdEngine().createNode(name), { width: side, height });
      parent.addChild(node);
      return node;
    };
    // The cell is as high as the icon and the title bar together, which the vertical layout below
    // stacks.
    const cell = add(this.mContent, 'itemCacheNode', side + titleHeight);
    const icon = add(cell, 'itemIconNode', side);
    const bar = add(cell, 'itemTitleNode', titleHeight);
    cell.addComponent('layout', { type: 'vertical' });
    for (const node of [icon, bar]) node.addComponent('sprite', { keepsNodeSize: true });

    const { atlas_photo, atlas_config } = item;
    // An animated icon needs both the picture and its configuration. The empty `catch` keeps a
    // failed load from ending as an unhandled rejection.
    if (atlas_photo && atlas_config)
      ThirdEngineAtlasAnim.getGifAnim(atlas_photo, atlas_config, icon).catch(() => {});
    else this.loadUrlRes(item.icon, icon);
    add(bar, 'itemTitleLabelNode', titleHeight).addComponent('richText', {
      fontSize,
      maxWidth: side,
      lineHeight: titleHeight,
    });
    // Must follow the creation of the label, which it looks up by name.
    this.setItemNameNode(item, cell);
    // Each touch starts afresh. Otherwise, one drag would block all later taps.
    cell.on('touchstart', () => (this._isDragged = false));
    cell.on('touchend', () => {
      if (!this._isDragged) Ad.click(item);
    });
    return cell;
  }
}
