import type { TextStyle } from '../../engine/index.ts';
import type { PackageData, TextStyleData } from '../package/format.ts';
import { uiConfig } from '../uiConfig.ts';

const DEFAULT_LINE_HEIGHT = 1.3;
/** The engine's line height if `leading` is 0, as a multiple of the font size. */
const LINE_HEIGHT_WITHOUT_LEADING = 1.25;

export function styleNamed(pack: PackageData, name: string): TextStyleData {
  const style = pack.styles[name];
  if (!style) throw new Error(`The UI package "${pack.name}" has no text style "${name}"`);
  return style;
}

/**
 * Converts a text style of a UI package for the engine. `shipped` are the game's own fonts, used for characters that the
 * style's font lacks.
 */
export function toEngineStyle(style: TextStyleData, shipped: readonly string[]): Partial<TextStyle> {
  return {
    font: [...new Set([style.font ?? shipped[0], ...shipped, uiConfig.defaultFont])],
    size: style.size,
    color: style.fill,
    bold: style.bold ?? false,
    thicken: style.thicken ?? 0,
    edgeColor: style.edge?.color,
    edgeWidth: (style.edge?.width ?? 0) / 2,
    drop: style.drop ?? 0,
    letterSpacing: style.spacing ?? 0,
    leading: ((style.lineHeight ?? DEFAULT_LINE_HEIGHT) - LINE_HEIGHT_WITHOUT_LEADING) * style.size,
  };
}
