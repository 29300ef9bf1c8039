import { sizeOfBody } from '../compiler/placing.ts';
import type { Body, Child, Options, Size } from '../language/types.ts';
import { kindOf, type Listed, type ListedChild, type ListedKind } from '../names.ts';
import { namesIn } from './tables/byName.ts';
import { SHOWN } from './tables/pages.ts';

/** For a controller whose pages the list doesn't tell. */
const USUAL_PAGES = 3;

/** An automatic layout while it is made: what has been placed, and which listed children still wait. */
export class Sketch {
  readonly controllers: Record<string, string[]> = {};
  readonly children: Record<string, Child> = {};
  private waiting: ListedChild[];
  private decorations = 0;

  constructor(
    readonly listed: Listed,
    private readonly bodyNamed: (component: string) => Body | undefined,
  ) {
    this.waiting = listed.children;
    for (const [name, meanings] of Object.entries(listed.controllers)) {
      if (name === 'button') continue;
      const count = meanings.length ? Math.max(2, meanings.length) : USUAL_PAGES;
      this.controllers[name] = Array.from({ length: count }, (_, page) => `${page}`);
    }
  }

  sizeOf(component: string): Size {
    return sizeOfBody(this.bodyNamed(component) ?? {});
  }

  /** A described button need not have a title that can be told words. */
  hasTitle(component: string): boolean {
    return this.bodyNamed(component)?.children?.title?.kind === 'text';
  }

  /** The page on which a tab looks chosen, or the first on which it doesn't. */
  pageOfTab(component: string, chosen: boolean): Options['page'] {
    const { controllers = {}, children } = this.bodyNamed(component)!;
    const [name, looks] = Object.entries(children?.face?.options.when ?? {})[0] ?? [];
    const page = name && controllers[name].find(page => Boolean(looks![page]?.visible) === chosen);
    return page ? { [name]: page } : undefined;
  }

  /** Hands out the waiting children that pass the test; the caller places them. */
  take(test: (child: ListedChild, kind: ListedKind) => unknown = () => true): ListedChild[] {
    const taken = this.waiting.filter(child => test(child, kindOf(child)));
    this.waiting = this.waiting.filter(child => !taken.includes(child));
    return taken;
  }

  add(name: string, child: Child): void {
    this.take(waiting => waiting.name === name);
    this.children[name] = child;
  }

  /** Adds what the game never reads. */
  decorate(child: Child): void {
    this.add(`n${900 + this.decorations++}`, child);
  }

  /** Takes over a piece's children, and returns the rest of it. */
  adopt({ component }: Child): Body {
    const { children = {}, ...body } = component as Body;
    for (const [name, child] of Object.entries(children)) this.add(name, child);
    return body;
  }

  change(name: string, options: Options): void {
    const child = this.children[name];
    const when = { ...child.options.when, ...options.when };
    this.children[name] = { ...child, options: { ...child.options, ...options, when } };
  }

  /** A table's entry for a child of this component: its own, else the one for all of that name. */
  entry<Value>(table: Map<string, Value>, child: string): Value | undefined {
    return table.get(`${this.listed.name}.${child}`) ?? table.get(child);
  }

  isIn(names: Set<string>, child: string): boolean {
    return names.has(`${this.listed.name}.${child}`) || names.has(child);
  }

  pagesOf(child: string): Record<string, number[]> | undefined {
    for (const controller of Object.keys(this.controllers)) {
      const shown = SHOWN[`${this.listed.name}.${controller}`] ?? [];
      const pages = shown.flatMap((names, page) => (namesIn(names).includes(child) ? [page] : []));
      if (pages.length) return { [controller]: pages };
    }
    return undefined;
  }
}
