/*
 * Draws the state of the promotion prize and starts its withdrawal. Both `refresh` and the tap
 * read the sect's server message afresh, so the bar shows a change only after `refresh` is called,
 * while a tap already follows the newest state. A tap that passes the checks reveals the prize
 * first, and the callback of that step sends the request.
 */
import { askToBind } from '../../../control/game/payout/binding.ts';
import { UNANSWERED_TEXT } from '../../../control/game/payout/refusals.ts';
import { SectMgr } from '../../../control/game/SectMgr.ts';
import { UpState } from '../../../control/game/sect/SectServerMessage.ts';
import { SingleRequest } from '../../../control/game/shared/SingleRequest.ts';
import { LoadDef } from '../../../def/LoadDef.ts';
import { Effect } from '../../component/Effect.ts';
import { Notice } from '../../component/Notice.ts';
import type { fui_winSectPersonalMessage } from '../../fui/game.ts';
import { showPayoutSuccess } from '../payout/Receipt.ts';
import { revealPrize } from '../payout/revealPrize.ts';

const CENTS_PER_YUAN = 100;
const PRIZE_TEXT = '[color=#ff9f4a]现金大奖[/color]';

/** The cash prize for rising to a higher rank in the sect. The player withdraws the prize with a tap on the progress bar. */
export class PostPrize {
  /**
   * One object for all taps. Its `isUnderWay` keeps a second tap from starting another withdrawal
   * while the first is running.
   */
  private readonly _withdrawal = new SingleRequest();

  constructor(private readonly _pane: fui_winSectPersonalMessage) {
    const bar = _pane.prog_reward;
    bar.onClick(this._onTap, this);
    new Effect(bar.effectContainer, LoadDef.Sk_hongbaolingqu, {
      rate: 1.2,
      placeholder: bar.png_redbag,
    }).loop('yao');
  }

  refresh(): void {
    const { prog_reward, t_remainDesc } = this._pane;
    const state = SectMgr.Inst.sectServerMessage;
    // Zero means that the prize can be drawn; any other number means that it can't.
    const isReady = state.CanDraw === 0;
    const isHighest = state.UpState === UpState.highestPost;
    // With 50 points needed and 30 reached, 20 are missing. With 55 reached, the difference of -5
    // becomes 0, which selects the text for a full contribution.
    const missing = Math.max(0, state.LevelUpSectPoint - state.SectPoint);
    prog_reward.guide.selectedIndex = Number(isReady);
    // A prize that is ready, or a post that can't rise further, shows as a full bar of 1 out of 1,
    // whatever the points say.
    prog_reward.max = isReady || isHighest ? 1 : state.LevelUpSectPoint;
    prog_reward.value = isReady || isHighest ? 1 : state.SectPoint;
    // Hidden only at the highest post with nothing to draw. The text set below is then not seen.
    t_remainDesc.visible = isReady || !isHighest;
    if (isReady) t_remainDesc.text = '已达成领取条件';
    else if (missing === 0) t_remainDesc.text = `贡献已满，晋升即可获得${PRIZE_TEXT}`;
    else t_remainDesc.text = `再进行[color=#ff9f4a]${missing}[/color]次拜访或掠夺可获得${PRIZE_TEXT}`;
  }

  private _onTap(): void {
    const sect = SectMgr.Inst;
    const state = sect.sectServerMessage;
    if (state.CanDraw !== 0) {
      // At the highest post there is no further promotion to point to, so the player only learns
      // that no reward is available.
      Notice.show(state.UpState === UpState.highestPost ? '暂无奖励可领' : '晋升之后才能领取奖励哦');
    } else if (!this._withdrawal.isUnderWay && !askToBind()) {
      // `DrawMoney` is in cents: 250 becomes 2.5 yuan, and the same figure is revealed and
      // withdrawn.
      const yuan = state.DrawMoney / CENTS_PER_YUAN;
      revealPrize(yuan, () => this._withdraw(yuan), sect.getCurSectAdvancedConfig()?.moneyshow);
    }
  }

  private _withdraw(yuan: number): void {
    const sect = SectMgr.Inst;
    sect.withdrawPromotionPrize(this._withdrawal, yuan, {
      paid: () => showPayoutSuccess(),
      refused: error => sect.onWithdrawalRefused(error),
      unreadable: () => sect.onWithdrawalRefused(),
      lost: UNANSWERED_TEXT,
    });
  }
}
