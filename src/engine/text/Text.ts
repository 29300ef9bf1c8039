/*
 * Keeps a text's runs, style and box, and turns them into a layout as soon as one of them changes.
 * `measure` is the single place that builds the layout, sizes the node and aligns the block of
 * letters in it. Painting happens later, in the render callback, which compares the current layout
 * object with the one drawn last. A change therefore reaches the screen only if it goes through
 * `measure`.
 */
import { loader } from '../load/loader.ts';
import { Container } from '../pixi.ts';
import { platform } from '../platform/current.ts';
import type { Surface } from '../platform/Platform.ts';
import { Node } from '../stage/Node.ts';
import { ALIGN_SHARES, layOut, type TextLayout } from './layout.ts';
import type { Lettering } from './lettering.ts';
import { PaintedLettering } from './PaintedLettering.ts';
import { StampedLettering } from './StampedLettering.ts';
import { DEFAULT_STYLE, restyled, type TextRun, type TextStyle } from './TextStyle.ts';

/**
 * A text on the stage. Its size is known at once, but its letters are painted only when they become visible. Set `changing` for
 * texts that change while they are shown, such as counters.
 */
export class Text extends Node {
  private currentStyle: TextStyle;
  private currentRuns: readonly TextRun[] = [];
  private boxWidth?: number;
  private boxHeight?: number;
  private wraps = false;

  private layout!: TextLayout;
  /**
   * The loader's count at the last measurement. A different count means that letter widths may
   * have changed.
   */
  private fontsLoaded = 0;

  /** Contains the letters. Its position follows from the alignment. */
  private readonly block = this.addChild(new Container());
  /**
   * Compared by identity. Each measurement creates a new layout object, which marks the drawn
   * letters as outdated.
   */
  private drawnLayout?: TextLayout;
  private drawnResolution = 0;

  constructor(style: Partial<TextStyle> = {}, { changing = false } = {}) {
    super();
    this.blocking = true;
    this.currentStyle = restyled(DEFAULT_STYLE, style);
    this.measure();

    const { surface } = platform();
    // Without a surface, the text can still be measured, but it gets no letters and no render
    // callback.
    if (!surface) return;
    const lettering = changing ? new StampedLettering() : new PaintedLettering(this);
    this.block.addChild(lettering.view);
    this.onRender = () => this.draw(lettering, surface);
  }

  get text(): string {
    return this.currentRuns.map(run => run.text).join('');
  }

  set text(text: string) {
    this.runs = [{ text }];
  }

  get runs(): readonly TextRun[] {
    return this.currentRuns;
  }

  /**
   * Keeps the given array itself. Changing that array and assigning it again has no effect,
   * because it is then compared with itself.
   */
  set runs(runs: readonly TextRun[]) {
    const { currentRuns } = this;
    if (runs.length === currentRuns.length && runs.every((run, at) => sameRun(run, currentRuns[at]))) return;
    this.currentRuns = runs;
    this.measure();
  }

  get style(): Readonly<TextStyle> {
    return this.currentStyle;
  }

  /**
   * Lists are compared by identity, so a new `font` or `color` array counts as a change even with
   * equal contents. A change of colour alone needs a new layout too, because the glyphs carry
   * their colour.
   */
  setStyle(changes: Partial<TextStyle>): void {
    const style = restyled(this.currentStyle, changes);
    const keys = Object.keys(changes) as (keyof TextStyle)[];
    if (keys.every(key => style[key] === this.currentStyle[key])) return;
    this.currentStyle = style;
    this.measure();
  }

  get wrap(): boolean {
    return this.wraps;
  }

  /**
   * Has an effect only while the box has a width.
   */
  set wrap(value: boolean) {
    this.wraps = value;
    this.measure();
  }

  /** The width of the letters without their outline. `width` is the width of the box. */
  get textWidth(): number {
    return this.layout.width;
  }

  get textHeight(): number {
    return this.layout.height;
  }

  get lines(): string[] {
    return this.layout.lines.map(line => line.map(glyph => glyph.letter).join(''));
  }

  /**
   * Repeats the inherited getter, because a class that overrides only the setter would make the
   * property read as undefined.
   */
  override get width(): number {
    return super.width;
  }

  override set width(value: number) {
    this.setBox(value, this.boxHeight);
  }

  override get height(): number {
    return super.height;
  }

  override set height(value: number) {
    this.setBox(this.boxWidth, value);
  }

  override setSize(width: number, height = width): void {
    this.setBox(width, height);
  }

  /** Sets the box in which the letters are aligned. An undefined side becomes as long as the text needs. */
  setBox(width: number | undefined, height: number | undefined): void {
    if (width === this.boxWidth && height === this.boxHeight) return;
    this.boxWidth = width;
    this.boxHeight = height;
    this.measure();
  }

  private measure(): void {
    // A late change to a destroyed text is stored, but no longer moves or resizes anything.
    if (this.destroyed) return;
    this.fontsLoaded = loader.fontsLoaded;
    const maxWidth = (this.wraps ? this.boxWidth : undefined) ?? Infinity;
    this.layout = layOut(this.currentRuns, this.currentStyle, maxWidth);
    // Calls the inherited method, because the one of this class would turn the text's own size
    // into a fixed box.
    super.setSize(this.boxWidth ?? this.textWidth, this.boxHeight ?? this.textHeight);
    const { align, verticalAlign } = this.currentStyle;
    // A centred text of width 84 in a box of 200 begins at (200 - 84) * 0.5 = 58. If the box is
    // only 60 wide, it begins at -12 and sticks out equally on both sides.
    this.block.position.set(
      (this.width - this.textWidth) * ALIGN_SHARES[align],
      (this.height - this.textHeight) * ALIGN_SHARES[verticalAlign],
    );
  }

  private draw(lettering: Lettering, surface: Surface): void {
    // Do this before the comparison below, so that the new layout is painted in the same call.
    if (this.fontsLoaded !== loader.fontsLoaded) this.measure();
    const { resolution } = surface;
    const upToDate =
      this.drawnLayout === this.layout && this.drawnResolution === resolution && lettering.isValid;
    // A hidden text leaves the drawn state untouched, so it still counts as outdated when it
    // appears.
    if (upToDate || !this.shown) return;
    this.drawnLayout = this.layout;
    this.drawnResolution = resolution;
    lettering.show(this.layout, this.currentStyle, surface);
  }
}

/**
 * Must compare each field of a run. A change in a field left out here would be ignored.
 */
function sameRun(a: TextRun, b: TextRun): boolean {
  return a.text === b.text && a.color === b.color && a.size === b.size && a.bold === b.bold;
}
