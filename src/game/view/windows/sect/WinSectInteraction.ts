import { qj_common } from '../../../../com/index.ts';
import { GameDataMgr } from '../../../control/game/GameDataMgr.ts';
import { GameMgr } from '../../../control/game/GameMgr.ts';
import { RoleMgr } from '../../../control/game/RoleMgr.ts';
import { SectMgr } from '../../../control/game/SectMgr.ts';
import { removeOwed } from '../../../control/game/save/owed.ts';
import { errandRulesOf, VISIT } from '../../../control/game/sect/errands.ts';
import { doubleForAdTap } from '../../../control/game/videos/adTap.ts';
import { ViewMgr } from '../../../control/ViewMgr.ts';
import { EnumInteractType } from '../../../def/EnumInteractType.ts';
import { EnumRedBagChangeType } from '../../../def/EnumRedBagChangeType.ts';
import type { SectOutcome } from '../../../model/datavo/entries.ts';
import { fui_winSectInteraction } from '../../fui/game.ts';
import WinGetCoin from '../reward/WinGetCoin.ts';
import WinGetRedBag from '../reward/WinGetRedBag.ts';
import { showNativeAd } from '../shared/showNativeAd.ts';
import WindowBase from '../WindowBase.ts';
import { hallPicture, shorePicture } from './pictures.ts';
import { sectNameOf } from './wording.ts';

const STORY_BY_OUTCOME: Record<EnumInteractType, (host: string) => string> = {
  [EnumInteractType.visit]: host => `你拜访了${host}，与其坐而论道，参悟周天，获益良多`,
  [EnumInteractType.plunderSuccess]: host =>
    `你对${host}进行了掠夺，对方修为太弱，你一掌将其击伤，搜刮了对方的洞府，获得了大量仙玉`,
  [EnumInteractType.plunderFail]: host =>
    `你对${host}进行了掠夺，哪知对方修为深厚，你抢夺了一些资源，匆忙遁走`,
};

/** Shows how a visit or plunder went, then pays its red packet or coins. */
export default class WinSectInteraction extends WindowBase<SectOutcome> {
  declare contentPane: fui_winSectInteraction;
  override readonly announces = 'WinSectInteraction';
  private _outcome?: SectOutcome;

  override onConstructor(): void {
    this.contentPane = fui_winSectInteraction.createInstance();
  }

  override onAllEvent(): void {
    this.contentPane.btn_sure.onClick(this._onBtnSure, this);
  }

  override show(outcome?: SectOutcome): void {
    super.show();
    showNativeAd(this.contentPane.g_All);
    this._outcome = outcome;
    if (!outcome) return;
    const { type, sectId, name } = outcome;
    const pane = this.contentPane;
    pane.outcome.selectedPage = EnumInteractType[type] as keyof typeof EnumInteractType;
    pane.prize.url = shorePicture(sectId);
    pane.img_hall.url = hallPicture(sectId);
    RoleMgr.Inst.setPlayer(GameMgr.Inst.level, pane.roleComp.roleContainer.displayObject);
    pane.t_Desc.text = STORY_BY_OUTCOME[type](`${sectNameOf(sectId)}的${name}`);
  }

  private _onBtnSure(): void {
    this.hide();
    if (!this._outcome) return;
    removeOwed(this._outcome);
    const { type, value: coins = 0, from, isVideo, isClick: isClickAd } = this._outcome;
    const fields = GameDataMgr.Inst;
    const errand = errandRulesOf(type);
    const isVisit = errand === VISIT;
    const value = doubleForAdTap(isVisit ? fields.getCommonRedbagValue() : coins, isVideo && isClickAd);
    const offerExtraRed = () => SectMgr.Inst.showExtraRed(isVideo);
    if (isVisit) {
      const packet = { redBagValue: value, from: EnumRedBagChangeType.sect_visit, callBack2: offerExtraRed };
      ViewMgr.Inst.showWindow(WinGetRedBag, { ...packet, isVideo, isClickAd });
    } else {
      ViewMgr.Inst.showWindow(WinGetCoin, { value, isVideo, isClickAd, callBack: offerExtraRed });
    }
    qj_common.tovik.reportEvent(errand.rewardIds[from], value, fields.getSect_belong());
  }
}
