import { platform, qj_common } from '../../../../../com/index.ts';
import type { UIObject } from '../../../../../ui/index.ts';
import { GameMgr } from '../../../../control/game/GameMgr.ts';
import { MainRedMgr } from '../../../../control/game/MainRedMgr.ts';
import { record, store } from '../../../../control/game/save/access.ts';
import { screens, type WindowClass } from '../../../../control/screens.ts';
import { ViewMgr } from '../../../../control/ViewMgr.ts';
import { GameDef } from '../../../../def/GameDef.ts';
import type { fui_lobbyscene } from '../../../fui/game.ts';
import WinGuideToCash from '../../../windows/cashOut/WinGuideToCash.ts';
import WinGetLevelUpRedBag from '../../../windows/newcomer/WinGetLevelUpRedBag.ts';
import WinLevelReward from '../../../windows/newcomer/WinLevelReward.ts';
import WinNewPlayerWelfare from '../../../windows/newcomer/WinNewPlayerWelfare.ts';
import { btnNewCashEnterEvent } from '../entrances/NewCashEntrance.ts';
import type { LobbyPart } from '../LobbyPart.ts';
import type { CashProgress } from '../sights/CashProgress.ts';

const FULL_PERCENT = 100;
const MAY_BE_DRAWN = 1;

/**
 * The windows that follow a level's coins: a full main packet, and the features that some levels introduce. The record
 * keeps the level until then, so that the end of the app doesn't cost the player what comes only once.
 */
export class LevelNews implements LobbyPart {
  constructor(
    private readonly _lobby: fui_lobbyscene,
    private readonly _cashProgress: CashProgress,
  ) {}

  /** After a restart nobody else calls for them. The switchboard decides which entrances there are. */
  tick(): void {
    const { levelToIntroduce, owed } = record();
    if (!levelToIntroduce || owed.length || !qj_common.config.OPXConfig) return;
    if (ViewMgr.Inst.isInSight(screens.LobbyScene) && ViewMgr.Inst.mayAnnounce) this.open();
  }

  open(): void {
    // All of them pay money. They wait for the lobby when the coins were taken over another scene.
    if (platform.noMoney || !this._lobby.shown) return;
    const { level, cashServerMessage, newCashOutOpenFlag } = GameMgr.Inst;
    const first = record().levelToIntroduce || level;
    const isNew = (at: number) => first <= at && at <= level;
    const packet = MainRedMgr.Inst;
    const callback = () => this._introduceFeatures(isNew);
    if (packet.getMainRedProgress >= FULL_PERCENT && cashServerMessage.LevelFailRewardState === MAY_BE_DRAWN)
      ViewMgr.Inst.showWindow(WinGetLevelUpRedBag, { callback });
    else callback();
    if (isNew(GameDef.ForceOpenNewCashOutLevel) && newCashOutOpenFlag) btnNewCashEnterEvent(false);
    if (isNew(GameDef.ForceOpenCashOutRed)) this._cashProgress.open();
  }

  private _introduceFeatures(isNew: (level: number) => boolean): void {
    const { btn_timeLimitGetCash, btn_newPlayerWelfare, btn_levelReward } = this._lobby;
    const features: [level: number, entrance: UIObject, window: WindowClass][] = [
      [GameDef.TimeLimitGetCashOpenLV, btn_timeLimitGetCash, WinGuideToCash],
      [GameDef.NewPlayerWelfareOpenLV, btn_newPlayerWelfare, WinNewPlayerWelfare],
      [GameDef.LevelRewardOpenLV, btn_levelReward, WinLevelReward],
    ];
    record().levelToIntroduce = 0;
    store();
    for (const [level, entrance, window] of features)
      if (isNew(level) && entrance.visible) ViewMgr.Inst.showWindow(window);
  }
}
