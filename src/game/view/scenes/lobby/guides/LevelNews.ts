import { platform, qj_common } from '../../../../../com/index.ts';
import { timers } from '../../../../../engine/index.ts';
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
/** The coins burst, fly over and are added up. */
const COUNTED_MS = 1700;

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
    const features = this._newFeatures;
    const introduce = () => {
      record().levelToIntroduce = 0;
      store();
      for (const open of features) open();
    };
    const isPacketDue =
      MainRedMgr.Inst.getMainRedProgress >= FULL_PERCENT &&
      GameMgr.Inst.cashServerMessage.LevelFailRewardState === MAY_BE_DRAWN;
    if (isPacketDue)
      this._whenCounted(() => ViewMgr.Inst.showWindow(WinGetLevelUpRedBag, { callback: introduce }));
    else if (features.length > 0) this._whenCounted(introduce);
    else introduce();
  }

  /** Until then the lobby takes no taps, or the next level would come first. */
  private _whenCounted(open: () => void): void {
    const { touchmaskByUpCar: mask } = this._lobby;
    const go = () => {
      mask.visible = false;
      open();
    };
    mask.visible = true;
    timers.once(COUNTED_MS, go, this);
  }

  /** Those whose entrances show. */
  private get _newFeatures(): (() => void)[] {
    const { btn_newCashEnter, btn_timeLimitGetCash, btn_cashcomp, btn_newPlayerWelfare, btn_levelReward } =
      this._lobby;
    const { level } = GameMgr.Inst;
    const first = record().levelToIntroduce || level;
    const show = (window: WindowClass) => () => ViewMgr.Inst.showWindow(window);
    const features: [level: number, entrance: UIObject, open: () => void][] = [
      [GameDef.ForceOpenNewCashOutLevel, btn_newCashEnter, () => btnNewCashEnterEvent(false)],
      [GameDef.TimeLimitGetCashOpenLV, btn_timeLimitGetCash, show(WinGuideToCash)],
      [GameDef.ForceOpenCashOutRed, btn_cashcomp, () => this._cashProgress.open()],
      [GameDef.NewPlayerWelfareOpenLV, btn_newPlayerWelfare, show(WinNewPlayerWelfare)],
      [GameDef.LevelRewardOpenLV, btn_levelReward, show(WinLevelReward)],
    ];
    return features
      .filter(([at, { visible }]) => visible && first <= at && at <= level)
      .map(([, , open]) => open);
  }
}
