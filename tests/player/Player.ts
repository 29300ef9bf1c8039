import type * as Engine from '../../src/engine/index.ts';
import type * as UI from '../../src/ui/index.ts';

export interface Controls {
  engine: typeof Engine;
  ui: typeof UI;
  host: { advance(ms: number, unseen?: boolean): Promise<void>; type(text: string): void };
}

/** Long enough for a window's opening animation. */
export const AFTER_TAP_MS = 200;
const POLL_EVERY_MS = 50;
const SPRING_BACK_MS = 500;
/** Where to try a tap on an object, as shares of its width and height. The middle comes first. */
const TAP_POINT_SHARES = [0.5, 0.25, 0.75, 0.08, 0.92];

/**
 * Does what a player can do by touch, and reads what a player can see. Finds an object by its path: the name of a component on
 * the stage, then the names of children. In a list, a number is an item's index. Examples: "lobbyscene.myCoinComp.t_MyCoin",
 * "winNewMission.list.3.btn_get".
 */
export class Player {
  constructor(protected controls: Controls) {}

  /** Lets game time pass frame by frame, faster than real time. */
  advance(ms: number): Promise<void> {
    return this.controls.host.advance(ms);
  }

  /** Lets time pass until the object at the path is visible, or the condition holds. */
  async waitFor(awaited: string | (() => unknown), limitMs = 30_000): Promise<void> {
    const holds = typeof awaited === 'string' ? () => this.sees(awaited) : awaited;
    for (let waited = 0; !holds(); waited += POLL_EVERY_MS) {
      if (waited >= limitMs)
        throw new Error(`Waited ${limitMs} ms in vain for ${awaited}. ${this.describeScreen()}`);
      await this.controls.host.advance(POLL_EVERY_MS, true);
    }
  }

  /** Returns the object at the path, even if it is hidden. */
  find<Found extends UI.UIObject = UI.UIObject>(path: string): Found {
    const found = this.lookUp(path);
    if (!found) throw new Error(`There is no "${path}". ${this.describeScreen()}`);
    return found as Found;
  }

  sees(path: string): boolean {
    const object = this.lookUp(path);
    return object !== undefined && isSeen(object);
  }

  /** Returns the visible text without markup. For a button or another component: the texts of all its visible parts. */
  text(path: string): string {
    return this.wordsOf(this.find(path)).join(' ');
  }

  /** All visible texts, toasts too, from back to front. */
  get words(): string[] {
    return this.objectsOnStage().flatMap(object => (isSeen(object) ? this.ownWords(object) : []));
  }

  page(path: string, controller: string): number {
    const found = this.find<UI.Component>(path).getController(controller);
    if (!found) throw new Error(`"${path}" has no controller "${controller}".`);
    return found.selectedIndex;
  }

  /** The names of the open windows' panels, from back to front. */
  get windows(): string[] {
    return this.controls.ui.uiRoot.windows.map(window => window.contentPane.componentName);
  }

  /** Closes all windows directly, not by taps. */
  closeWindows(): void {
    for (const window of this.controls.ui.uiRoot.windows.toReversed()) window.hide();
  }

  canTap(path: string): boolean {
    const object = this.lookUp(path);
    return object !== undefined && this.findTapPoint(object) !== undefined;
  }

  /** Returns a point of the stage at which a tap reaches the object. Throws if the object is hidden, covered or untouchable. */
  pointOf(path: string): Engine.Point {
    const object = this.find(path);
    const point = this.findTapPoint(object);
    if (point) return point;
    const { x, y } = object.stageCenter();
    const cover = this.controls.ui.objectOf(this.controls.engine.hitTest(x, y));
    const place = this.isUnderAd(y) ? 'an ad' : `"${cover ? pathOf(cover) : 'the stage'}"`;
    const why = object.shown ? `the finger lands on ${place}` : 'it is hidden';
    throw new Error(`Cannot tap "${path}": ${why}. ${this.describeScreen()}`);
  }

  /** Taps the object, then lets `thenMs` pass. By default, that is enough for a new window's opening animation. */
  async tap(path: string, thenMs = AFTER_TAP_MS): Promise<void> {
    const { x, y } = this.pointOf(path);
    const { input } = this.controls.engine;
    input.handlePointer('down', x, y);
    input.handlePointer('up', x, y);
    await this.advance(thenMs);
  }

  async tapWhenThere(path: string, thenMs = AFTER_TAP_MS): Promise<void> {
    await this.waitFor(() => this.canTap(path)).catch(error => {
      // If the object still can't be tapped, `pointOf` throws an error that says why.
      this.pointOf(path);
      throw error;
    });
    await this.tap(path, thenMs);
  }

