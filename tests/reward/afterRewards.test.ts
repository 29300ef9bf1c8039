/*
 * Checks which side effects follow when a player accepts a reward: the occasions for interstitial
 * ads and the draws for a blessing part. Each row names a reward window, the record it opens with
 * and the button to tap, followed by the expected occasions and draws. Spies on the two managers
 * record the calls while the game runs on as usual, and the recorded arguments are compared with
 * the row in order.
 */
import { expect, test, vi } from 'vitest';
import { ActiveFrom } from '../../src/game/def/ActiveFrom.ts';
import { EnumRedBagChangeType as Source } from '../../src/game/def/EnumRedBagChangeType.ts';
import { OpenInterstitialType } from '../../src/game/def/OpenInterstitialType.ts';
import { atLobby, BOWL, SHAKE, VIDEO_OVER_MS } from '../player/atLobby.ts';

const { reward, sure } = OpenInterstitialType;
const { OpenRedPack, RedPackRain, Shake, ShakeVideo, Video, BuyCarShortVideo } = ActiveFrom;
const COMMON = 'winGetCoinDoubleCommon';

// Both the window and the source in its record matter. In the same common window, the bowl's coins
// cause three occasions and no draw, but the coins for a shake cause two occasions and one draw.
test.each([
  [
    'won coins',
    {
      window: 'WinGetCoin',
      record: { value: 1 },
      button: 'winGetCoin.btn_sure',
      ads: [sure],
      draws: [],
    },
  ],
  [
    'an offer of coins',
    {
      window: 'WinGetCoinDouble',
      record: { value: 1 },
      button: 'winGetCoinDouble.btn_get',
      ads: [reward, sure, reward],
      draws: [],
    },
  ],
  [
    'the coins of the bowl',
    {
      window: 'WinGetCoinDoubleCommon',
      record: { value: 1, from: BOWL },
      button: `${COMMON}.btn_get`,
      ads: [reward, sure, reward],
      draws: [],
    },
  ],
  [
    'coins for a shake',
    {
      window: 'WinGetCoinDoubleCommon',
      record: { value: 1, from: SHAKE },
      button: `${COMMON}.btn_get`,
      ads: [sure, reward],
      draws: [Shake],
    },
  ],
  [
    'doubled coins for a shake',
    {
      window: 'WinGetCoinDoubleCommon',
      record: { value: 1, from: SHAKE },
      button: `${COMMON}.btn_doubleGet`,
      ads: [sure, reward],
      draws: [ShakeVideo],
    },
  ],
  [
    'a video for a player without enough coins',
    {
      window: 'WinGetCoinByNoCoinNew',
      record: { value: 1 },
      button: 'winGetCoinByNoCoinNew.btn_videoGet',
      ads: [sure],
      draws: [BuyCarShortVideo],
    },
  ],
  [
    'a red packet from the crane',
    {
      window: 'WinGetRedBag',
      record: { redBagValue: 1, from: Source.crane },
      button: 'winGetRedBag',
      ads: [sure],
      draws: [OpenRedPack, RedPackRain],
    },
  ],
  [
    'a red packet for a new level',
    {
      window: 'WinGetRedBag',
      record: { redBagValue: 1, from: Source.LevelUp },
      button: 'winGetRedBag',
      ads: [reward, sure],
      draws: [OpenRedPack, RedPackRain],
    },
  ],
  [
    'a red packet from the wheel',
    {
      window: 'WinGetRedBag',
      record: { redBagValue: 1, from: Source.SpinTable },
      button: 'winGetRedBag',
      ads: [reward, sure],
      draws: [OpenRedPack, RedPackRain],
    },
  ],
  [
    'a random red packet',
    {
      window: 'WinGetRedBag',
      record: { redBagValue: 1, from: Source.RandomRedBagInPC },
      button: 'winGetRedBag',
      ads: [sure, reward],
      draws: [OpenRedPack, RedPackRain],
    },
  ],
])(
  'a reward triggers the interstitial ads and the draws for a blessing part that this test lists for it: %s',
  async (_, { window, record, button, ads, draws }) => {
    const { player, open } = await atLobby();
    // The spies are set once the lobby stands, so calls made during the start don't count. They
    // still pass each call on to the real method.
    const interstitials = vi.spyOn(player.game.QJCommonMgr.Inst, 'showInterstitial');
    const blessings = vi.spyOn(player.game.ActiveMgr.Inst, 'getFiveBlessCarPart');
    await open(window, record);
    // Rows with a video button need this long for the video to end; the other rows simply wait
    // longer than they must.
    await player.tap(button, VIDEO_OVER_MS);
    // Keeps the first argument of each call. A repeated or swapped occasion fails too, because the
    // lists are compared element by element.
    expect(interstitials.mock.calls.map(([occasion]) => occasion)).toEqual(ads);
    // The argument lists are flattened into one list, so two sources in one call count like two
    // calls. Draws for the video itself are left out, since the rows don't list them.
    expect(blessings.mock.calls.flat().filter(from => from !== Video)).toEqual(draws);
  },
);
