/*
 * Wires the lobby's entrance buttons and keeps their visibility and texts current. Ungated buttons
 * go straight to `_enter`, while the gated ones pass `_enterIfOpen`, which checks the feature and
 * may answer with a notice instead. `refresh` runs every second and on each level-up, and derives
 * everything from the managers, so this class holds no state of its own that could go stale.
 */
import { platform } from '../../../../../com/index.ts';
import { timers } from '../../../../../engine/index.ts';
import type { UIObject } from '../../../../../ui/index.ts';
import { ConfigMgr } from '../../../../control/ConfigMgr.ts';
import { EventMgr } from '../../../../control/event/EventMgr.ts';
import { ActiveMgr } from '../../../../control/game/ActiveMgr.ts';
import { GameMgr } from '../../../../control/game/GameMgr.ts';
import { NewPlayerWelfareMgr } from '../../../../control/game/NewPlayerWelfareMgr.ts';
import { QJCommonMgr } from '../../../../control/game/QJCommonMgr.ts';
import { EnumFunctionOpenID } from '../../../../def/EnumFunctionOpenID.ts';
import { EventDef } from '../../../../def/EventDef.ts';
import { GameDef } from '../../../../def/GameDef.ts';
import { Notice } from '../../../component/Notice.ts';
import type { fui_lobbyscene } from '../../../fui/game.ts';
import { lobbyEntrance } from '../../../windows/later.ts';
import type { LobbyPart } from '../LobbyPart.ts';

const REFRESH_MS = 1000;

/** The ways from the lobby to the other features: which of them show, and which the player's level opens. */
export class Entrances implements LobbyPart {
  constructor(private readonly _view: fui_lobbyscene) {
    // The lists are read once, here. A button added to `_open` or `_gated` gets its handler, but
    // its visibility has to be handled in `refresh`.
    for (const entrance of this._open) entrance.onClick(this._enter, this);
    for (const [entrance, feature] of this._gated) entrance.onClick(() => this._enterIfOpen(feature));
    EventMgr.Inst.AddListener(EventDef.GAME_LEVELUP, this.refresh, this);
    // Hours pass, and activities begin and end with the backend's replies.
    timers.loop(REFRESH_MS, this.refresh, this);
  }

  private get _open(): UIObject[] {
    const view = this._view;
    return [
      view.btn_messageComp,
      view.btn_cashcomp,
      view.btn_shareBonus,
      view.btn_newCashEnter,
      view.btn_newPlayerWelfare,
      view.btn_levelReward,
      view.btn_outGame,
      view.btn_mission,
      view.btn_spinTable,
      view.btn_moreGame.moreGame,
      view.btn_randomRedBag,
      view.btn_upall,
      view.btn_garage,
      view.GetCoinComp.btn_GetCoin,
      view.btn_shake,
    ];
  }

  /**
   * The id only decides whether the player may enter and which level the notice names. Once let
   * in, these buttons take the same way as the others.
   */
  private get _gated(): [UIObject, EnumFunctionOpenID][] {
    const view = this._view;
    return [
      [view.btn_sect, EnumFunctionOpenID.sect],
      [view.btn_bless, EnumFunctionOpenID.fiveBless],
      [view.btn_judge, EnumFunctionOpenID.judge],
      [view.btn_gameCity, EnumFunctionOpenID.hoodle],
      [view.btn_allServerAward, EnumFunctionOpenID.allServerAward],
    ];
  }

  refresh(): void {
    const view = this._view;
    const { level, allServerAwardOpenFlag } = GameMgr.Inst;
    const showsMoney = !platform.noMoney;
    const aboutMoney = [
      view.btn_shake,
      view.btn_outGame,
      view.btn_spinTable,
      view.btn_moreGame,
      view.btn_mission,
    ];
    for (const entrance of aboutMoney) entrance.visible = showsMoney;
    // Needs both money features and the level. The buttons above depend on the platform flag
    // alone.
    view.btn_randomRedBag.visible = showsMoney && level >= GameDef.LobbyShowRandomRedBagBtnLevel;
    view.btn_allServerAward.visible = allServerAwardOpenFlag;
    view.btn_newPlayerWelfare.visible = NewPlayerWelfareMgr.Inst.isValid();
    view.btn_garage.t_total.text = `Lv.${level}`;
    this._showAscension();
    this._showQuiz();
    this._showBlessings();
  }

  private _showAscension(): void {
    const { btn_upall } = this._view;
    const mayAscend = GameMgr.Inst.UpHourse();
    // Ascension comes first: if it is possible, the button shows that page even when companions
    // are waiting as well. It hides when neither is on offer.
    btn_upall.visible = mayAscend || GameMgr.Inst.getCanGetWifeLevelList().length > 0;
    btn_upall.state.selectedPage = mayAscend ? 'ascend' : 'companion';
  }

  private _showQuiz(): void {
    const { btn_judge } = this._view;
    const isOpen = GameMgr.Inst.getCurJudgeTime() !== null;
    // Worked out on every refresh but shown only while the quiz is closed. `getHours` gives the
    // hour in the device's time zone, so an opening at 20:00 local time reads 20.
    const nextHour = new Date(GameMgr.Inst.getNextJudgeOpenTime()).getHours();
    // A missing config and a prize of zero both hide the button, whether or not the quiz is open.
    btn_judge.visible = Boolean(ConfigMgr.Inst.GetCurJudgeActiveConfig()?.cash);
    btn_judge.state.selectedPage = isOpen ? 'open' : 'closed';
    btn_judge.t_Desc.text = isOpen ? '活动开启中' : `${nextHour}点开启`;
  }

  private _showBlessings(): void {
    const { btn_bless } = this._view;
    const { activeStatus, canGetFIveCar, startDataTime, endDataTime } = GameMgr.Inst.data;
    const hasPrize = Boolean(ConfigMgr.Inst.GetCurActiveConfig()?.cash);
    const phase = canGetFIveCar ? '活动开启中' : '活动结算中';
    // All three must hold: a cash prize, an activity that may be shown, and a status that isn't
    // zero or empty. The text below is set even while the button is hidden.
    btn_bless.visible = hasPrize && ActiveMgr.Inst.isShowActive() && Boolean(activeStatus);
    // An end that doesn't lie after the start counts as over, so equal times, such as two zeros,
    // read as ended. Otherwise `canGetFIveCar` tells the running phase from the settling one.
    btn_bless.t_Desc.text = endDataTime > startDataTime ? phase : '活动已结束';
  }

  private _enterIfOpen(feature: EnumFunctionOpenID): void {
    if (GameMgr.Inst.checkFunctionOpenById(feature)) {
      this._enter();
      return;
    }
    // Only this feature's notice ends with the cash prize. The others get the bare level sentence.
    const prize = feature === EnumFunctionOpenID.fiveBless ? '领取现金奖励' : '';
    // `_enter` plays the sound itself, so this branch plays it only for a refusal, and each tap
    // sounds once.
    QJCommonMgr.Inst.playButton();
    Notice.show(
      `等级达到${ConfigMgr.Inst.GetFunctionOpenConfigById(feature)?.level}级，可参与此活动！${prize}`,
    );
  }

  private _enter(): void {
    QJCommonMgr.Inst.playButton();
    lobbyEntrance.instead();
  }
}
