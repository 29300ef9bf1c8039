import { stage } from '../../src/engine/index.ts';
import { FOLDERS } from '../../src/game/view/fui/folders.ts';
import {
  Component,
  createObject,
  getPackage,
  List,
  ProgressBar,
  TextField,
  type UIObject,
} from '../../src/ui/index.ts';
import type { Exhibit, View } from './Exhibit.ts';

const LIST_ITEMS = 12;
const DESIGNED_HEIGHT = 1280;

/** Sample texts, chosen by the name of the text field: a usual one, and the longest that the game could write. */
const SAMPLES: [name: RegExp, usual: string, long: string][] = [
  [/name|nick/i, '青云子', '云深不知处的小道士'],
  [/time|countdown/i, '03:25', '23:59:59'],
  [/money|cash|red|yuan/i, '0.3元', '-1286.55元'],
  [/desc|tip|word|content|talk/i, '修为精进', '再观看1200次视频并连续登录20天即可立即提现'],
  [/./, '88', '9999万'],
];

/**
 * Returns an exhibit for each component with a description. It shows the component as it is created, and then with each other
 * page of each controller.
 */
export function componentExhibits(packageName: string): Exhibit[] {
  const described = Object.entries(getPackage(packageName).components).filter(([name]) => FOLDERS[name]);
  return described.map(([name, { controllers = [] }]) => ({
    shelf: `ui/${FOLDERS[name]}`,
    name,
    views(longTexts) {
      const view = (controller?: string, page = 0, pageName = ''): View => {
        const component = createObject(packageName, name);
        if (controller) component.getController(controller)!.selectedIndex = page;
        if (component.height === DESIGNED_HEIGHT) component.height = stage.height;
        fillWithSamples(component, longTexts);
        const caption = controller ? `${controller}: ${pageName || page}` : name;
        return { caption, node: component.displayObject, component };
      };
      const pages = controllers
        .filter(controller => controller.name !== 'button')
        .flatMap(({ name, pages, selected = 0 }) =>
          pages.flatMap((pageName, page) => (page === selected ? [] : view(name, page, pageName))),
        );
      return [view(), ...pages];
    },
  }));
}

/** Fills texts, progress bars and lists with samples, because the game's code doesn't run in the gallery. */
function fillWithSamples(object: UIObject, long: boolean): void {
  if (object instanceof TextField && (!object.text || (long && isNumber(object)))) {
    const [, usual, worst] = SAMPLES.find(([name]) => name.test(object.name))!;
    object.text = long ? worst : usual;
  }
  if (object instanceof ProgressBar) object.value = object.max * (long ? 1 : 0.62);
  if (object instanceof List && !object.numItems) {
    object.itemRenderer = (_, item) => fillWithSamples(item, long);
    object.numItems = object.scrollPane ? LIST_ITEMS : 3;
  } else if (object instanceof Component) {
    for (const child of object.children) fillWithSamples(child, long);
  }
}

/**
 * True if the text is a sample number that the game will replace. Fields that are too narrow for more than one digit don't
 * count.
 */
const isNumber = ({ text, width, fontSize }: TextField) =>
  /^\+?[\d.:/]+元?$/.test(text) && width > 2 * fontSize;
