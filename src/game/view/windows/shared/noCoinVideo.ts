import { qj_common } from '../../../../com/index.ts';
import { ActiveMgr } from '../../../control/game/ActiveMgr.ts';
import { GameDataMgr } from '../../../control/game/GameDataMgr.ts';
import { GameMgr } from '../../../control/game/GameMgr.ts';
import { QJCommonMgr } from '../../../control/game/QJCommonMgr.ts';
import { doubleForAdTap } from '../../../control/game/videos/adTap.ts';
import { type Offer, STEP_NUMBERS } from '../../../control/game/videos/Offer.ts';
import { ViewMgr } from '../../../control/ViewMgr.ts';
import { ActiveFrom } from '../../../def/ActiveFrom.ts';
import { Notice } from '../../component/Notice.ts';
import WinGetCoin from '../reward/WinGetCoin.ts';

/** Index of the videos of `playNoCoinVideo` in the list of daily video limits. */
const NO_COIN_LIMIT_INDEX = 0;

const videosWatchedToday = () => GameMgr.Inst.data.coinNotEnoughVideoPerDay;

/**
 * Plays a video that pays `coins` to a player who can't afford the next level. `beforeReward` runs before the dialog with the
 * coins opens. Set `silent` if the button has already made its sound.
 */
export function playNoCoinVideo(
  offer: Offer,
  id: number,
  coins: number,
  beforeReward: () => void,
  { silent = false } = {},
): void {
  if (videosWatchedToday() >= GameMgr.Inst.getFuncLimitCount(NO_COIN_LIMIT_INDEX)) {
    if (!silent) QJCommonMgr.Inst.playButton();
    Notice.show('暂无可观看视频，请稍后再来');
    return;
  }
  offer.playVideo({
    id,
    isSilent: silent,
    watched(isClickAd) {
      GameDataMgr.Inst.setCoinNotEnoughVideoPerDay(videosWatchedToday() + 1);
      ActiveMgr.Inst.getFiveBlessCarPart(ActiveFrom.BuyCarShortVideo);
      beforeReward();
      ViewMgr.Inst.showWindow(WinGetCoin, {
        value: doubleForAdTap(coins, isClickAd),
        isVideo: true,
        isClickAd,
      });
    },
    report: step =>
      qj_common.tovik.reportEvent(id, STEP_NUMBERS[step], GameDataMgr.Inst.getDailyVideoCountByLimit()),
  });
}
