import { expect, test, vi } from 'vitest';
import type { fui_btn_getByVideo } from '../../src/game/view/fui/game.ts';
import { atLobby } from '../player/atLobby.ts';

test('a window is built once, is animated at each opening, and only comes to the front if it is already open', async () => {
  const { player } = await atLobby();
  const { default: WindowBase } = await import('../../src/game/view/windows/WindowBase.ts');
  const { fui_winTipCommon } = await import('../../src/game/view/fui/game.ts');
  const heard: string[] = [];
  class Probe extends WindowBase<string> {
    override onConstructor() {
      this.contentPane = fui_winTipCommon.createInstance();
      heard.push('onConstructor');
    }
    override onAllEvent() {
      this.contentPane.getChild('btn_sure')?.onClick(this.hide, this);
      heard.push('onAllEvent');
    }
    override onInit() {
      super.onInit();
      heard.push('onInit');
    }
    override onShown() {
      heard.push('onShown');
    }
    override show(record?: string) {
      super.show();
      heard.push(`${record}`);
    }
    override refresh() {
      heard.push(`refresh at ${this.scaleX}`);
    }
  }
  const open = async (record: string, ms: number) => {
    player.game.ViewMgr.Inst.showWindow(Probe, record);
    await player.advance(ms);
    return heard.splice(0);
  };

  expect(await open('first', 140)).toEqual(['onConstructor', 'onAllEvent', 'onInit', 'onShown', 'first']);
  expect(await open('raised', 400)).toEqual(['raised', 'refresh at 1']);
  await player.tap('winTipCommon.btn_sure');
  expect(await open('again', 400)).toEqual(['onShown', 'again', 'refresh at 1']);
});

test('after a window was opened many times, a tap in it still runs its handler only once', async () => {
  const { player, open } = await atLobby();
  const callBack = vi.fn();
  for (let opening = 1; opening <= 5; opening++) {
    await open('WinGetCoin', { value: 1, callBack });
    await player.tap('winGetCoin.btn_sure');
    expect(callBack).toHaveBeenCalledTimes(opening);
  }
});

test('an open window blocks taps on the lobby behind it', async () => {
  const { player, open } = await atLobby();
  await open('WinTipCommon', { desc: '你好' });
  expect(player.canTap('lobbyscene.btn_LevelUp')).toBe(false);
});

test.each<[string, 'keeps' | 'loses', string, { record?: unknown }]>([
  ['WinTipCommon', 'keeps', 'the lower edge of the new window is free', {}],
  ['WinWork', 'loses', 'the ad would cover a button', { record: 1 }],
  ['WinGetCoin', 'loses', 'the new window has its own ad', { record: { value: 1 } }],
])(
  'when %s opens, the window behind it %s its banner ad, because %s',
  async (name, effect, _why, { record }) => {
    const { player, open, adsOnScreen } = await atLobby({ save: { level: 14 } });
    await open('WinSign');
    expect(adsOnScreen('banner')).toHaveLength(1);
    await open(name, record);
    expect(adsOnScreen('banner')).toHaveLength(effect === 'keeps' ? 1 : 0);
    player.closeWindows();
    expect(player.screen.adsOnScreen).toEqual([]);
  },
);

test.each(['android', 'messenger'] as const)(
  'on %s, the native ad of a new window stays when the previous window closes late',
  async host => {
    const { player, open } = await atLobby({ host });
    await open('WinSign');
    const { uiRoot } = await import('../../src/ui/index.ts');
    const [lower] = uiRoot.windows;
    await open('WinGetCoin', { value: 1 });
    for (const _close of ['while it shows', 'once more']) lower.hide();
    await player.advance(500);
    expect([player.windows, player.screen.adsOnScreen.length]).toEqual([['winGetCoin'], 1]);
    await player.tap('winGetCoin.btn_sure');
    expect(player.screen.adsOnScreen).toEqual([]);
  },
);

test('an ad waits until a player who was told to tap quickly has stopped tapping', async () => {
  const { player, open, adsOnScreen } = await atLobby();
  await open('WinGetBox');
  while (player.sees('winGetBox')) await player.tap('winGetBox.btn_click', 100);
  await player.advance(800);
  expect([player.windows, adsOnScreen('express')]).toEqual([['winGetCoin'], []]);
  await player.advance(200);
  expect(adsOnScreen('express')).toHaveLength(1);
});

