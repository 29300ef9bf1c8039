/*
 * Takes a throw from the noose's flight to the payment through a chain of timers: the pull starts
 * after 400 ms, ends 2 to 3 s later with the outcome decided, and 4 s after that the award is
 * paid. One `Throw` object carries the state along the chain and is also kept in `_throw`, where
 * the press handler and `payAndHide` find it. `payAndHide` can cut the chain at any stage and
 * settles the throw at once. `throwAt` doesn't test `isPlaying`, so call it only between throws.
 */
import { MathUtils, qj_common } from '../../../com/index.ts';
import { timers } from '../../../engine/index.ts';
import { CASH_CATTLE_CELLID } from '../../control/game/arcade/cattleAwards.ts';
import { CattleRules } from '../../control/game/CattleRules.ts';
import { GameDataMgr } from '../../control/game/GameDataMgr.ts';
import { GameMgr } from '../../control/game/GameMgr.ts';
import { ReportDef } from '../../def/ReportDef.ts';
import { SoundDef } from '../../def/SoundDef.ts';
import type { CattleRewardRow } from '../../model/confvo/miniGameRows.ts';
import { Effect } from '../component/Effect.ts';
import { EffectSlot } from '../component/EffectSlot.ts';
import type { fui_CattleGame } from '../fui/game.ts';
import type { Cattle } from './Cattle.ts';
import { type CattleNpcEff, NpcMood } from './CattleNpcEff.ts';
import { cattleFile, Def_HandAniName } from './cattleDefs.ts';
import type { Herd } from './Herd.ts';
import { payAward } from './payAward.ts';

/** The duration of the animation `go`, in which the hand throws the noose. */
const NOOSE_FLIGHT_MS = 400;
/**
 * The tuple type from `as const` lets `_startPull` spread these bounds into two arguments.
 */
const PULL_MS_RANGE = [2000, 3000] as const;
/**
 * Counts from the moment the outcome is decided, so the outcome's animation and title share this
 * time before the award is paid.
 */
const AWARD_AFTER_PULL_END_MS = 4000;

interface Throw {
  cattle: Cattle;
  /** Copied from `cattle`, which can be back in its pool before the award is paid. */
  entry: CattleRewardRow;
  isMulp: boolean;
  /**
   * True only from `_startPull` until the outcome is decided. Presses outside that span are
   * ignored.
   */
  isPulling: boolean;
  /**
   * Set by the first press during the pull. `getIsSuccess` receives it when the outcome is
   * decided.
   */
  hasTapped: boolean;
  /** Undefined until the pull has ended. */
  isCaught?: boolean;
}

/** Runs one throw at a time: the noose flies, the player pulls, and the award is paid. */
export class Lasso {
  private readonly _hand: Effect;
  private readonly _tapHint: Effect;
  private readonly _titles: EffectSlot;
  private _throw?: Throw;

  constructor(
    private readonly _view: fui_CattleGame,
    private readonly _herd: Herd,
    private readonly _onlookers: CattleNpcEff,
  ) {
    this._hand = new Effect(_view.handPlace, cattleFile('Lasso'));
    this._tapHint = new Effect(_view.loadClick, cattleFile('cattleClick'));
    this._titles = new EffectSlot(_view.loadTitle, { rate: 0.5 });
    _view.on('press', this._jerkAndNoteTap, this);
  }

  get isPlaying(): boolean {
    return this._throw !== undefined;
  }

  showReady(): void {
    this._hand.loop(Def_HandAniName.Ready);
    this._tapHint.load();
    this._titles.hide();
    this._onlookers.playNpcEff(NpcMood.waiting);
  }

  throwAt(cattle: Cattle): void {
    const rules = CattleRules.Inst;
    const thrown = {
      cattle,
      entry: cattle.config,
      isMulp: cattle.isMulp,
      isPulling: false,
      hasTapped: false,
    };
    this._throw = thrown;
    this._view.throwHint.visible = false;
    rules.getCattleIsWin(thrown.entry.CellID);
    rules.spendTryAndReportThrow(thrown.entry.ID);
    this._herd.stopSpawning();
    // The run lasts as long as the noose's flight, so the ox is due in the middle just when
    // `_startPull` makes it struggle there.
    cattle.runTo(this._xCenteredInField(cattle), NOOSE_FLIGHT_MS);
    this._hand.play(Def_HandAniName.Go);
    qj_common.sound.playSound(SoundDef.springloaded);
    timers.once(NOOSE_FLIGHT_MS, this._startPull, this, thrown);

    const count = GameDataMgr.Inst.getCattleAllCount() + 1;
    GameDataMgr.Inst.setCattleAllCount(count);
    qj_common.tovik.reportEvent(ReportDef.EVENT_CATTLE_PLAY, count);
  }

