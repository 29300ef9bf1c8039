import { expect, test } from 'vitest';
import { PREPARED_SAVES } from '../../hosts/saves.ts';
import type { WindowClass } from '../../src/game/control/screens.ts';
import type { Component } from '../../src/ui/index.ts';
import { play } from '../player/play.ts';
import { withoutBlessings } from '../player/steps.ts';

const VIEWS = import.meta.glob<{ default?: WindowClass<unknown> }>([
  '../../src/game/view/**/*.ts',
  '!../../src/game/view/**/*.test.ts',
]);

/** The parameters of windows that don't accept `COMMON_PARAMETER`. */
const PARAMETERS: Record<string, unknown> = { WinWork: 1 };
/** Has the fields that any window needs in its parameter. */
const COMMON_PARAMETER = {
  id: 1,
  type: 1,
  has: true,
  count: 1,
  value: 1,
  redBagValue: 1,
  coin: 1,
  config: { id: 1 },
  callBack() {},
};

/** The buttons that close windows. If a window has several of them, the first of this list must close it. */
const EXITS =
  `btn_close btn_back btnClose btn_five_close btn_sure btn_giveup btn_noNeed btn_no btn_GetCash btn_get
  btn_singleGet btn_accept btn_goonGame btn_nextQuestion n74 n73`.split(/\s+/);

/** Long enough for closing animations, and for the opening of a red packet. */
const CLOSES_WITHIN_MS = 2000;

/** Returns the paths of the objects to tap, one after the other, to close the window with this panel. */
function wayOut(panel: Component): string[] {
  const { componentName } = panel;
  // Here, the player must open one of five packets before the button appears.
  if (componentName === 'winCashLottery') return ['winCashLottery.red1', 'winCashLottery.btn_cash'];
  const exit = EXITS.find(name => panel.getChild(name));
  // A closed red packet has no button. It closes when the player taps the packet to open it.
  return [exit ? `${componentName}.${exit}` : componentName];
}

test('every window can be closed with its own button', async () => {
  // Otherwise this test would succeed if it found no windows.
  expect.hasAssertions();
  // The windows of dramas and of the quiz close by themselves if the player has neither.
  const save = { ...PREPARED_SAVES.settled, wifeDramaID: 1, judge_curStartTime: 1 };
  const player = withoutBlessings(await play({ save, frameRate: 20 }));
  const { uiRoot } = await import('../../src/ui/index.ts');
  const { default: WindowBase } = await import('../../src/game/view/windows/WindowBase.ts');
  for (const load of Object.values(VIEWS)) {
    const { default: type } = await load();
    if (!(type?.prototype instanceof WindowBase)) continue;
    await player.open(type.name, PARAMETERS[type.name] ?? COMMON_PARAMETER);
    expect(player.classesShown).toContain(type.name);
    // Other windows can follow, such as the one that pays the reward. But none may come back again and again.
    for (let closed = 0; player.windows.length; closed++) {
      expect(closed).toBeLessThan(9);
      const front = uiRoot.windows.at(-1)!;
      const taps = wayOut(front.contentPane);
      for (const path of taps) await player.tapWhenThere(path);
      const reportOpenWindow = () => {
        throw new Error(`${front.constructor.name} is still open after a tap on "${taps.at(-1)}".`);
      };
      await player.waitFor(() => uiRoot.windows.at(-1) !== front, CLOSES_WITHIN_MS).catch(reportOpenWindow);
    }
  }
});