  /** Taps the same spot twice, before the game can react to the first tap. */
  async doubleTap(path: string, thenMs = AFTER_TAP_MS): Promise<void> {
    const { x, y } = this.pointOf(path);
    for (const phase of ['down', 'up', 'down', 'up'] as const)
      this.controls.engine.input.handlePointer(phase, x, y);
    await this.advance(thenMs);
  }

  /** Scrolls a list or another scrolling area until the object in it can be tapped: `scrollTo('winX.list', '12.btn_get')`. */
  async scrollTo(area: string, inner: string): Promise<void> {
    const { width, height } = this.find(area);
    const target = `${area}.${inner}`;
    for (const by of [{ y: -height / 3 }, { y: height / 3 }, { x: -width / 3 }, { x: width / 3 }]) {
      let before: string | undefined;
      while (!this.canTap(target) && before !== this.scrollStateOf(area)) {
        before = this.scrollStateOf(area);
        await this.drag(area, by);
        await this.advance(SPRING_BACK_MS);
      }
    }
    this.pointOf(target);
  }

  /** Drags the object evenly, and pauses before letting go, so that a list doesn't keep scrolling. */
  async drag(path: string, by: Partial<Engine.Point>): Promise<void> {
    const { x, y } = this.pointOf(path);
    const { input } = this.controls.engine;
    const at = (share: number) => [x + (by.x ?? 0) * share, y + (by.y ?? 0) * share] as const;
    input.handlePointer('down', x, y);
    for (let step = 1; step <= 10; step++) {
      input.handlePointer('move', ...at(step / 10));
      await this.advance(20);
    }
    await this.advance(300);
    input.handlePointer('up', ...at(1));
    await this.advance(AFTER_TAP_MS);
  }

  async type(path: string, text: string): Promise<void> {
    await this.tap(path);
    this.controls.host.type(text);
    await this.advance(POLL_EVERY_MS);
  }

  /** Returns a text that changes whenever the area's content has moved. */
  private scrollStateOf(area: string): string {
    const [, first] = this.objectsIn(this.find(area).displayObject);
    const { x, y } = first.stageCenter();
    return `${Math.round(x)} ${Math.round(y)} ${this.text(area)}`;
  }

  private lookUp(path: string): UI.UIObject | undefined {
    const { Component, List } = this.controls.ui;
    const [start, ...names] = path.split('.');
    const named = this.objectsOnStage().filter(
      object => object instanceof Component && object.componentName === start,
    );
    return names.reduce<UI.UIObject | undefined>((parent, name) => {
      if (parent instanceof List && /^\d+$/.test(name)) return parent.itemAt(Number(name));
      return parent instanceof Component ? parent.getChild(name) : undefined;
    }, named.findLast(isSeen) ?? named.at(-1));
  }

  private objectsOnStage(): UI.UIObject[] {
    return this.objectsIn(this.controls.engine.stage);
  }

  private objectsIn(node: Engine.Node): UI.UIObject[] {
    const { engine, ui } = this.controls;
    const object = ui.objectOf(node);
    const inner = node.children.flatMap(child => (child instanceof engine.Node ? this.objectsIn(child) : []));
    return object?.displayObject === node ? [object, ...inner] : inner;
  }

  private wordsOf(object: UI.UIObject): string[] {
    const parts = this.objectsIn(object.displayObject).filter(part => part === object || isSeen(part));
    return parts.flatMap(part => this.ownWords(part));
  }

  private ownWords(object: UI.UIObject): string[] {
    const { TextField, InputField } = this.controls.ui;
    const words =
      object instanceof TextField ? object.shownText : object instanceof InputField && object.text;
    return words ? [words] : [];
  }

  private findTapPoint(object: UI.UIObject): Engine.Point | undefined {
    const { hitTest, stage } = this.controls.engine;
    const node = object.displayObject;
    const points = TAP_POINT_SHARES.flatMap(v =>
      TAP_POINT_SHARES.map(u => object.localToStage(object.width * u, object.height * v)),
    );
    return points.find(({ x, y }) => {
      const isOnStage = x >= 0 && y >= 0 && x < stage.width && y < stage.height;
      return isOnStage && !this.isUnderAd(y) && node.contains(hitTest(x, y));
    });
  }

  /** Whether an ad blocks taps at this `y`. On a web page, none does, because `tap` bypasses the HTML elements of ads. */
  protected isUnderAd(_y: number): boolean {
    return false;
  }

  private describeScreen(): string {
    return `Windows: ${this.windows.join(', ') || 'none'}. Words: ${this.words.join(' | ') || 'none'}`;
  }
}

function isSeen(object: UI.UIObject): boolean {
  return object.shown && object.displayObject.getGlobalAlpha() > 0;
}

function pathOf(object: UI.UIObject): string {
  const outer = object.parent && pathOf(object.parent);
  const name = object.name || (object as UI.Component).componentName || object.constructor.name;
  return outer ? `${outer}.${name}` : name;
}