test('a new blessing part that waits to be shown appears when the last window closes', async () => {
  const { player, open } = await atLobby();
  const present = vi.spyOn(player.game.ViewMgr.Inst, 'openGetFiveCar');
  await open('WinGetCashSuccess');
  await open('WinTipCommon');
  await player.tap('winTipCommon.btn_sure');
  expect(present).not.toHaveBeenCalled();
  await player.tap('winGetCashSuccess.btn_sure');
  expect(present).toHaveBeenCalledOnce();
});

test.each([1280, 1560])(
  "on a stage %i px high, the native ad starts just below the window's content, and disappears with the window",
  async stageHeight => {
    const { player, open, adsOnScreen } = await atLobby({ stageHeight });
    await open('WinGetCoin', { value: 1 });
    const body = player.find('winGetCoin.g_All').stageBounds();
    const [ad] = adsOnScreen('express');
    expect(Math.abs(ad.top - (body.y + body.height + 10))).toBeLessThan(1);
    await player.tap('winGetCoin.btn_sure');
    expect(adsOnScreen('express')).toEqual([]);
  },
);

test('if the screen changes its size for good, the native ad of the open window is removed, and no other ad is requested', async () => {
  const { player, open, adsOnScreen } = await atLobby({ stageHeight: 1560 });
  const resize = async (stageHeight: number, restMs: number) => {
    player.run.host.resize(stageHeight);
    await player.advance(restMs);
    return adsOnScreen('express').length;
  };
  await open('WinGetCoin', { value: 1 });
  // The phone's system bars appear and disappear. The screen has its old size again, so the ad stays.
  expect([await resize(1480, 200), await resize(1560, 1000)]).toEqual([1, 1]);
  // The phone is folded. The screen stays smaller, so the ad is removed.
  expect([await resize(1480, 200), await resize(1280, 1000)]).toEqual([1, 0]);
  expect([player.windows, player.screen.ads.length]).toEqual([['winGetCoin'], 1]);

  // Now the size changes before the ad has appeared.
  player.closeWindows();
  player.game.open('WinGetCoin', { value: 1 });
  expect(await resize(1560, 2000)).toBe(0);
});

test('a reward window that is opened without an amount, or with a negative one, closes at once and pays nothing', async () => {
  const { player, open, coinsGained } = await atLobby();
  const { EngineUtility } = await import('../../src/com/index.ts');
  EngineUtility.bIsDebug = false;
  const callBack = vi.fn();
  const names = [
    'WinGetCoin',
    'WinGetCoinDouble',
    'WinGetCoinDoubleCommon',
    'WinHasGetRedBag',
    'WinGetRedBag',
  ] as const;
  for (const name of [...names, 'WinGetCoinByNoCoinNew'] as const) {
    for (const amount of [undefined, -1, Number.NaN]) {
      await open(
        name,
        amount === undefined ? undefined : { value: amount, redBagValue: amount, from: 1, callBack },
      );
      expect(player.windows, `${name} with ${amount}`).toEqual([]);
    }
  }
  expect([coinsGained(), player.stored.currency.RedBag, callBack.mock.calls.length]).toEqual([0, 0, 0]);
});

test("the light on a reopened window's button keeps its rhythm, and all effects end when the window closes", async () => {
  const { player, open } = await atLobby();
  const { Skeleton } = player.run.engine;
  await open('WinGetCoinByNoCoinNew', { value: 1 });
  const { breathing } = player.find<fui_btn_getByVideo>('winGetCoinByNoCoinNew.btn_videoGet');
  const [light] = player.find('winGetCoinByNoCoinNew.btn_videoGet.effectContainer').displayObject.children;
  await player.waitFor(() => light instanceof Skeleton && light.loaded && !light.playing);
  await player.tap('winGetCoinByNoCoinNew.btn_close');
  const sweeps = vi.spyOn(light as InstanceType<typeof Skeleton>, 'play');
  await open('WinGetCoinByNoCoinNew', { value: 1 });
  await player.advance(3900);
  expect(sweeps).toHaveBeenCalledTimes(3);
  expect(breathing.playing).toBe(true);

  await player.tap('winGetCoinByNoCoinNew.btn_close', 5000);
  expect(sweeps).toHaveBeenCalledTimes(3);
  expect(breathing.playing).toBe(false);
});
