import { Clip, Node } from '../../engine/index.ts';
import { ScrollPane } from '../list/ScrollPane.ts';
import type { ComponentData, Direction, Look } from '../package/format.ts';
import { Controller } from '../state/Controller.ts';
import { DesignedChild } from '../state/DesignedChild.ts';
import { PressLook } from '../state/PressLook.ts';
import { Transition } from '../state/Transition.ts';
import { StackLayout } from './StackLayout.ts';
import { UIObject } from './UIObject.ts';

/** All that the factory passes to a component after constructing it. */
interface Assembly {
  name: string;
  data: ComponentData;
  children: DesignedChild[];
  /** The page (state) that each controller selects at first, if it differs from the component's design. */
  pages?: Record<string, number>;
}

const NO_TOUCH_AREA = { x: 0, y: 0, width: 0, height: 0 };

/** A UI object with children. Its controllers switch it between states, and its transitions animate it. */
export class Component extends UIObject {
  readonly #children: UIObject[] = [];
  #assembly: Assembly | undefined;
  #controllers: Controller[] = [];
  #transitions: Transition[] = [];
  /**
   * The parent of the children's nodes: `displayObject`, or a node inside it if the component is pressable, clipped or
   * scrolled.
   */
  #childrenNode = this.displayObject;
  #clip: Clip | undefined;
  #scrollPane: ScrollPane | null = null;
  #stack: StackLayout | undefined;
  #watchesChildren = false;

  /** The component's name in its UI package. Empty for components that have no name there, such as lists. */
  get componentName(): string {
    return this.#assembly?.name ?? '';
  }

  get children(): readonly UIObject[] {
    return this.#children;
  }

  get controllers(): readonly Controller[] {
    return this.#controllers;
  }

  get transitions(): readonly Transition[] {
    return this.#transitions;
  }

  get scrollPane(): ScrollPane | null {
    return this.#scrollPane;
  }

  get numChildren(): number {
    return this.#children.length;
  }

  getChildAt(index: number): UIObject {
    return this.#children[index];
  }

  getChild<Child extends UIObject = UIObject>(name: string): Child | undefined {
    return this.#children.find(child => child.name === name) as Child | undefined;
  }

  getChildIndex(child: UIObject): number {
    return this.#children.indexOf(child);
  }

  getController(name: string): Controller | undefined {
    return this.#controllers.find(controller => controller.name === name);
  }

  getTransition(name: string): Transition | undefined {
    return this.#transitions.find(transition => transition.name === name);
  }

