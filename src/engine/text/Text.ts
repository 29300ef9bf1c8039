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

const SHRINK_STEP = 0.95;
const SMALLEST_WRAPPED_SCALE = 0.3;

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
  private shrinks = false;

  private layout!: TextLayout;
  private fitScale = 1;
  private fontsLoaded = 0;

  /** Contains the letters. Its position and scale follow from the alignment and from `shrink`. */
  private readonly block = this.addChild(new Container());
  private drawnLayout?: TextLayout;
  private drawnResolution = 0;

  constructor(style: Partial<TextStyle> = {}, { changing = false } = {}) {
    super();
    this.blocking = true;
    this.currentStyle = restyled(DEFAULT_STYLE, style);
    this.measure();

    const { surface } = platform();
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

  set runs(runs: readonly TextRun[]) {
    const { currentRuns } = this;
    if (runs.length === currentRuns.length && runs.every((run, at) => sameRun(run, currentRuns[at]))) return;
    this.currentRuns = runs;
    this.measure();
  }

  get style(): Readonly<TextStyle> {
    return this.currentStyle;
  }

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

  set wrap(value: boolean) {
    this.wraps = value;
    this.measure();
  }

  /** Makes the letters smaller if they don't fit into the box. */
  get shrink(): boolean {
    return this.shrinks;
  }

  set shrink(value: boolean) {
    this.shrinks = value;
    this.measure();
  }

  /** The width of the letters without their outline. `width` is the width of the box. */
  get textWidth(): number {
    return this.layout.width * this.fitScale;
  }

  get textHeight(): number {
    return this.layout.height * this.fitScale;
  }

  get lines(): string[] {
    return this.layout.lines.map(line => line.map(glyph => glyph.letter).join(''));
  }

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
    if (this.destroyed) return;
    this.fontsLoaded = loader.fontsLoaded;
    this.fit();
    super.setSize(this.boxWidth ?? this.textWidth, this.boxHeight ?? this.textHeight);
    const { align, verticalAlign } = this.currentStyle;
    this.block.scale.set(this.fitScale);
    this.block.position.set(
      (this.width - this.textWidth) * ALIGN_SHARES[align],
      (this.height - this.textHeight) * ALIGN_SHARES[verticalAlign],
    );
  }

  private fit(): void {
    const { boxWidth = Infinity, boxHeight = Infinity, currentRuns, currentStyle } = this;
    const layOutAt = (scale: number) => {
      this.fitScale = scale;
      this.layout = layOut(currentRuns, currentStyle, this.wraps ? boxWidth / scale : Infinity);
    };
    layOutAt(1);
    if (!this.shrinks) return;
    if (!this.wraps) {
      if (this.layout.width > boxWidth) this.fitScale = boxWidth / this.layout.width;
      return;
    }
    while (
      this.layout.lines.length > 1 &&
      this.textHeight > boxHeight &&
      this.fitScale > SMALLEST_WRAPPED_SCALE
    ) {
      layOutAt(this.fitScale * SHRINK_STEP);
    }
  }

  private draw(lettering: Lettering, surface: Surface): void {
    if (this.fontsLoaded !== loader.fontsLoaded) this.measure();
    const { resolution } = surface;
    const upToDate =
      this.drawnLayout === this.layout && this.drawnResolution === resolution && lettering.isValid;
    if (upToDate || !this.shown) return;
    this.drawnLayout = this.layout;
    this.drawnResolution = resolution;
    lettering.show(this.layout, this.currentStyle, surface);
  }
}

function sameRun(a: TextRun, b: TextRun): boolean {
  return a.text === b.text && a.color === b.color && a.size === b.size && a.bold === b.bold;
}
