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

export const STRETCHED: Sides = { top: 0, left: 0, right: 0, bottom: 0 };
const BG_INSETS = { left: 22, top: 22, right: 47, bottom: 47 };
const FRAME_INSETS = { left: 9, top: 9, right: 9, bottom: 9 };

interface PanelDesign {
  size: { width: number; height: number };
  scrollSides: Sides;
  scrolls: boolean;
  contentSides: Sides;
  layout: Partial<ThirdComponents['layout']>;
  item: { side: number; titleHeight: number; fontSize: number };
}

/** Titles come from a downloaded list, and must not become markup. */
const escaped = (text: string) =>
  text.replaceAll('&', '&amp;').replaceAll('<', '&lt;').replaceAll('>', '&gt;');

/** A panel of promoted apps for the third engine. Each `create` destroys the one before. */
export abstract class ThirdEnginePanel {
  protected root?: ThirdNode;
  protected mBgSprite!: ThirdComponents['sprite'];
  protected mFrameSprite!: ThirdComponents['sprite'];
  protected mScrollView!: ThirdComponents['scrollView'];
  protected mNodeScroll!: ThirdNode;
  protected mNodeView!: ThirdNode;
  protected mContent!: ThirdNode;
  protected mHorizonList: ThirdNode[] = [];
  protected mWidgetList: ThirdComponents['widget'][] = [];
  /** An icon travels with the finger, so a drag ends on it just as a tap does. */
  private _isDragged = false;

  constructor(protected readonly design: PanelDesign) {}

  setBg(spriteFrame: SpriteFrame): void {
    this.mBgSprite.spriteFrame = spriteFrame;
  }

  setBgFrame(spriteFrame: SpriteFrame): void {
    this.mFrameSprite.spriteFrame = spriteFrame;
  }

  getItemIconNode(itemNode: ThirdNode): ThirdNode {
    return itemNode.getChildByName('itemIconNode')!;
  }

  loadUrlRes(url: string | undefined, node: ThirdNode | undefined): void {
    if (!url || !node) return;
    const engine = thirdEngine();
    engine.loadTexture(url, 'png').then(
      texture => {
        if (node.isValid) node.getComponent('sprite')!.spriteFrame = engine.createSpriteFrame(texture);
      },
      error => engine.logError(error),
    );
  }

  /** The frame shows only when it is given a colour. */
  protected build(items: BoxItem[], bgColor: ThirdColor, frameColor?: ThirdColor): ThirdNode {
    const { size, scrollSides, scrolls, contentSides, layout } = this.design;
    this.root?.destroy();
    this.mWidgetList = [];
    const root = Object.assign(thirdEngine().createNode('SuggestBottom'), size);
    this.root = root;
    this.mBgSprite = this._addSheet('bg', mBgBase64, BG_INSETS, bgColor);
    this.mFrameSprite = this._addSheet('bgFrame', mFrameBase64, FRAME_INSETS, frameColor);
    this.mNodeScroll = this.addAligned(root, 'nodeScroll', scrollSides);
    this.mNodeView = this.addAligned(this.mNodeScroll, 'nodeView', STRETCHED);
    this.mNodeView.addComponent('mask');
    this.mContent = this.addAligned(this.mNodeView, 'mContent', contentSides);
    this.mContent.addComponent('layout', layout);
    this.mScrollView = this.mNodeScroll.addComponent('scrollView', {
      content: this.mContent,
      horizontal: scrolls,
      inertia: scrolls,
    });
    this.mNodeScroll.on('dragged', () => (this._isDragged = true));
    this.mHorizonList = items.map(item => this._addItem(item));
    return root;
  }

  protected addAligned(parent: ThirdNode, name: string | undefined, sides: Sides): ThirdNode {
    const node = thirdEngine().createNode(name);
    parent.addChild(node);
    this.mWidgetList.push(node.addComponent('widget', sides));
    return node;
  }

  protected realign(): void {
    for (const widget of this.mWidgetList) widget.updateAlignment();
  }

  protected layOut(): void {
    for (const node of [this.mContent, ...this.mHorizonList]) node.getComponent('layout')?.updateLayout();
    this.mScrollView.scrollToLeft();
  }

  private _addSheet(
    name: string,
    picture: string,
    insets: Sides,
    color?: ThirdColor,
  ): ThirdComponents['sprite'] {
    const engine = thirdEngine();
    const node = this.addAligned(this.root!, name, STRETCHED);
    const sprite = node.addComponent('sprite', { keepsNodeSize: true });
    node.active = color !== undefined;
    if (color) Object.assign(node, { color: { r: color.r, g: color.g, b: color.b }, opacity: color.a });
    engine.loadTexture(picture).then(
      texture => {
        // The caller may have set a picture of his own meanwhile.
        if (node.isValid) sprite.spriteFrame ??= Object.assign(engine.createSpriteFrame(texture), { insets });
      },
      error => engine.logError(error),
    );
    return sprite;
  }

  private _addItem(item: BoxItem): ThirdNode {
    const { side, titleHeight, fontSize } = this.design.item;
    const add = (parent: ThirdNode, name: string, height: number) => {
      const node = Object.assign(thirdEngine().createNode(name), { width: side, height });
      parent.addChild(node);
      return node;
    };
    const cell = add(this.mContent, 'itemCacheNode', side + titleHeight);
    const icon = add(cell, 'itemIconNode', side);
    const bar = add(cell, 'itemTitleNode', titleHeight);
    cell.addComponent('layout', { type: 'vertical' });
    for (const node of [icon, bar]) node.addComponent('sprite', { keepsNodeSize: true });

    const { atlas_photo, atlas_config } = item;
    if (atlas_photo && atlas_config)
      ThirdEngineAtlasAnim.getGifAnim(atlas_photo, atlas_config, icon).catch(() => {});
    else this.loadUrlRes(item.icon, icon);
    this.loadUrlRes(item.title_bg, bar);
    const title = escaped(shortTitle(item.title ?? ''));
    const string = isBold(item) ? `<b>${title}</b>` : title;
    add(bar, 'itemTitleLabelNode', titleHeight).addComponent('richText', {
      string,
      fontSize,
      maxWidth: side,
      lineHeight: titleHeight,
    });
    cell.on('touchstart', () => (this._isDragged = false));
    cell.on('touchend', () => {
      if (!this._isDragged) Ad.click(item);
    });
    return cell;
  }
}
