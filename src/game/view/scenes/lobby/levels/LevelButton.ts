/*
 * Turns each tap on the main button into one of four outcomes: a purchase, a paid attempt that
 * fails on the top level, a video, or a chance of an offer. `refresh` computes the progress and
 * the pages from the coins and the level, and `_onTap` later reads the page 'video' back from the
 * view to choose its branch. The newcomer guide is told of each tap first, and is advanced here
 * unless a level was bought.
 */
import { platform, qj_common } from '../../../../../com/index.ts';
import { ConfigMgr } from '../../../../control/ConfigMgr.ts';
import { addPermanentListener } from '../../../../control/event/addPermanentListener.ts';
import { ActiveMgr } from '../../../../control/game/ActiveMgr.ts';
import { GameDataMgr } from '../../../../control/game/GameDataMgr.ts';
import { GameMgr } from '../../../../control/game/GameMgr.ts';
import { ActiveFrom } from '../../../../def/ActiveFrom.ts';
import { EventDef } from '../../../../def/EventDef.ts';
import { GameDef } from '../../../../def/GameDef.ts';
import { ReportDef } from '../../../../def/ReportDef.ts';
import { TOP_LEVEL } from '../../../../def/topLevel.ts';
import { onTap } from '../../../component/taps.ts';
import type { fui_BtnLevelUp } from '../../../fui/game.ts';
import { type Guide, GuideStep } from '../guides/Guide.ts';
import type { LobbyPart } from '../LobbyPart.ts';
import { newcomerTapReporter } from '../newcomerTapReporter.ts';
import { CoinShortage } from './CoinShortage.ts';
import type { LevelUpShow } from './LevelUpShow.ts';

/**
 * Read anew on each use, because the level changes with a purchase. Callers must handle a missing
 * row, which means there is no level above the current one.
 */
const nextLevel = () => ConfigMgr.Inst.GetLevelConfigByLevel(GameMgr.Inst.level + 1);

/** The main button. It buys the next level or, if the player lacks coins, offers some for a video. */
export class LevelButton implements LobbyPart {
  private readonly _shortage = new CoinShortage();
  private readonly _reportTap = newcomerTapReporter({
    2: ReportDef.GAME_NEWUSER_CLICK_BUY_CAR2,
    3: ReportDef.GAME_NEWUSER_CLICK_BUY_CAR3,
  });

  constructor(
    private readonly _view: fui_BtnLevelUp,
    private readonly _show: LevelUpShow,
    private readonly _guide: Guide,
  ) {
    onTap(_view, () => this._onTap());
    const { GAME_COINCHANGE, GAME_LEVELUP, GAME_DAILY_IS_SHOW_NOCOIN_WIN, GAME_NEXTDAY } = EventDef;
    addPermanentListener(
      [GAME_COINCHANGE, GAME_LEVELUP, GAME_DAILY_IS_SHOW_NOCOIN_WIN, GAME_NEXTDAY],
      this.refresh,
      this,
    );
  }

  refresh(): void {
    const view = this._view;
    const { level, data } = GameMgr.Inst;
    const next = nextLevel();
    // Rounds down, so 100 appears only if the coins really suffice: 999 of 1000 coins give 99. A
    // surplus is capped, so 2500 of 1000 also give 100. Without a next level, the bar is full.
    const percent = next ? Math.min(100, Math.floor((GameDataMgr.Inst.Coin * 100) / next.gold_lv)) : 100;
    // The flag is false once the player has turned the offer off for the day. The level must lie
    // above the limit, not just reach it.
    const hasDeclinedOffer = !data.dailyIsShowNoCionWin && level > GameDef.LobbyShowRandomRedBagBtnLevel;
    view.c1.selectedPage = platform.noMoney ? 'review' : 'normal';
    // More than decoration: `_onTap` starts the video directly if this page is 'video'. Renaming
    // the page or changing this condition changes what a tap does.
    view.c2.selectedPage = hasDeclinedOffer && percent < 100 && !platform.noMoney ? 'video' : 'offer';
    view.pb_level.value = percent;
    view.txt_pb.text = next ? `距离下次购买: ${percent}% Lv${next.level}` : '已达最高境界';
  }

  private _onTap(): void {
    this._guide.stopPointing();
    this._guide.recordTap(GuideStep.levelUp);
    // While a delayed offer is pending, further taps end here, so they can't draw again or
    // schedule another. The guide has already recorded the tap by then.
    if (this._shortage.isOfferScheduled) return;
    this._reportTap();
    const next = nextLevel();
    const isAffordable = next && GameDataMgr.Inst.MoreThanCoin(next.gold_lv);
    if (isAffordable && GameMgr.Inst.level < TOP_LEVEL) {
      this._buyLevel(next.gold_lv);
      // Returns without advancing the guide, because `LevelUpShow` does that when the card of the
      // new level has closed.
      return;
    }
    // Reached with enough coins only on the top level, where a next row still supplies the price.
    // Without a next row, `refresh` has set the page to 'offer', so no branch applies and only the
    // guide advances.
    if (isAffordable) this._chargeFailedLevelUp(next.gold_lv);
    else if (this._view.c2.selectedPage === 'video') this._shortage.playVideo();
    else if (next) this._shortage.offerSometimes();
    this._guide.advance();
  }

  /**
   * The price is passed in because it belongs to the level before `LevelUp`. Looking it up
   * afterwards would give the price of the level after the new one.
   */
  private _buyLevel(price: number): void {
    GameDataMgr.Inst.ReduceCoin(price);
    ActiveMgr.Inst.getFiveBlessCarPart(ActiveFrom.BuyCar1048);
    GameMgr.Inst.LevelUp();
    this._guide.hideForLevelUp();
  }

  /** On the top level, each attempt to rise further fails. The player pays for it, and then gets some of the coins back. */
  private _chargeFailedLevelUp(price: number): void {
    GameDataMgr.Inst.ReduceCoin(price);
    ActiveMgr.Inst.getFiveBlessCarPart(ActiveFrom.BuyCar49);
    // Sent after the deduction, so the reported coins are what remains once the attempt is paid
    // for.
    qj_common.tovik.reportEvent(
      ReportDef.Event_LevelUp_Over,
      GameDataMgr.Inst.Coin,
      GameMgr.Inst.data.redCarPb.toFixed(2),
    );
    this._show.playFailureAndRefund();
  }
}
