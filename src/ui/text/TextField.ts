import { Text, type TextRun } from '../../engine/index.ts';
import { UIObject } from '../object/UIObject.ts';
import type { Look, PackageData, TextData, TextStyleData } from '../package/format.ts';
import { parseMarkup } from './markup.ts';
import { styleNamed, toEngineStyle } from './styles.ts';

const ALIGN_SHARES = { left: 0, top: 0, center: 0.5, middle: 0.5, right: 1, bottom: 1 };
/** In px. A text can exceed its box by this much, because devices measure text slightly differently. */
const MEASURING_TOLERANCE = 1;
/** The first and last line contain some empty space, which may lie outside the box. In shares of the font size. */
const HEIGHT_TOLERANCE_IN_FONT_SIZES = 0.25;

/** A text in a box. Its sizes, such as `textWidth`, are up to date as soon as the text is set. */
export class TextField extends UIObject {
  readonly #pack: PackageData;
  readonly #data: TextData;
  readonly #textNode: Text;
  readonly #shippedFonts: readonly string[];
  readonly #variables = new Map<string, string>();
  /** What the UI package or the game has changed in the named style. */
  readonly #styleChanges: Partial<TextStyleData>;
  #styleName: string;
  #text = '';
  #shownText = '';
  #isLayingOut = false;

