import type { HeadlessPlayer } from '../player/play.ts';

const REWARD_WINDOWS = [
  'WinGetCoin',
  'WinGetCoinDouble',
  'WinGetCoinDoubleCommon',
  'WinGetRedBag',
  'WinHasGetRedBag',
];

/** Checks that each window with a reward calls its callback exactly once. */
export class Announcements {
  private readonly told = new Map<() => void, { window: string; times: number }>();

  constructor(player: HeadlessPlayer) {
    const views = player.game.ViewMgr.Inst;
    const show = views.showWindow.bind(views);
    views.showWindow = (type, record) => {
      const reward = record as { callBack?: () => void } | undefined;
      if (REWARD_WINDOWS.includes(type.name) && reward?.callBack) this.listen(type.name, reward);
      show(type, record);
    };
  }

  /**
   * Returns a description of the first reward whose callback ran more than once. With `isQuiet`, also finds callbacks that
   * never ran. Pass it only when no window is open and no reward is owed.
   */
  fault(isQuiet: boolean): string | undefined {
    const wrong = [...this.told.values()].find(({ times }) => times > 1 || (isQuiet && times === 0));
    return wrong && `${wrong.window} has told its opener ${wrong.times} times`;
  }

  private listen(window: string, record: { callBack?: () => void }): void {
    const { callBack } = record;
    // Skip a callback that is already counted. The game passes it again if it shows the same reward once more.
    if (!callBack || this.told.has(callBack)) return;
    const entry = { window, times: 0 };
    record.callBack = () => {
      entry.times++;
      callBack();
    };
    this.told.set(record.callBack, entry);
  }
}
