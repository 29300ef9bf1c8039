/*
 * Sends drags, taps and wheel turns to a scrolling page and checks where its content comes to rest
 * and whether a tap counted. Each test builds a fresh stage through `scrolling` and advances the
 * host's clock by hand, because gliding and springing back need time. The page's children end at
 * 5000 and its view is 600 high, so it scrolls from 0 to 4400.
 */
import { expect, test, vi } from 'vitest';
import { stageWith } from '../../../tests/ui/stageWith.ts';
import type { Component, ComponentData, List } from '../index.ts';

const page: ComponentData = {
  width: 600,
  height: 600,
  scroll: 'vertical',
  controllers: [],
  children: [
    { kind: 'component', name: 'ok', component: 'button', y: 400 },
    { kind: 'list', name: 'across', item: 'button', layout: 'row', x: 300, width: 300, height: 200 },
    { kind: 'list', name: 'down', item: 'button', x: 300, y: 300, width: 300, height: 300 },
    { kind: 'anchor', name: 'middle', y: 2000, height: 100 },
    { kind: 'anchor', name: 'foot', y: 4900, height: 100 },
  ],
};

async function scrolling(frameRate?: number) {
  const stage = await stageWith(
    {
      main: { width: 720, height: 1280, children: [{ kind: 'component', name: 'page', component: page }] },
      button: {
        kind: 'button',
        width: 200,
        height: 200,
        controllers: [{ name: 'button', pages: ['up', 'down'] }],
        children: [],
      },
    },
    { frameRate },
  );
  const view = stage.child<Component>('page');
  const tapped = vi.fn();
  view.onClick(tapped);
  return { ...stage, view, pane: view.scrollPane!, tapped };
}

test('a drag releases the pressed button without a tap, but a finger that moves only a little still taps', async () => {
  const { view, pane, drag, release, tapped } = await scrolling();
  const state = view.getChild<Component>('ok')!.controllers[0];
  await drag(100, 550, 3, -8);
  expect(state.selectedPage).toBe('down');
  release();
  expect([tapped.mock.calls.length, pane.position]).toEqual([1, 0]);
  // The first 14 px only decide that this is a drag, so 114 px of finger movement scroll by 100.
  await drag(100, 550, 0, -114);
  expect(state.selectedPage).toBe('up');
  expect(pane.position).toBeCloseTo(100);
  release();
  expect(tapped).toHaveBeenCalledOnce();
});

test.each([60, 120])(
  'after a flick, the content glides on equally far at each frame rate: %d Hz',
  async rate => {
    const { view, pane, drag, release, host } = await scrolling(rate);
    const ended = vi.fn();
    view.on('scrollEnd', ended);
    await drag(100, 550, 0, -314);
    // This rest is longer than the 100 ms in which speed is measured, so the release has no speed
    // and the content stays at 300. The second drag is released at once and glides on from 600.
    await host.advance(200);
    release();
    await host.advance(500);
    expect(pane.position).toBeCloseTo(300);
    await drag(100, 550, 0, -314);
    release();
    await host.advance(4000);
    expect(pane.position).toBeCloseTo(1210, -2);
    expect(ended).toHaveBeenCalledTimes(2);
  },
);

test('a touch that stops gliding content does not count as a tap', async () => {
  const { pane, drag, release, host, tapped } = await scrolling();
  await drag(100, 550, 0, -400);
  release();
  await host.advance(100);
  const stoppedAt = pane.position;
  // The content still moves fast here, so the press itself begins a drag, which cancels the tap.
  host.tap(100, 300);
  await host.advance(1000);
  expect(pane.position).toBe(stoppedAt);
  expect(tapped).not.toHaveBeenCalled();
});

test('if the player drags the content of a scroll pane beyond its end, the content springs back', async () => {
  const { pane, drag, release, host } = await scrolling();
  await drag(100, 100, 0, 400);
  expect(pane.position).toBeCloseTo(-157, -1);
  release();
  await host.advance(1000);
  expect(pane.position).toBe(0);
  pane.position = 3900;
  // The finger brings the content to 3900 + 436 = 4336, short of the end at 4400. The glide after
  // the release carries it over.
  await drag(100, 550, 0, -450, 5);
  release();
  await host.advance(100);
  expect(pane.position).toBeGreaterThan(4400);
  await host.advance(1500);
  expect(pane.position).toBe(4400);
});

// In the last case the column can't scroll back, so the page takes the drag. It is at its own
// start too, so 100 px of drag move it by only 50.
test.each([
  ['across an inner row', [500, 100, -114, 0], [0, 100, 0]],
  ['up over an inner row', [500, 150, 0, -114], [100, 0, 0]],
  ['up over an inner column', [500, 550, 0, -114], [0, 0, 100]],
  ['down over an inner column that is at its top', [500, 350, 0, 114], [-50, 0, 0]],
])('a drag %s scrolls only one of the nested panes', async (_where, [x, y, across, down], positions) => {
  const { view, pane, drag } = await scrolling();
  const lists = ['across', 'down'].map(name => view.getChild<List>(name)!);
  // Nine buttons of 200 px overflow both lists. A pane with nothing to scroll would ignore the
  // press.
  for (const list of lists) list.numItems = 9;
  await drag(x, y, across, down);
  expect([pane, ...lists.map(list => list.scrollPane!)].map(each => Math.round(each.position))).toEqual(
    positions,
  );
});

test('a scroll pane that ignores touches can still be scrolled by code', async () => {
  const { view, pane, host, drag, release } = await scrolling();
  host.wheel(100, 100, 120);
  // Adds to the destination of the first turn, not to the position reached so far: 120 + 120 =
  // 240.
  host.wheel(100, 100, 120);
  await host.advance(500);
  expect(pane.position).toBe(240);
  view.touchable = false;
  await drag(100, 550, 0, -200);
  release();
  pane.scrollSteps(22, true);
  await host.advance(500);
  expect(pane.position).toBe(790);
  // The anchor ends at 2100, so 2100 - 600 = 1500 is the nearest position that shows all of it.
  pane.scrollToView(view.getChild('middle')!);
  expect(pane.position).toBe(1500);
  view.getChild('foot')!.removeFromParent();
  expect(pane.maxPosition).toBe(1500);
});

test('the speed of a flick does not depend on how long the finger has rested before', async () => {
  const { pane, host } = await scrolling();
  host.press(100, 550);
  await host.advance(2000);
  // Only these moves count for the speed: 100 px in 40 ms. Measured from the press, it would be
  // 150 px in 2060 ms.
  for (const y of [500, 450, 400]) {
    await host.advance(20);
    host.move(100, y);
  }
  host.release(100, 400);
  await host.advance(4000);
  expect(pane.position).toBeCloseTo(950, -2);
});

test('a ScrollView made in code scrolls to the end of its children', async () => {
  const { ui, host, drag, release } = await scrolling();
  const view = ui.uiRoot.addChild(new ui.ScrollView('vertical'));
  view.addChild(new ui.Component()).setSize(720, 1100);
  // The view is resized after it got its child, so the resize must update the range: 1100 - 1000 =
  // 100.
  view.setSize(720, 1000);
  await drag(100, 900, 0, -500);
  release();
  await host.advance(2000);
  expect(view.scrollPane!.position).toBe(100);
});
