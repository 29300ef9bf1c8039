import { callSafely } from '../../engine/index.ts';
import type { ControllerData } from '../package/format.ts';

/**
 * A named set of pages, one of which is selected. When the page changes, the component's children change as the UI package
 * defines. `Page` is the type of the pages' names.
 */
export class Controller<Page extends string = string> {
  readonly name: string;
  readonly pages: readonly string[];
  readonly #onChange: (controller: Controller) => void;
  #index: number;

  constructor(data: ControllerData, onChange: (controller: Controller) => void) {
    this.name = data.name;
    this.pages = data.pages;
    this.#index = data.selected ?? 0;
    this.#onChange = onChange;
  }

  get selectedIndex(): number {
    return this.#index;
  }

  set selectedIndex(index: number) {
    if (index === this.#index) return;
    // Report an unknown page, but continue. In a test, the reported exception makes the test fail.
    if (this.pages[index] === undefined)
      callSafely(() => {
        throw new Error(`The controller "${this.name}" has no page ${index}`);
      });
    this.#index = index;
    this.#onChange(this);
  }

  get selectedPage(): Page | undefined {
    return this.pages[this.#index] as Page | undefined;
  }

  set selectedPage(name: Page) {
    this.selectedIndex = this.pages.indexOf(name);
  }
}