  /** Stops and hides everything. If a throw is under way, pays its award now, because the throw has already cost a try. */
  payAndHide(): void {
    // Clear the timers first. A pending `_payAndGetReady` would otherwise pay the same throw
    // again.
    timers.clearAll(this);
    if (this._throw) this._payPrizeOrConsolation(this._throw);
    this._hand.hide();
    this._tapHint.hide();
    this._titles.hide();
  }

  private _xCenteredInField(cattle: Cattle): number {
    return (this._view.comCattle.width - cattle.view.width) / 2;
  }

  private _startPull(thrown: Throw): void {
    thrown.isPulling = true;
    thrown.cattle.struggleAt(this._xCenteredInField(thrown.cattle));
    this._herd.scatterAround(thrown.cattle);
    this._hand.play(Def_HandAniName.Pull);
    this._tapHint.loop('move');
    timers.once(MathUtils.randomBetween_Int(...PULL_MS_RANGE), this._endPull, this, thrown);
  }

  private _jerkAndNoteTap(): void {
    const thrown = this._throw;
    // This one test covers no throw at all, a noose still in flight and a pull that has ended.
    if (!thrown?.isPulling) return;
    this._hand.play(Def_HandAniName.Pull2, () => this._hand.play(Def_HandAniName.Pull));
    thrown.cattle.jerk();
    qj_common.sound.playSound(SoundDef.HitWall);
    // Every press during the pull jerks the ox, but only the first changes its struggle and calms
    // the tap hint.
    if (thrown.hasTapped) return;
    thrown.hasTapped = true;
    thrown.cattle.struggle();
    this._tapHint.play('move', () => this._tapHint.loop('idle'));
  }

  private _endPull(thrown: Throw): void {
    if (decideAndReportCatch(thrown)) this._celebrateCatch(thrown);
    else this._showEscape(thrown);
    timers.once(AWARD_AFTER_PULL_END_MS, this._payAndGetReady, this, thrown);
  }

  private _celebrateCatch({ cattle, entry }: Throw): void {
    this._hand.play(Def_HandAniName.Success);
    this._tapHint.hide();
    this._onlookers.playNpcEff(NpcMood.cheering);
    cattle.playWinEff(() => {
      this._view.t0.play();
      qj_common.sound.playSound(SoundDef.TTHit);
      qj_common.sound.playSound(SoundDef.TTSuccess);
      // The cash ox uses title 1. Any other ox uses its own `CellID`, so 3 gives
      // `cattleTitleSuc_3`.
      this._showOutcomeTitle(`cattleTitleSuc_${entry.CellID === CASH_CATTLE_CELLID ? 1 : entry.CellID}`);
    });
  }

  private _showEscape({ cattle, hasTapped }: Throw): void {
    cattle.playFailEff(() => {
      this._hand.play(Def_HandAniName.Crack);
      this._tapHint.hide();
      qj_common.sound.playSound(SoundDef.TTFail);
      // Without a tap the title is number 3. With one, the number is drawn between 1 and 3.
      this._showOutcomeTitle(`cattleTitleFail_${hasTapped ? MathUtils.randomBetween_Int(1, 3) : 3}`);
    });
  }

  private _showOutcomeTitle(name: string): void {
    const title = this._titles.select(cattleFile(name));
    title.play('move', () => title.loop('idle'));
  }

  private _payAndGetReady(thrown: Throw): void {
    this._payPrizeOrConsolation(thrown);
    this._herd.renew();
    this._tapHint.hide();
    this.showReady();
  }

  private _payPrizeOrConsolation(thrown: Throw): void {
    const rules = CattleRules.Inst;
    // `??` keeps a decided `false`, so an escape isn't decided or reported twice. The right side
    // runs only if `payAndHide` comes before the pull has ended.
    const isCaught = thrown.isCaught ?? decideAndReportCatch(thrown);
    this._throw = undefined;
    rules.game.openTry = undefined;
    payAward(rules.getGameAward(thrown.entry.ID, thrown.isMulp), isCaught);
    rules.addPlayCount();
    GameMgr.Inst.SaveData();
  }
}

/**
 * Ends the pull and stores the outcome in `thrown`. Call it once per throw, because for a cash ox
 * it also reports the result.
 */
function decideAndReportCatch(thrown: Throw): boolean {
  const rules = CattleRules.Inst;
  thrown.isPulling = false;
  thrown.isCaught = rules.getIsSuccess(thrown.hasTapped);
  if (thrown.entry.CellID !== CASH_CATTLE_CELLID) return thrown.isCaught;
  if (thrown.isCaught) rules.saveAndReportCashCatch(thrown.hasTapped);
  else rules.reportEscape(thrown.hasTapped);
  return thrown.isCaught;
}
