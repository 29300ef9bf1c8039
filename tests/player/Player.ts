import type * as Engine from '../../src/engine/index.ts';
import type * as UI from '../../src/ui/index.ts';

/** The modules of one run, and its host's way to play time and to type. */
export interface Controls {
  engine: typeof Engine;
  ui: typeof UI;
  host: { advance(ms: number, unseen?: boolean): Promise<void>; type(text: string): void };
}

/** A window's pop has ended by then. */
export const AFTER_TAP_MS = 200;
const POLL_EVERY_MS = 50;
const SPRING_BACK_MS = 500;
/** Where on an object a finger tries, in shares of its size: the middle first. */
const TAP_POINT_SHARES = [0.5, 0.25, 0.75, 0.08, 0.92];

/**
 * Does what a person with a finger can do, and reads what that person sees. A path starts with the name of a
 * component on the stage and goes on through names of children; in a list, a number is an item's index:
 * "lobbyscene.myCoinComp.t_MyCoin", "winNewMission.list.3.btn_get".
 */
export class Player {
  constructor(protected controls: Controls) {}

  /** Plays time frame by frame, as fast as it can. */
  advance(ms: number): Promise<void> {
    return this.controls.host.advance(ms);
  }

  /** Plays time until the path is seen, or the condition holds. */
  async waitFor(awaited: string | (() => unknown), limitMs = 30_000): Promise<void> {
    const holds = typeof awaited === 'string' ? () => this.sees(awaited) : awaited;
    for (let waited = 0; !holds(); waited += POLL_EVERY_MS) {
      if (waited >= limitMs)
        throw new Error(`Waited ${limitMs} ms in vain for ${awaited}. ${this.describeScreen()}`);
      await this.controls.host.advance(POLL_EVERY_MS, true);
    }
  }

  /** Finds hidden objects too. */
  find<Found extends UI.UIObject = UI.UIObject>(path: string): Found {
    const found = this.lookUp(path);
    if (!found) throw new Error(`There is no "${path}". ${this.describeScreen()}`);
    return found as Found;
  }

  sees(path: string): boolean {
    const object = this.lookUp(path);
    return object !== undefined && isSeen(object);
  }

  /** As it is drawn, without markup. Of a button or any other component: all its words that show. */
  text(path: string): string {
    return this.wordsOf(this.find(path)).join(' ');
  }

  /** All words that show anywhere, toasts too, from back to front. */
  get words(): string[] {
    return this.objectsOnStage().flatMap(object => (isSeen(object) ? this.ownWords(object) : []));
  }

  page(path: string, controller: string): number {
    const found = this.find<UI.Component>(path).getController(controller);
    if (!found) throw new Error(`"${path}" has no controller "${controller}".`);
    return found.selectedIndex;
  }

  /** The panels of the open windows, from bottom to top. */
  get windows(): string[] {
    return this.controls.ui.uiRoot.windows.map(window => window.contentPane.componentName);
  }

  /** Not as a finger would: for clearing the screen before a test begins. */
  closeWindows(): void {
    for (const window of this.controls.ui.uiRoot.windows.toReversed()) window.hide();
  }

  canTap(path: string): boolean {
    const object = this.lookUp(path);
    return object !== undefined && this.findTapPoint(object) !== undefined;
  }

  /** The point of the stage at which a finger reaches the object. Hidden, untouchable and covered ones have none. */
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

  /** Then plays `thenMs`: by default until a window that the tap opened stands still. */
  async tap(path: string, thenMs = AFTER_TAP_MS): Promise<void> {
    const { x, y } = this.pointOf(path);
    const { input } = this.controls.engine;
    input.feed('down', x, y);
    input.feed('up', x, y);
    await this.advance(thenMs);
  }

  /** For what is still on its way, or covered. */
  async tapWhenThere(path: string, thenMs = AFTER_TAP_MS): Promise<void> {
    await this.waitFor(() => this.canTap(path)).catch(error => {
      // This tells what is in the way.
      this.pointOf(path);
      throw error;
    });
    await this.tap(path, thenMs);
  }

  /** Two taps on the same spot, the second before anything can have answered the first. */
  async doubleTap(path: string, thenMs = AFTER_TAP_MS): Promise<void> {
    const { x, y } = this.pointOf(path);
    for (const phase of ['down', 'up', 'down', 'up'] as const) this.controls.engine.input.feed(phase, x, y);
    await this.advance(thenMs);
  }

  /** Drags a list, or whatever else scrolls, until the object in it can be tapped: `scrollTo('winX.list', '12.btn_get')`. */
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

  /** Moves the finger evenly, and rests before lifting it, so that nothing is flung. */
  async drag(path: string, by: Partial<Engine.Point>): Promise<void> {
    const { x, y } = this.pointOf(path);
    const { input } = this.controls.engine;
    const at = (share: number) => [x + (by.x ?? 0) * share, y + (by.y ?? 0) * share] as const;
    input.feed('down', x, y);
    for (let step = 1; step <= 10; step++) {
      input.feed('move', ...at(step / 10));
      await this.advance(20);
    }
    await this.advance(300);
    input.feed('up', ...at(1));
    await this.advance(AFTER_TAP_MS);
  }

  async type(path: string, text: string): Promise<void> {
    await this.tap(path);
    this.controls.host.type(text);
    await this.advance(POLL_EVERY_MS);
  }

  /** Differs whenever the area's content has moved. */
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

  /** Banners and native ads lie above the stage. On a page they take the tap themselves. */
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
