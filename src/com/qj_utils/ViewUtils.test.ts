/*
 * Runs the view helpers against real nodes and UI objects on a headless host. Animations progress
 * when a test advances the host's clock, so positions and label texts can be checked at exact
 * moments, midway as well as at the end.
 */
import { expect, test } from 'vitest';
import { Node, silhouette } from '../../engine/index.ts';
import { startHeadless } from '../../engine/platform/headless/startHeadless.ts';
import { Component } from '../../ui/index.ts';
import { ViewUtils } from './ViewUtils.ts';

const host = startHeadless();

test('a node can be moved to the front and removed, and removing the node again only writes a log line', () => {
  const [parent, low, high] = [new Node(), new Node(), new Node()];
  parent.addChild(low, high);
  ViewUtils.transChildToTop(low);
  expect(parent.children.indexOf(low)).toBe(1);
  for (const view of [low, low, undefined]) ViewUtils.removeSelf(view);
  expect(parent.children).toHaveLength(1);
  // Two lines, because the second removal of `low` and the undefined view both lack a parent.
  expect(host.logs.filter(line => line.text.endsWith('找不到父对象'))).toHaveLength(2);
});

test('a UI object can be moved to the front, turned grey, and given its colours back', () => {
  const [panel, low, high] = [new Component(), new Component(), new Component()];
  panel.addChild(low);
  panel.addChild(high);
  ViewUtils.transChildToTop(low);
  expect(panel.children.indexOf(low)).toBe(1);
  ViewUtils.grayed(low);
  expect(low.displayObject.colorMatrix).toEqual(silhouette(100));
  ViewUtils.grayed(low, true);
  expect(low.displayObject.colorMatrix).toBeNull();
});

test('a shaken view returns to its place, even if another shake is requested meanwhile', async () => {
  const view = { x: 100, y: 200 };
  // The second round shows that a finished shake clears the running one; otherwise the next
  // request would be ignored.
  for (let round = 0; round < 2; round++) {
    ViewUtils.shakeScreen(view, 10, 20);
    await host.advance(80);
    expect(view).toEqual({ x: 110, y: 220 });
    // This request comes at the peak of the first movement. If it were accepted, it would take
    // 110, 220 as its starting place and end there.
    ViewUtils.shakeScreen(view, 10, 20);
    await host.advance(1000);
    expect(view).toEqual({ x: 100, y: 200 });
  }
});

test('animated numbers start at the shown value and end at the exact cent or whole number', async () => {
  const [money, coins] = [{ text: '¥0.09元' }, { text: 'x100' }];
  ViewUtils.TextJumpTo(money, 0.29, null, 300, 2, '¥', '元');
  ViewUtils.IntJumpTo(coins, 5, 'x');
  await host.advance(150);
  // Halfway through 300 ms, 0.09 to 0.29 has reached 0.19, and 100 to 5 has reached 52.5, which is
  // cut to 52.
  expect([money.text, coins.text]).toEqual(['¥0.19元', 'x52']);
  await host.advance(200);
  expect([money.text, coins.text]).toEqual(['¥0.29元', 'x5']);
});
