import type { ShownAd } from '../../hosts/shell/ShownAd.ts';
import { type PlayOptions, play } from '../player/play.ts';

export const SHAKE = 1;
export const BOWL = 2;
export const WORK = 4;
/** Long enough for any simulated video to end. */
export const VIDEO_OVER_MS = 4000;

/** The game at rest in its lobby, with the windows of that run and what the tests of windows look at. */
export async function atLobby(options: PlayOptions = {}) {
  const player = await play({ ...options, save: { level: 3, ...options.save } });
  const { GameMgr, ViewMgr } = player.game;
  const windows = {
    WinGetCoin: (await import('../../src/game/view/windows/WinGetCoin.ts')).default,
    WinGetCoinDouble: (await import('../../src/game/view/windows/WinGetCoinDouble.ts')).default,
    WinGetCoinDoubleCommon: (await import('../../src/game/view/windows/WinGetCoinDoubleCommon.ts')).default,
    WinGetCoinByNoCoinNew: (await import('../../src/game/view/windows/WinGetCoinByNoCoinNew.ts')).default,
    WinGetRedBag: (await import('../../src/game/view/windows/WinGetRedBag.ts')).default,
    WinHasGetRedBag: (await import('../../src/game/view/windows/WinHasGetRedBag.ts')).default,
    WinGetCashSuccess: (await import('../../src/game/view/windows/WinGetCashSuccess.ts')).default,
    WinTipCommon: (await import('../../src/game/view/windows/WinTipCommon.ts')).default,
    WinTipAbandonRedBag: (await import('../../src/game/view/windows/WinTipAbandonRedBag.ts')).default,
  };
  type Windows = typeof windows;
  await player.advance(1000);
  player.services.clearRequests();
  const coinsAtFirst = GameMgr.Inst.data.currency.Coin;

  return {
    player,
    /** Then plays until the pop has ended. */
    async open<Name extends keyof Windows>(
      name: Name,
      record?: Parameters<InstanceType<Windows[Name]>['show']>[0],
    ) {
      ViewMgr.Inst.showWindow<unknown>(windows[name], record);
      await player.advance(200);
    },
    /** As stored on the device. */
    coinsGained: () => player.stored.currency.Coin - coinsAtFirst,
    /** The values of each report under an id, joined by a space. */
    reports: (id: number) =>
      player.services
        .requests('log')
        .filter(({ params }) => params.eventid === String(id))
        .map(({ params }) =>
          [params.param1, params.param2].filter(value => value && value !== 'null').join(' '),
        ),
    ads: (kind: ShownAd['kind']) => player.screen.ads.filter(ad => ad.kind === kind),
    adsOnScreen: (kind: ShownAd['kind']) => player.screen.adsOnScreen.filter(ad => ad.kind === kind),
  };
}
