/*
 * Tests windows, the modal layer, the tap shield and pop-ups together on a simulated stage. Each
 * test gets two closed modal dialogs, which log their hooks into one shared list, and drives them
 * with taps, time and screen sizes from the host. The order of the root's children, read by name,
 * shows what lies in front.
 */
import { expect, test, vi } from 'vitest';
import { stageWith } from '../../../tests/ui/stageWith.ts';

async function windows() {
  const stage = await stageWith({
    main: { width: 720, height: 1280, children: [] },
    panel: {
      width: 720,
      height: 1280,
      children: [
        { kind: 'anchor', name: 'foot', y: 1180, width: 100, height: 100, move: 1 },
        { kind: 'anchor', name: 'tip', width: 200, height: 100, visible: false },
      ],
    },
  });
  const { ui, engine } = stage;
  const hooks: string[] = [];
  class Dialog extends ui.Window {
    hideTime = 0;
    constructor(name: string) {
      super();
      this.name = name;
      this.modal = true;
      this.contentPane = ui.createObject('test', 'panel');
    }
    override init() {
      // Logs isShowing as well, to prove that the window is already on the root when init runs.
      hooks.push(`init ${this.isShowing}`);
      super.init();
    }
    protected override onInit() {
      hooks.push('onInit');
      this.contentPane.setSize(ui.uiRoot.width, ui.uiRoot.height);
      this.setPivot(0.5, 0.5);
    }
    protected override onShown() {
      hooks.push('onShown');
    }
    protected override doHideAnimation() {
      // Uses hideImmediately itself with this as its owner, not a closure: show clears exactly
      // that pair when it interrupts the closing animation.
      if (this.hideTime) engine.timers.once(this.hideTime, this.hideImmediately, this);
      else super.doHideAnimation();
    }
    protected override onHide() {
      hooks.push(`onHide ${this.isShowing}`);
    }
  }
  stage.main.name = 'scene';
  ui.uiRoot.modalLayer.name = 'dark';
  const layers = () => ui.uiRoot.children.map(child => child.name).join(' ');
  return { ...stage, root: ui.uiRoot, a: new Dialog('a'), b: new Dialog('b'), hooks, layers };
}

test('showing an open window or hiding a closed window calls no hooks', async () => {
  const { a, hooks } = await windows();
  // The first hide finds a closed window, the second show only raises an open one, and the second
  // hide again finds it closed. The last show skips init, which runs once per window.
  for (const step of ['hide', 'show', 'show', 'hide', 'hide', 'show'] as const) a[step]();
  expect(hooks).toEqual(['init true', 'onInit', 'onShown', 'onHide false', 'onShown']);
});

test('the modal layer lies behind the top window and blocks taps on everything below', async () => {
  const { a, b, main, layers, host } = await windows();
  const tapped = vi.fn();
  main.onClick(tapped);
  a.show();
  b.show();
  expect(layers()).toBe('scene a dark b');
  a.show();
  // Showing an open window moves it to the front, and the modal layer follows to just behind it.
  expect(layers()).toBe('scene b dark a');
  a.hide();
  host.tap(300, 300);
  expect(layers()).toBe('scene dark b');
  b.hide();
  // The tap before this one was blocked while b was open. Now no modal window is left, so this is
  // the only one that reaches the scene.
  host.tap(300, 300);
  expect([layers(), tapped.mock.calls.length]).toEqual(['scene', 1]);
});

// The shield is a square of 100 around the first tap and lasts 200 ms. At 120 ms it covers x from
// 250 to 350, so 320 is blocked and 500 is not; at 250 ms it is gone.
test.each([
  { second: 'at once on the same spot', afterMs: 120, x: 320, taps: 0 },
  { second: 'at once elsewhere', afterMs: 120, x: 500, taps: 1 },
  { second: 'a moment later', afterMs: 250, x: 300, taps: 1 },
])(
  'after a tap has closed a window, only a quick second tap on the same spot is ignored: $second',
  async ({ afterMs, x, taps }) => {
    const { a, main, host } = await windows();
    const tapped = vi.fn();
    main.onClick(tapped);
    // The window closes during the tap itself. The root remembers from the press which view was
    // touched, sees that it has been removed, and places the shield.
    a.contentPane.onClick(a.hide, a);
    a.show();
    host.tap(300, 300);
    await host.advance(afterMs);
    host.tap(x, 300);
    expect([a.isShowing, tapped.mock.calls.length]).toEqual([false, taps]);
  },
);

test('a window counts as open until its closing animation has ended', async () => {
  const { a, host } = await windows();
  a.hideTime = 400;
  a.show();
  a.hide();
  expect(a.isShowing).toBe(true);
  await host.advance(420);
  expect(a.isShowing).toBe(false);
});

test('a window that is shown during its closing animation opens again and stays open', async () => {
  const { a, hooks, host } = await windows();
  a.hideTime = 400;
  a.show();
  a.hide();
  await host.advance(200);
  a.show();
  // Runs well past the 400 ms of the interrupted animation: if its timer were still pending, it
  // would close the reopened window.
  await host.advance(1000);
  // The interrupted closing is completed first, so onHide comes before the new onShown.
  expect([a.isShowing, hooks.slice(-2)]).toEqual([true, ['onHide false', 'onShown']]);
});

test('when the screen changes its size, all windows adopt the new size, even those that are closed', async () => {
  const { a, b, root, host } = await windows();
  a.show();
  b.show();
  b.hide();
  host.resize(1560);
  b.show();
  // The height grows from 1280 to 1560, and the anchor moves by the full 280, from 1180 to 1460.
  // Window b was closed meanwhile and gets the new size when it is added to the root again.
  expect([a, b].map(window => window.contentPane.getChild('foot')!.y)).toEqual([1460, 1460]);
  b.setScale(0.8);
  // The pivot set in onInit is the middle, so scaling leaves the centre at half of 720 by 1560.
  expect(b.contentPane.stageCenter()).toEqual({ x: 360, y: 780 });
  expect(root.modalLayer.stageBounds()).toEqual({ x: 0, y: 0, width: 720, height: 1560 });
});

test('a pop-up closes with a tap elsewhere or with its window, and can be shown again', async () => {
  const { a, root, host } = await windows();
  const tip = a.contentPane.getChild('tip')!;
  a.show();
  root.showPopup(tip, { x: 100, y: 100 });
  // Lies inside the pop-up, which covers 200 by 100 from its corner at (100, 100), so the press
  // leaves it open.
  host.tap(150, 150);
  expect([tip.shown, tip.localToStage()]).toEqual([true, { x: 100, y: 100 }]);
  host.tap(500, 500);
  expect(tip.shown).toBe(false);
  // The pop-up has no parent now, so the root still knows its owner from the first call. That is
  // why hiding the window closes it below.
  root.showPopup(tip);
  expect(tip.shown).toBe(true);
  a.hide();
  expect(tip.shown).toBe(false);
});
