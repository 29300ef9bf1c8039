import { expect, test, vi } from 'vitest';
import type { fui_btn_getByVideo } from '../../src/game/view/fui/game.ts';
import { atLobby } from '../player/atLobby.ts';

test('a window is built once, pops at every opening, and is only raised while it is open', async () => {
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

test('after many openings a tap still runs its handler once', async () => {
  const { player, open } = await atLobby();
  const callBack = vi.fn();
  for (let opening = 1; opening <= 5; opening++) {
    await open('WinGetCoin', { value: 1, callBack });
    await player.tap('winGetCoin.btn_sure');
    expect(callBack).toHaveBeenCalledTimes(opening);
  }
});

test('a window blocks the lobby', async () => {
  const { player, open } = await atLobby();
  await open('WinTipCommon', { desc: '你好' });
  expect(player.canTap('lobbyscene.btn_LevelUp')).toBe(false);
});

test.each([
  { name: 'WinTipCommon', why: 'its foot is free', banners: 1 },
  { name: 'WinWork', why: 'its button would lie beneath', record: 1, banners: 0 },
  { name: 'WinGetCoin', why: 'it has an ad of its own', record: { value: 1 }, banners: 0 },
])('$banners banner of the window beneath stays under $name: $why', async ({ name, record, banners }) => {
  const { player, open, adsOnScreen } = await atLobby({ save: { level: 14 } });
  await open('WinSign');
  expect(adsOnScreen('banner')).toHaveLength(1);
  await open(name, record);
  expect(adsOnScreen('banner')).toHaveLength(banners);
  player.closeWindows();
  expect(player.screen.adsOnScreen).toEqual([]);
});

test.each(['android', 'messenger'] as const)(
  'on %s a window that closes after the next has opened leaves that one its native ad',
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

test('an ad waits until the finger that was told to tap fast has come to rest', async () => {
  const { player, open, adsOnScreen } = await atLobby();
  await open('WinGetBox');
  while (player.sees('winGetBox')) await player.tap('winGetBox.btn_click', 100);
  await player.advance(800);
  expect([player.windows, adsOnScreen('express')]).toEqual([['winGetCoin'], []]);
  await player.advance(200);
  expect(adsOnScreen('express')).toHaveLength(1);
});

test('a waiting five-blessing grant is presented when the last window closes', async () => {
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
  'on a stage of %i the native ad begins just below the dialog and goes with it',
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

test('a native ad goes when its dialog has moved for good, and no other is asked for', async () => {
  const { player, open, adsOnScreen } = await atLobby({ stageHeight: 1560 });
  const resize = async (stageHeight: number, restMs: number) => {
    player.run.host.resize(stageHeight);
    await player.advance(restMs);
    return adsOnScreen('express').length;
  };
  await open('WinGetCoin', { value: 1 });
  // Bars that come and go, and then a phone that is folded.
  expect([await resize(1480, 200), await resize(1560, 1000)]).toEqual([1, 1]);
  expect([await resize(1480, 200), await resize(1280, 1000)]).toEqual([1, 0]);
  expect([player.windows, player.screen.ads.length]).toEqual([['winGetCoin'], 1]);

  // Before the ad has come.
  player.closeWindows();
  player.game.open('WinGetCoin', { value: 1 });
  expect(await resize(1560, 2000)).toBe(0);
});

test('without a record, or with an amount below 0, a reward window closes at once and pays nothing', async () => {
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

test('the sweep of a reopened window keeps one rhythm, and all effects end with the window', async () => {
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
