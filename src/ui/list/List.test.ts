/*
 * Checks plain, virtual, grid and looping lists on a test stage. `listOf` builds a list with a
 * view of 300 x 500 px and rows of 90 px with gaps of 10 px, so a row starts every 100 px unless a
 * test changes this. The tests then set the count, scroll, drag or tap, and compare which rows
 * were rendered, which are in view and where they lie.
 */
import { expect, test, vi } from 'vitest';
import { stageWith } from '../../../tests/ui/stageWith.ts';
import type { List, ListData } from '../index.ts';

async function listOf(count: number, data: Partial<ListData> = {}, heightOf?: (index: number) => number) {
  const stage = await stageWith({
    main: {
      width: 720,
      height: 1280,
      children: [{ kind: 'list', name: 'list', item: 'row', width: 300, height: 500, gapY: 10, ...data }],
    },
    row: { width: 300, height: 90, children: [] },
  });
  const list = stage.child<List>('list');
  const rendered: number[] = [];
  // Must be assigned before `numItems`, which renders at once. The index kept in `data` lets
  // `seen` tell which row a reused item shows now.
  list.itemRenderer = (index, item) => {
    rendered.push(index);
    item.data = index;
    if (heightOf) item.height = heightOf(index);
  };
  list.numItems = count;
  const seen = () => list.renderedItems.map(item => item.data);
  return { ...stage, list, pane: list.scrollPane!, rendered, seen };
}

test.each([
  ['normal', false],
  ['virtual', true],
])('a %s list renders its items again when the same number of items is set again', async (_kind, virtual) => {
  const { list, rendered, pane } = await listOf(3, { virtual });
  const items = list.renderedItems;
  list.numItems = 3;
  expect(rendered).toEqual([0, 1, 2, 0, 1, 2]);
  expect(list.renderedItems.every((item, index) => item === items[index])).toBe(true);
  list.numItems = 50;
  pane.scrollBottom();
  list.numItems = 0;
  expect([list.numChildren, pane.position]).toEqual([0, 0]);
});

test('a grid fills its rows from the left and respects its padding', async () => {
  const { list, pane } = await listOf(11, {
    layout: 'grid',
    width: 700,
    gapX: 20,
    padding: { top: 5 },
    align: 'center',
  });
  // Two columns fit, as (700 + 20) / (300 + 20) is rounded down. They take 620 px, so centring
  // leaves 40 px on the left. Eleven items make six rows: 5 + 6 * 100 - 10 = 595 px, which is 95
  // px more than the view.
  expect(list.renderedItems.slice(0, 3).map(({ x, y }) => [x, y])).toEqual([
    [40, 5],
    [360, 5],
    [40, 105],
  ]);
  expect(pane.maxPosition).toBe(95);
});

test('a virtual list with 1000 rows creates only six items, and renders each row when it comes into view', async () => {
  const { list, pane, rendered, seen, tap } = await listOf(1000, { virtual: true });
  const used = new Set(list.renderedItems);
  for (let position = 0; position <= 3000; position += 30) {
    pane.position = position;
    for (const item of list.renderedItems) used.add(item);
  }
  // At position 2970 the view ends at 3470 and reaches row 34, so 35 rows are rendered, each just
  // once.
  expect(rendered).toEqual([...Array(35).keys()]);
  expect(used.size).toBe(6);
  pane.position = 2850;
  expect(seen()).toEqual([28, 29, 30, 31, 32, 33]);

  const clicked = vi.fn();
  list.onClickItem((item, index) => clicked(item.data, index));
  tap(list.itemAt(30)!);
  // Row 30 is only the third child here, so its index must come from its slot.
  expect(clicked.mock.calls).toEqual([[30, 30]]);
});

test('if a list becomes shorter, it scrolls back to its last rows', async () => {
  const { list, pane, seen, rendered } = await listOf(1000, { virtual: true });
  pane.scrollBottom();
  rendered.length = 0;
  list.numItems = 7;
  // Seven rows are 690 px long, so the position falls to 190. Row 1 ends exactly there and is no
  // longer in view.
  expect(seen()).toEqual([2, 3, 4, 5, 6]);
  expect(rendered).toEqual(seen());
});

test.each([
  [false, 300],
  [true, 300],
  [true, 20],
])(
  'a list with rows of different heights can scroll exactly to its last row: animated %s, smallest height %d',
  async (animated, height) => {
    const { list, host } = await listOf(100, { virtual: true }, index => height + (index % 3) * 10);
    list.scrollToView(99, animated);
    await host.advance(500);
    const last = list.itemAt(99)!;
    expect(last.localToStage(0, last.height).y).toBeCloseTo(500);
    // The gap is 10 px. A first row that starts lower would leave a hole at the top.
    expect(list.renderedItems[0].localToStage().y).toBeLessThanOrEqual(10);
  },
);

test('scrolling back over rows that are taller than designed does not make the view jump', async () => {
  const { list, pane } = await listOf(100, { virtual: true }, () => 200);
  list.scrollToView(50, false, true);
  expect(list.itemAt(50)!.localToStage().y).toBe(0);
  pane.position -= 50;
  // Row 49 grows from 90 to 200 px when it is rendered. If the position didn't move by the same
  // 110 px, row 50 would jump to 160.
  expect(list.itemAt(50)!.localToStage().y).toBe(50);
  expect(list.itemAt(49)!.localToStage().y).toBe(-160);
});

test('a looping list scrolls endlessly in both directions, and emits scrollEnd when it stops', async () => {
  const { list, host, drag, release } = await listOf(3, { layout: 'row', loop: true, gapX: 10 });
  const stops: number[] = [];
  list.on('scrollEnd', () => stops.push(list.firstIndexInView));
  list.scrollItems(-1);
  for (let step = 0; step < 4; step++) {
    list.scrollItems(1, true);
    await host.advance(1000);
  }
  await drag(200, 50, -80, 0, 4);
  release();
  await host.advance(1000);
  // The first stop is the jump back from item 0 to item 2, the next four are the animated steps,
  // and the last follows the drag. One item fills the view exactly, so no second one is created at
  // rest.
  expect(stops).toEqual([2, 0, 1, 2, 0, 1]);
  expect(list.renderedItems.map(item => [item.data, item.localToStage().x])).toEqual([[1, 0]]);
});
