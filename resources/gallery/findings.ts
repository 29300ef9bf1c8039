import {
  Button,
  Component,
  Graph,
  Image,
  InputField,
  Loader,
  TextField,
  type UIObject,
} from '../../src/ui/index.ts';

const MIN_LETTER_SIZE = 18;
const MIN_TOUCH_SIZE = 80;
const ROUNDING_MARGIN = 0.5;

/** Returns the problems of a component. `pages` contains the component several times, each time on another page. */
export function findProblems(pages: Component[]): string[] {
  const shown = pages.flatMap(page => partsOf(page, page.componentName, 1));
  const findings = shown.flatMap(part => problemsOf(part).map(fault => `${part.path} ${fault}`));
  if (!shown.some(({ object }) => isContent(object))) findings.push(`${pages[0].componentName} is empty`);
  return [...new Set(findings)];
}

interface Part {
  object: UIObject;
  path: string;
  scale: number;
}

function partsOf(object: UIObject, path: string, scale: number): Part[] {
  if (!object.displayObject.visible) return [];
  const children = object instanceof Component ? object.children : [];
  const inner = children.flatMap(child =>
    partsOf(child, `${path}.${child.name || 'item'}`, scale * Math.abs(child.scaleY)),
  );
  return [{ object, path, scale }, ...inner];
}

function problemsOf({ object, scale }: Part): string[] {
  // An object with scale 0 is invisible until a transition enlarges it, so it has no problems yet.
  if (scale === 0) return [];
  if (object instanceof TextField) {
    const size = object.drawnFontSize * scale;
    return [
      ...(object.overflows ? [`overflows with "${object.shownText}"`] : []),
      ...(size + ROUNDING_MARGIN < MIN_LETTER_SIZE ? [`has letters of ${Math.round(size)} px`] : []),
    ];
  }
  const { touchArea } = object.displayObject;
  if (!(touchArea || object instanceof Button || object instanceof InputField)) return [];
  // An overlay with a hole has an empty touch area, because only its dark part takes taps.
  if (touchArea?.width === 0) return [];
  const { width, height } = touchArea ?? object;
  const narrowest = Math.min(width, height) * scale;
  return narrowest + ROUNDING_MARGIN < MIN_TOUCH_SIZE
    ? [`has a touch area of ${Math.round(narrowest)} px`]
    : [];
}

/** True if the object shows something, or is an empty place that the game fills. */
function isContent(object: UIObject): boolean {
  if (!object.width || !object.height) return false;
  if (object instanceof Image) return object instanceof Loader || object.url !== '';
  if (object instanceof Component) return object.name !== '' && object.numChildren === 0;
  return object instanceof TextField || object instanceof InputField || object instanceof Graph;
}
