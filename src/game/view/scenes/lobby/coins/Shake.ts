/*
 * Handles taps on the shake button, from the daily limit to the payout. A tap reads today's count
 * and the lifetime count first, and both decide whether the reward is certain to be coins or comes
 * from the day's stored order. `grant` then opens the matching window or ad. The report and the
 * two raised counts follow, so a refused tap uses up no shake.
 */
import { platform, qj_common } from '../../../../../com/index.ts';
import { GameDataMgr } from '../../../../control/game/GameDataMgr.ts';
import { LevelMgr } from '../../../../control/game/LevelMgr.ts';
import { QJCommonMgr } from '../../../../control/game/QJCommonMgr.ts';
import { ViewMgr } from '../../../../control/ViewMgr.ts';
import { EnumGetCoinDoubleFrom } from '../../../../def/EnumGetCoinDoubleFrom.ts';
import { EShakeRewardType } from '../../../../def/EShakeRewardType.ts';
import { GameDef } from '../../../../def/GameDef.ts';
import { OpenInterstitialType } from '../../../../def/OpenInterstitialType.ts';
import { ReportDef } from '../../../../def/ReportDef.ts';
import { oneOf } from '../../../../utils/chance.ts';
import { Notice } from '../../../component/Notice.ts';
import { onTap } from '../../../component/taps.ts';
import type { fui_BtnShake } from '../../../fui/game.ts';
import WinGetRedBagShake from '../../../windows/pastimes/WinGetRedBagShake.ts';
import WinGetCoinDoubleCommon from '../../../windows/reward/WinGetCoinDoubleCommon.ts';
import type { LobbyPart } from '../LobbyPart.ts';
import { newcomerTapReporter } from '../newcomerTapReporter.ts';

/** A player's first shakes ever, and the first shakes of each day, always bring coins. */
const [FIRST_LUCKY_SHAKES, DAILY_LUCKY_SHAKES] = [3, 2];
/**
 * Reported for a tap over the daily limit. The codes of granted rewards start at '1', so the two
 * cases stay apart.
 */
const LIMIT_REACHED_REPORT_CODE = '0';
const REPORT_CODE_BY_REWARD = {
  [EShakeRewardType.InsertScreen]: '1',
  [EShakeRewardType.Coin]: '2',
  [EShakeRewardType.RedBag]: '3',
};

/** The shake button. Each shake brings coins, a red packet or only an ad, in a random order that changes every day. */
export class Shake implements LobbyPart {
  private readonly _reportTap = newcomerTapReporter({ 1: ReportDef.GAME_NEWUSER_CLICK_SHAKE });

  constructor(private readonly _view: fui_BtnShake) {
    onTap(_view, () => this._shakeForReward());
  }

  refresh(): void {
    this._view.visible = !platform.noMoney;
  }

  private _shakeForReward(): void {
    const fields = GameDataMgr.Inst;
    const [today, ever] = [fields.getDailyShakeCount(), fields.getAllShakeCount()];
    // Runs before the limit check, so a refused tap reaches the newcomer report too.
    this._reportTap();
    if (today >= GameDef.Shake_DailyCountMax) {
      Notice.show('今日摇一摇次数已达上限');
      qj_common.tovik.reportEvent(ReportDef.EVENT_Shake_Click, LIMIT_REACHED_REPORT_CODE);
      return;
    }
    qj_common.platform.vibrateShort();
    // Either count is enough. With `ever` 3 and `today` 0 the shake still brings coins, since 0 <
    // 2. A player who makes all shakes on one day gets coins for the first three, and the fourth
    // (3 and 3) takes the stored value.
    const isLucky = ever < FIRST_LUCKY_SHAKES || today < DAILY_LUCKY_SHAKES;
    const reward = isLucky ? EShakeRewardType.Coin : fields.getNowDailyShakeValue();
    grant(reward);
    qj_common.tovik.reportEvent(ReportDef.EVENT_Shake_Click, REPORT_CODE_BY_REWARD[reward]);
    // Both counts are written from the values read at the top, so one tap adds exactly one to
    // each.
    fields.setDailyShakeCount(today + 1);
    fields.setAllShakeCount(ever + 1);
  }
}

/**
 * A red packet returns early and shows no interstitial. Coins open their window and then fall
 * through to the interstitial, which is all that the third reward brings.
 */
function grant(reward: EShakeRewardType): void {
  if (reward === EShakeRewardType.RedBag) {
    ViewMgr.Inst.showWindow(WinGetRedBagShake, { value: GameDataMgr.Inst.getCommonRedbagValue() });
    return;
  }
  if (reward === EShakeRewardType.Coin) {
    const { shake, shake_rate } = LevelMgr.Inst.config;
    // The factor is drawn from `shake_rate`, and 1 stands in when the draw yields nothing. A
    // `shake` of 200 with a factor of 3 pays 600.
    const value = shake * (oneOf(shake_rate) ?? 1);
    ViewMgr.Inst.showWindow(WinGetCoinDoubleCommon, { value, from: EnumGetCoinDoubleFrom.shake });
  }
  QJCommonMgr.Inst.showInterstitial(OpenInterstitialType.reward);
}
