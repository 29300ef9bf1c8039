import { expect, test, vi } from 'vitest';
import { ActiveFrom } from '../../src/game/def/ActiveFrom.ts';
import { EnumRedBagChangeType as Source } from '../../src/game/def/EnumRedBagChangeType.ts';
import { OpenInterstitialType } from '../../src/game/def/OpenInterstitialType.ts';
import { atLobby, BOWL, SHAKE, VIDEO_OVER_MS } from '../player/atLobby.ts';

const { reward, sure } = OpenInterstitialType;
const { OpenRedPack, RedPackRain, Shake, ShakeVideo, Video, BuyCarShortVideo } = ActiveFrom;
const COMMON = 'winGetCoinDoubleCommon';

test.each([
  ['won coins', 'WinGetCoin', { value: 1 }, 'winGetCoin.btn_sure', [sure], []],
  [
    'an offer of coins',
    'WinGetCoinDouble',
    { value: 1 },
    'winGetCoinDouble.btn_get',
    [reward, sure, reward],
    [],
  ],
  [
    'the coins of the bowl',
    'WinGetCoinDoubleCommon',
    { value: 1, from: BOWL },
    `${COMMON}.btn_get`,
    [reward, sure, reward],
    [],
  ],
  [
    'coins for a shake',
    'WinGetCoinDoubleCommon',
    { value: 1, from: SHAKE },
    `${COMMON}.btn_get`,
    [sure, reward],
    [Shake],
  ],
  [
    'doubled coins for a shake',
    'WinGetCoinDoubleCommon',
    { value: 1, from: SHAKE },
    `${COMMON}.btn_doubleGet`,
    [sure, reward],
    [ShakeVideo],
  ],
  [
    'a video for a player without enough coins',
    'WinGetCoinByNoCoinNew',
    { value: 1 },
    'winGetCoinByNoCoinNew.btn_videoGet',
    [sure],
    [BuyCarShortVideo],
  ],
  [
    'a red packet from the crane',
    'WinGetRedBag',
    { redBagValue: 1, from: Source.crane },
    'winGetRedBag',
    [sure],
    [OpenRedPack, RedPackRain],
  ],
  [
    'a red packet for a new level',
    'WinGetRedBag',
    { redBagValue: 1, from: Source.LevelUp },
    'winGetRedBag',
    [reward, sure],
    [OpenRedPack, RedPackRain],
  ],
  [
    'a red packet from the wheel',
    'WinGetRedBag',
    { redBagValue: 1, from: Source.SpinTable },
    'winGetRedBag',
    [reward, sure],
    [OpenRedPack, RedPackRain],
  ],
  [
    'a random red packet',
    'WinGetRedBag',
    { redBagValue: 1, from: Source.RandomRedBagInPC },
    'winGetRedBag',
    [sure, reward],
    [OpenRedPack, RedPackRain],
  ],
])(
  'a reward triggers the interstitial ads and the draws for a blessing part that this test lists for it: %s',
  async (_, name, record, way, ads, chances) => {
    const { player, open } = await atLobby();
    const interstitials = vi.spyOn(player.game.QJCommonMgr.Inst, 'showInterstitial');
    const blessings = vi.spyOn(player.game.ActiveMgr.Inst, 'getFiveBlessCarPart');
    await open(name, record);
    await player.tap(way, VIDEO_OVER_MS);
    expect(interstitials.mock.calls.map(([occasion]) => occasion)).toEqual(ads);
    expect(blessings.mock.calls.flat().filter(from => from !== Video)).toEqual(chances);
  },
);