  /** Adds a child in front of all others. If it is a child already, moves it to the front. */
  addChild<Child extends UIObject>(child: Child): Child {
    return this.addChildAt(child, this.#children.length);
  }

  /** Adds a child at this index, or moves it there if it is a child already. Index 0 is behind all others. */
  addChildAt<Child extends UIObject>(child: Child, index: number): Child {
    const present = child.parent === this;
    if (present) this.#children.splice(this.getChildIndex(child), 1);
    else child.removeFromParent();
    const place = Math.max(0, Math.min(index, this.#children.length));
    this.#children.splice(place, 0, child);
    this.#insertNode(child.displayObject, place);
    if (!present) child.rememberParent(this);
    if (this.#watchesChildren) child.on('layout', this.arrangeChildren, this);
    this.arrangeChildren();
    return child;
  }

  /** Doesn't dispose of the child, so it can be added again. */
  removeChild(child: UIObject): void {
    if (child.parent !== this) return;
    this.#children.splice(this.getChildIndex(child), 1);
    child.off('layout', this.arrangeChildren, this);
    child.displayObject.removeFromParent();
    child.rememberParent(null);
    this.arrangeChildren();
  }

  removeChildren(): void {
    for (const child of [...this.#children]) this.removeChild(child);
  }

  override dispose(): void {
    for (const transition of this.#transitions) transition.stop();
    this.#scrollPane?.dispose();
    for (const child of [...this.#children]) child.dispose();
    super.dispose();
  }

  override applyLook(look: Look): void {
    super.applyLook(look);
    for (const controller of this.#controllers) {
      controller.selectedIndex = look.pages?.[controller.name] ?? controller.selectedIndex;
    }
    for (const [name, inner] of Object.entries(look.inner ?? {})) this.designedChild(name)?.applyLook(inner);
  }

  /** Also returns the selected pages, and the properties of the children that `named.inner` lists. */
  override currentLook(named: Look): Look {
    const pages = this.#controllers.map(({ name, selectedIndex }) => [name, selectedIndex]);
    const inner = Object.entries(named.inner ?? {}).map(([name, look]) => [
      name,
      this.designedChild(name)?.currentLook(look),
    ]);
    return {
      ...super.currentLook(named),
      pages: Object.fromEntries(pages),
      inner: Object.fromEntries(inner),
    };
  }

  /**
   * Called by the factory after the constructor. If the constructor did this, the field initialisers of a subclass would
   * overwrite the fields that `onConstruct` sets.
   */
  assemble(assembly: Assembly): void {
    const { data, children, pages } = assembly;
    this.#assembly = assembly;
    this.#controllers = (data.controllers ?? []).map(
      controller =>
        new Controller(
          { ...controller, selected: pages?.[controller.name] ?? controller.selected },
          changed => this.#applyPages(changed),
        ),
    );
    this.displayObject.blocking = data.blocking || data.kind === 'button';
    // Taps must pass through a child's hole, so give the component no touch area. The child still catches taps around its hole.
    if (data.children.some(child => child.kind === 'graph' && child.hole))
      this.displayObject.touchArea = NO_TOUCH_AREA;
    this.#makePressable(assembly);
    if (data.clip || data.scroll) this.clipChildren(data.scroll);
    if (data.stack) this.watchChildren();
    if (data.pivot) this.setPivot(...data.pivot);
    this.setSize(data.width, data.height);
    for (const { object } of children) this.addChild(object);
    if (data.stack) {
      const designed = children.filter(child => !child.data.group);
      this.#stack = new StackLayout(data.stack, designed);
    }
    this.#applyPages();
    this.arrangeChildren();
    this.#makeTransitions(data);
    this.onChildrenReady(data);
    this.onConstruct();
  }

  /** Generated classes override this to set their fields. Runs once, when all controllers, children and transitions exist. */
  protected onConstruct(): void {}

  /** Sets the fields that a generated class declares for its controllers, children and transitions. */
  protected bindParts(): void {
    for (const part of [...this.#controllers, ...this.#children, ...this.#transitions]) {
      Reflect.set(this, part.name, part);
    }
  }

  /** The runtime's own classes, such as `ProgressBar`, override this. Runs just before `onConstruct`. */
  protected onChildrenReady(_data: ComponentData): void {}

  protected designedChild(name: string): DesignedChild | undefined {
    return this.#assembly?.children.find(child => child.data.name === name);
  }

  /**
   * Clips the children to the component's box. With `scroll`, also makes them scroll in that direction. Call this before adding
   * children.
   */
  protected clipChildren(scroll?: Direction): void {
    this.#clip = this.#childrenNode.addChild(new Clip());
    this.#clip.setSize(this.width, this.height);
    this.#childrenNode = this.#clip.content;
    if (!scroll) return;
    this.#scrollPane = new ScrollPane(this, this.#childrenNode, scroll);
    this.watchChildren();
  }

  /**
   * After this call, `arrangeChildren` runs each time a child moves, is resized, shown or hidden. Call this before adding
   * children.
   */
  protected watchChildren(): void {
    this.#watchesChildren = true;
  }

  /**
   * Runs when a child has been added or removed. If the children form a stack, closes its gaps. Also updates how far the
   * component scrolls.
   */
  protected arrangeChildren(): void {
    this.#stack?.arrange(this.#children.filter(child => !child.parentGroup));
    const pane = this.#scrollPane;
    if (!pane) return;
    const ends = this.#children
      .filter(child => child.displayObject.visible)
      .map(child => (pane.vertical ? child.cornerY + child.height : child.cornerX + child.width));
    pane.setContentLength(Math.max(0, ...ends));
  }

  protected override onResize(): void {
    const { width, height } = this;
    this.#clip?.setSize(width, height);
    if (!this.#assembly) return;
    const { data, children } = this.#assembly;
    const { touchSize } = data;
    if (touchSize) {
      const [x, y] = [width, height].map(side => Math.max(0, (touchSize - side) / 2));
      this.displayObject.touchArea = { x: -x, y: -y, width: width + 2 * x, height: height + 2 * y };
    }
    for (const child of children) {
      if (child.object.parent === this) child.followParentSize(width - data.width, height - data.height);
    }
    this.arrangeChildren();
  }

  /**
   * Inserts the node directly before the next child's node. It can't use `index` for the node, because skeletons can lie
   * between the children's nodes.
   */
  #insertNode(node: Node, index: number): void {
    const parentNode = this.#childrenNode;
    const next = this.#children[index + 1]?.displayObject;
    parentNode.addChild(node);
    if (next?.parent === parentNode) parentNode.setChildIndex(node, parentNode.getChildIndex(next));
  }

  #applyPages(changed?: Controller): void {
    for (const child of this.#assembly!.children) child.applyPages(this.#controllers, changed);
  }

  #makePressable({ data, children }: Assembly): void {
    const isButton = data.kind === 'button';
    const scale = data.pressScale ?? (isButton ? 0.95 : 1);
    if (!isButton && scale === 1 && !children.some(child => child.data.pressed)) return;
    const node = this.displayObject;
    this.#childrenNode = node.addChild(new Node());
    new PressLook({
      node,
      face: this.#childrenNode,
      scale,
      children,
      controller: this.getController('button'),
    });
  }

  #makeTransitions({ transitions }: ComponentData): void {
    if (!transitions) return;
    const itself = new DesignedChild(this, { kind: 'anchor', name: '' });
    const find = (name: string | undefined) => {
      const target = name ? this.designedChild(name) : itself;
      if (!target) throw new Error(`A transition of "${this.componentName}" moves "${name}", which it lacks`);
      return target;
    };
    this.#transitions = transitions.map(data => new Transition(data, find));
    transitions.forEach(({ autoPlay }, index) => {
      if (autoPlay) this.#transitions[index].play({ times: autoPlay });
    });
  }
}
