/*
 * Shows progress toward the next level's price and turns a tap into a purchase or into help with
 * coins. `refresh` sets the button's pages from coins, level and save data, and `_onTap` later
 * reads the `c2` page to choose between a video and an offer. Below the top level a purchase
 * raises the level; from there on it pays for a try that ends in the failure show. Coin and level
 * events keep the pages in step with the player's state.
 */
import { platform, qj_common } from '../../../../../com/index.ts';
import { ConfigMgr } from '../../../../control/ConfigMgr.ts';
import { EventMgr } from '../../../../control/event/EventMgr.ts';
import { ActiveMgr } from '../../../../control/game/ActiveMgr.ts';
import { GameDataMgr } from '../../../../control/game/GameDataMgr.ts';
import { GameMgr } from '../../../../control/game/GameMgr.ts';
import { ViewMgr } from '../../../../control/ViewMgr.ts';
import { ActiveFrom } from '../../../../def/ActiveFrom.ts';
import { EventDef } from '../../../../def/EventDef.ts';
import { GameDef } from '../../../../def/GameDef.ts';
import { LoadDef } from '../../../../def/LoadDef.ts';
import { ReportDef } from '../../../../def/ReportDef.ts';
import { SoundDef } from '../../../../def/SoundDef.ts';
import { Effect } from '../../../component/Effect.ts';
import type { fui_BtnLevelUp } from '../../../fui/game.ts';
import type { LobbyPart } from '../LobbyPart.ts';
import { CoinShortage } from './CoinShortage.ts';
import type { LevelUpShow } from './LevelUpShow.ts';

/** From here on the price buys a try, and the level stays. */
const TOP_LEVEL = 49;
/** In the save record's `guidelist`. */
const GUIDE_STEP = 1;
/**
 * Keyed by the number of the tap. The first tap has no entry and sends nothing.
 */
const NEWCOMER_REPORTS: Record<number, number> = {
  2: ReportDef.GAME_NEWUSER_CLICK_BUY_CAR2,
  3: ReportDef.GAME_NEWUSER_CLICK_BUY_CAR3,
};

const nextLevel = () => ConfigMgr.Inst.GetLevelConfigByLevel(GameMgr.Inst.level + 1);

/** The main button: buys the next level, or helps to the coins that are missing. */
export class LevelButton implements LobbyPart {
  private readonly _shortage = new CoinShortage();
  private readonly _glow: Effect;
  /**
   * Kept in memory only, so the count starts from zero with every new button.
   */
  private _taps = 0;

  constructor(
    private readonly _view: fui_BtnLevelUp,
    private readonly _show: LevelUpShow,
  ) {
    const look = { dx: 95, dy: 46, scaleX: 1.55, scaleY: 1.5 };
    this._glow = new Effect(_view.effectContainer, LoadDef.Sk_guangxiao2, look);
    _view.onClick(this._onTap, this);
    ViewMgr.Inst.playClickCircleAni(_view.hand, _view.hand.t0, _view.clickEffectContainer);
    EventMgr.Inst.AddListener(EventDef.GAME_COINCHANGE, this.refresh, this);
    EventMgr.Inst.AddListener(EventDef.GAME_LEVELUP, this.refresh, this);
    EventMgr.Inst.AddListener(EventDef.GAME_DAILY_IS_SHOW_NOCOIN_WIN, this.refresh, this);
  }

  refresh(): void {
    const view = this._view;
    const { level, data, isGuide } = GameMgr.Inst;
    const next = nextLevel();
    // Rounded down, so 999 of 1000 coins give 99 and the bar fills only when the price is covered.
    // That lets `percent < 100` below mean that coins are missing. Without a next level the bar is
    // full.
    const percent = next ? Math.min(100, Math.floor((GameDataMgr.Inst.Coin * 100) / next.gold_lv)) : 100;
    const hasDeclinedOffer = !data.dailyIsShowNoCionWin && level > GameDef.LobbyShowRandomRedBagBtnLevel;
    view.c1.selectedPage = platform.noMoney ? 'review' : 'normal';
    // More than looks: `_onTap` reads this page to decide what a tap does when coins are short.
    view.c2.selectedPage = hasDeclinedOffer && percent < 100 && !platform.noMoney ? 'video' : 'offer';
    view.pb_level.value = percent;
    view.txt_pb.text = next ? `距离下次购买: ${percent}% Lv${next.level}` : '已达最高境界';
    // The glow follows the hand, so both show only outside the guide and when the level is
    // affordable.
    view.hand.visible = !isGuide && GameMgr.Inst.CanLevelUpByCoin();
    if (view.hand.visible) this._glow.loop();
    else this._glow.hide();
  }

  private _onTap(): void {
    qj_common.sound.playSound(SoundDef.BTN2);
    markGuideStep();
    // While an offer is pending, a tap still sounds and marks the guide step, but it buys nothing
    // and isn't counted as a newcomer's tap.
    if (this._shortage.isOfferPending) return;
    const report = GameMgr.Inst.isNewUser && NEWCOMER_REPORTS[++this._taps];
    if (report) qj_common.tovik.reportEvent(report);
    const next = nextLevel();
    // Nothing is for sale without a next level in the table. This holds for tries as well: at
    // level 49 a try takes its price from the entry for level 50.
    if (!next) return;
    if (GameDataMgr.Inst.MoreThanCoin(next.gold_lv)) this._buy(next.gold_lv);
    else if (this._view.c2.selectedPage === 'video') this._shortage.playVideo();
    else this._shortage.perhapsOffer();
  }

  private _buy(price: number): void {
    // At level 48 the purchase leads to 49. At 49 the coins go into a try.
    if (GameMgr.Inst.level < TOP_LEVEL) this._buyLevel(price);
    else this._buyTry(price);
  }

  private _buyLevel(price: number): void {
    GameDataMgr.Inst.ReduceCoin(price);
    ActiveMgr.Inst.getFiveBlessCarPart(ActiveFrom.BuyCar1048);
    GameMgr.Inst.LevelUp();
  }

  private _buyTry(price: number): void {
    GameDataMgr.Inst.ReduceCoin(price);
    ActiveMgr.Inst.getFiveBlessCarPart(ActiveFrom.BuyCar49);
    // Sent after the price is taken, so the reported coins are those the player has left.
    qj_common.tovik.reportEvent(
      ReportDef.Event_LevelUp_Over,
      GameDataMgr.Inst.Coin,
      GameMgr.Inst.data.redCarPb.toFixed(2),
    );
    this._show.playFailure();
  }
}

/** A player who has found the button needs no guide to it. */
function markGuideStep(): void {
  const { guidelist } = GameMgr.Inst.data;
  // Saves once, at the first tap. Later taps find the mark and write nothing.
  if (guidelist[GUIDE_STEP]) return;
  guidelist[GUIDE_STEP] = 1;
  GameMgr.Inst.SaveData();
}
