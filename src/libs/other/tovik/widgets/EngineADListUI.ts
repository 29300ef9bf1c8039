import { input, type Node, type StageEvent, Text } from '../../../../engine/index.ts';
import type { BoxItem } from '../types.ts';
import { EnginePanel } from './EnginePanel.ts';

const PX_PER_FRAME = 1;
const PAUSE_AT_END_MS = 1000;
const GAP = 10;
const ICONS_IN_VIEW = 4;
/** A finger can move this many px and still tap. Moving further counts as a drag. */
const TAP_TOLERANCE_PX = 14;

/** A strip of promoted apps that moves slowly from side to side. Players can also drag it. All callers share one strip. */
export class EngineADListUI extends EnginePanel {
  private static _instance?: EngineADListUI;

  private readonly title = this.View.addChild(new Text({ size: 38, leading: -7.5, verticalAlign: 'middle' }));
  private _speed = -PX_PER_FRAME;
  private _anidelay = 0;
  /** Stage x where the finger touched the strip, and where it is now. Undefined if no finger is down. */
  private _finger?: { downX: number; x: number };

  private constructor() {
    super(600, 200, { x: 60, y: 20, width: 510, height: 160 });
    this.title.text = '猜\n你\n喜\n欢';
    this.title.position.set(12, 20);
    this.title.setSize(36, 160);
    this.viewport.on('press', this.onDown, this).on('move', this.onMove, this);
    for (const type of ['release', 'leave']) this.viewport.on(type, this.onUp, this);
  }

  static Create(items: BoxItem[], bgColor = '#000000', lineColor = '#ffffff'): Node {
    EngineADListUI._instance ??= new EngineADListUI();
    EngineADListUI._instance.title.setStyle({ color: lineColor || '#ffffff' });
    return EngineADListUI._instance.fill(items, bgColor, lineColor);
  }

  protected place(icon: Node, index: number): void {
    const side = Math.min((this.viewport.width - GAP) / ICONS_IN_VIEW, this.viewport.height);
    icon.scale.set(side / icon.width);
    icon.pivot.set(icon.width / 2);
    icon.position.set(side / 2 + (side + GAP) * index, side / 2);
  }

  protected override updateIconPanel(elapsed: number): void {
    if (this._finger) return;
    const { iconPanel } = this;
    const leftmost = this.viewport.width - iconPanel.width;
    this._anidelay -= elapsed;
    if (leftmost >= 0 || this._anidelay > 0) return;
    iconPanel.x += this._speed;
    if (iconPanel.x <= leftmost) this._restAt(leftmost, PX_PER_FRAME);
    else if (iconPanel.x >= 0) this._restAt(0, -PX_PER_FRAME);
  }

  private _restAt(x: number, nextSpeed: number): void {
    this.iconPanel.x = x;
    this._speed = nextSpeed;
    this._anidelay = PAUSE_AT_END_MS;
  }

  private onDown({ stageX }: StageEvent): void {
    this._finger = { downX: stageX, x: stageX };
  }

  private onMove({ stageX }: StageEvent): void {
    const { _finger: finger } = this;
    if (!finger || stageX === finger.x) return;
    this.iconPanel.x += stageX - finger.x;
    this._speed = Math.sign(stageX - finger.x) * PX_PER_FRAME;
    finger.x = stageX;
    // Cancel the tap when the finger drags the strip. Otherwise, the end of the drag would count as a tap on an icon.
    if (Math.abs(stageX - finger.downX) > TAP_TOLERANCE_PX) input.cancelTap();
  }

  private onUp(): void {
    this._finger = undefined;
  }
}
