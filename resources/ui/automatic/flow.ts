/*
 * Arranges cells in rows and calls their place functions with the final boxes. The constructor
 * sorts the cells into sections, bands and rows and so fixes the height that the flow needs; a
 * caller can read it before choosing a frame. Placing then walks from the top down, shares out
 * spare height and tells the cells how to follow a taller stage. Cells on different pages of a
 * controller can become tracks of one band.
 */
import type { Box, Options } from '../language/types.ts';

/** What stands in a row of a flow. */
export interface Cell {
  /** Sections follow each other in this order; each begins a new row. */
  section: number;
  width: number;
  height: number;
  /** Takes the height that is left over; `height` is the least. */
  stretches?: boolean;
  on?: Record<string, number[]>;
  place(box: Box, options: Options): void;
}

interface Row {
  cells: Cell[];
  height: number;
  stretches: boolean;
}

/** Rows that follow each other; several tracks take turns in one place, because they show on different pages. */
interface Band {
  /**
   * Tracks begin at the same top, and the band is as high as its highest track.
   */
  tracks: Row[][];
  height: number;
  stretches: boolean;
}

export interface Frame {
  left: number;
  top: number;
  /** More than the flow needs goes to what stretches. */
  height?: number;
  align?: 'left';
  /** How the flow's top follows a taller stage, if it ends on the lower edge. */
  move?: number;
}

const GAP_ACROSS = 12;
/**
 * The sum starts at minus one gap because a gap is added after the last length too: 40 and 60 with
 * a gap of 12 give 112. An empty list would give -12, which the maximum turns into 0.
 */
const total = (lengths: number[], gap: number) =>
  Math.max(
    0,
    lengths.reduce((sum, length) => sum + length + gap, -gap),
  );

/** Cells in centred rows from top to bottom, none over another that shows at the same time. */
export class Flow {
  readonly height: number;
  readonly stretches: boolean;
  private readonly bands: Band[];

  constructor(
    cells: Cell[],
    private readonly width: number,
    private readonly gap = 12,
  ) {
    const sections = [...new Set(cells.map(cell => cell.section))].sort((a, b) => a - b);
    this.bands = sections.flatMap(section => this.bandsOf(cells.filter(cell => cell.section === section)));
    this.height = total(
      this.bands.map(band => band.height),
      gap,
    );
    this.stretches = this.bands.some(band => band.stretches);
  }

  place(frame: Frame): void {
    const stretching = this.bands.filter(band => band.stretches);
    // Spare height is split evenly and rounded down: 101 over two stretching bands gives 50 to
    // each. The fallback to 1 avoids a division by zero when nothing stretches.
    const spare = Math.floor(((frame.height ?? this.height) - this.height) / (stretching.length || 1));
    let { top, move } = frame;
    for (const band of this.bands) {
      const height = band.height + (band.stretches ? spare : 0);
      const grows = band === stretching.at(-1);
      for (const rows of band.tracks) this.placeRows(rows, { ...frame, top, height, move }, grows);
      top += height + this.gap;
      // What comes after the last stretching band follows the taller stage in full, because that
      // band has taken up the difference.
      if (grows && move !== undefined) move = 1;
    }
  }

  private placeRows(rows: Row[], frame: Frame & { height: number }, grows: boolean): void {
    const stretching = rows.filter(row => row.stretches);
    const spare = Math.floor((frame.height - this.heightOf(rows)) / (stretching.length || 1));
    let { top, move } = frame;
    for (const row of rows) {
      const height = row.height + (row.stretches ? spare : 0);
      // In the last stretching band, the last stretching row of a track grows by the part that its
      // top doesn't already move. With move at 0.25 it grows by 0.75, and the rows below it move
      // by 1.
      const grow = grows && move !== undefined && row === stretching.at(-1) ? 1 - move : undefined;
      const free =
        this.width -
        total(
          row.cells.map(cell => cell.width),
          GAP_ACROSS,
        );
      let left = frame.left + (frame.align ? 0 : free / 2);
      for (const cell of row.cells) {
        const own = cell.stretches ? height : cell.height;
        const follow = { move, grow: cell.stretches ? grow : undefined };
        // A cell lower than its row is centred in it: 40 in a row of 100 starts 30 lower. A
        // stretching cell takes the full row height.
        cell.place([left, top + (height - own) / 2, cell.width, own], { on: cell.on, ...follow });
        left += cell.width + GAP_ACROSS;
      }
      top += height + this.gap;
      if (grow !== undefined) move = 1;
    }
  }

  private bandsOf(cells: Cell[]): Band[] {
    const byPages = new Map<string, Cell[]>();
    for (const cell of cells) {
      const key = JSON.stringify(cell.on ?? {});
      byPages.set(key, [...(byPages.get(key) ?? []), cell]);
    }
    const sets = [...byPages.values()];
    // Sets are compared by their first cells, since the cells of a set share the same pages.
    const takeTurns = sets.filter(set => sets.some(other => excludes(set[0], other[0])));
    // A set joins the turns if it excludes the earlier candidates too. With tab pages [0], [1] and
    // [0, 1] the first two become tracks, while the third excludes neither and goes to the band
    // above them.
    const turns = takeTurns.filter((set, index) =>
      takeTurns.slice(0, index).every(other => excludes(set[0], other[0])),
    );
    const always = cells.filter(cell => !turns.some(set => set.includes(cell)));
    return [always.length ? [always] : [], turns]
      .filter(tracks => tracks.length)
      .map(tracks => this.band(tracks));
  }

  private band(cellsByTrack: Cell[][]): Band {
    const tracks = cellsByTrack.map(cells => this.rowsOf(cells));
    const height = Math.max(...tracks.map(rows => this.heightOf(rows)));
    return { tracks, height, stretches: tracks.flat().some(row => row.stretches) };
  }

  private heightOf(rows: Row[]): number {
    return total(
      rows.map(row => row.height),
      this.gap,
    );
  }

  /**
   * Fills a row until the next cell no longer fits, keeping the order. In a width of 640, cells of
   * 314, 314 and 136 give two rows, as 314 + 12 + 314 is exactly 640. A cell wider than the flow
   * still gets a row.
   */
  private rowsOf(cells: Cell[]): Row[] {
    const rows: Cell[][] = [];
    for (const cell of cells) {
      const last = rows.at(-1);
      if (
        last &&
        total(
          [...last, cell].map(({ width }) => width),
          GAP_ACROSS,
        ) <= this.width
      )
        last.push(cell);
      else rows.push([cell]);
    }
    return rows.map(cells => ({
      cells,
      height: Math.max(...cells.map(cell => cell.height)),
      stretches: cells.some(cell => cell.stretches),
    }));
  }
}

/**
 * True if some controller binds both cells and their pages have none in common; a controller that
 * just one of them uses proves nothing.
 */
function excludes(one: Cell, other: Cell): boolean {
  return Object.entries(one.on ?? {}).some(([name, pages]) =>
    other.on?.[name]?.every(page => !pages.includes(page)),
  );
}