  constructor(pack: PackageData, data: TextData) {
    super();
    this.#pack = pack;
    this.#data = data;
    this.#styleName = data.style;
    this.#styleChanges = { ...data.override };
    this.#textNode = this.displayObject.addChild(
      new Text({ align: data.align }, { changing: data.changing }),
    );
    this.#textNode.touchable = false;
    this.#textNode.wrap = data.wrap ?? false;
    this.#shippedFonts = this.#textNode.style.font;
    this.#applyStyle();
  }

  /** The text as it was set, with its markup and `{variables}`. */
  get text(): string {
    return this.#text;
  }

  set text(value: string | number | null | undefined) {
    const text = String(value ?? '');
    if (text === this.#text) return;
    this.#text = text;
    this.#layOut();
  }

  /** The text that the player sees: without markup, with variables filled in, and shortened if it was too long. */
  get shownText(): string {
    return this.#shownText;
  }

  get textWidth(): number {
    return this.#textNode.textWidth * this.#textNode.scaleX;
  }

  get textHeight(): number {
    return this.#textNode.textHeight * this.#textNode.scaleY;
  }

  /** The font size that the player sees, which is smaller than `fontSize` if the text has shrunk to fit its box. */
  get drawnFontSize(): number {
    return this.fontSize * this.#textNode.scaleX;
  }

  /** True if the text doesn't fit its box. A single line only needs to fit its width. */
  get overflows(): boolean {
    const { autoSize, wrap } = this.#data;
    const tooWide =
      (autoSize !== 'both' || Boolean(wrap)) && this.textWidth > this.width + MEASURING_TOLERANCE;
    const tooHigh =
      !autoSize &&
      this.textHeight >
        this.height + HEIGHT_TOLERANCE_IN_FONT_SIZES * this.drawnFontSize + MEASURING_TOLERANCE;
    return tooWide || (tooHigh && this.#textNode.lines.length > 1);
  }

  /** The letters' colour. For a gradient, its first colour. */
  get color(): string {
    return [this.#style.fill].flat()[0];
  }

  set color(color: string) {
    this.#changeStyle('fill', color);
  }

  get fontSize(): number {
    return this.#style.size;
  }

  set fontSize(size: number) {
    this.#changeStyle('size', size);
  }

  get font(): string {
    return this.#style.font ?? this.#shippedFonts[0];
  }

  /** Takes a font family, or the name of a text style to use the font of that style. */
  set font(name: string) {
    this.#changeStyle('font', Object.hasOwn(this.#pack.styles, name) ? this.#pack.styles[name].font : name);
  }

  /** Replaces "{name}" in the text by `value`, now and whenever a new text is set. */
  setVar(name: string, value: string | number): void {
    this.#variables.set(name, String(value));
    this.#layOut();
  }

  override applyLook(look: Look): void {
    super.applyLook(look);
    if (look.style !== undefined && look.style !== this.#styleName) {
      this.#styleName = look.style;
      this.#applyStyle();
    }
    if (look.color !== undefined) this.#changeStyle('fill', look.color || this.#data.override?.fill);
    if (look.text !== undefined) this.text = look.text;
  }

  override currentLook(named: Look): Look {
    // An empty colour means the style's own fill, which can be a gradient.
    const color = typeof this.#styleChanges.fill === 'string' ? this.#styleChanges.fill : '';
    return { ...super.currentLook(named), text: this.text, style: this.#styleName, color };
  }

  protected override onResize(): void {
    this.#layOut();
  }

  get #style(): TextStyleData {
    return { ...styleNamed(this.#pack, this.#styleName), ...this.#styleChanges };
  }

  #changeStyle<Key extends keyof TextStyleData>(key: Key, value: TextStyleData[Key] | undefined): void {
    if (value === this.#styleChanges[key]) return;
    if (value === undefined) delete this.#styleChanges[key];
    else this.#styleChanges[key] = value;
    this.#applyStyle();
  }

  #applyStyle(): void {
    this.#textNode.setStyle(toEngineStyle(this.#style, this.#shippedFonts));
    this.#layOut();
  }

  #layOut(): void {
    if (this.#isLayingOut) return;
    this.#isLayingOut = true;
    const runs = this.#parseRuns();
    this.#scaleTo(1);
    this.#showRuns(runs);
    if (this.#data.shrinkTo) this.#shrink(this.#data.shrinkTo);
    if (this.#data.ellipsis && this.overflows) this.#truncate(runs);
    if (this.#data.autoSize) this.#fitBoxToText();
    this.#alignText();
    this.#isLayingOut = false;
  }

  #parseRuns(): TextRun[] {
    let text = this.#text;
    for (const [name, value] of this.#variables) text = text.replaceAll(`{${name}}`, () => value);
    return this.#data.rich ? parseMarkup(text) : [{ text }];
  }

  #showRuns(runs: TextRun[]): void {
    this.#shownText = runs.map(run => run.text).join('');
    if (runs.some(run => run.color || run.size || run.bold)) this.#textNode.runs = runs;
    else this.#textNode.text = this.#shownText;
  }

  /**
   * Scales the drawn text instead of changing its font size, because a new font size can require painting the letters again.
   */
  #scaleTo(scale: number): void {
    this.#textNode.scale.set(scale);
    if (this.#data.wrap) this.#textNode.setBox(this.width / scale, undefined);
  }

  #shrink(least: number): void {
    if (!this.overflows) return;
    const full = this.fontSize;
    const fitting = this.#data.wrap ? full - 1 : Math.min(full - 1, (full * this.width) / this.textWidth);
    for (let size = fitting; this.overflows && size > least - 1; size--)
      this.#scaleTo(Math.max(size, least) / full);
    if (this.overflows) this.#scaleTo(Math.min(1, least / full));
  }

  #truncate(runs: TextRun[]): void {
    let [fitting, tooMany] = [0, [...this.#shownText].length];
    while (tooMany - fitting > 1) {
      const count = Math.floor((fitting + tooMany) / 2);
      this.#showRuns(truncatedRuns(runs, count));
      if (this.overflows) tooMany = count;
      else fitting = count;
    }
    this.#showRuns(truncatedRuns(runs, fitting));
  }

  #fitBoxToText(): void {
    const { autoSize, align = 'left', wrap } = this.#data;
    const width = autoSize === 'both' && !wrap ? this.textWidth : this.width;
    if (!this.anchored) this.x += (this.width - width) * ALIGN_SHARES[align];
    this.setSize(width, this.textHeight);
  }

  #alignText(): void {
    const { align = 'left', valign = 'middle', wrap } = this.#data;
    const x = wrap ? 0 : (this.width - this.textWidth) * ALIGN_SHARES[align];
    this.#textNode.position.set(x, (this.height - this.textHeight) * ALIGN_SHARES[valign]);
  }
}

/** Returns the first `count` letters and adds "…" in the style of the last letter. */
function truncatedRuns(runs: TextRun[], count: number): TextRun[] {
  const kept: TextRun[] = [];
  let left = count;
  for (const run of runs) {
    const letters = [...run.text];
    if (letters.length >= left) return [...kept, { ...run, text: `${letters.slice(0, left).join('')}…` }];
    kept.push(run);
    left -= letters.length;
  }
  return kept;
}
