import { qj_common } from '../../../../com/index.ts';
import type { List } from '../../../../ui/index.ts';
import { ConfigMgr } from '../../../control/ConfigMgr.ts';
import { GameDataMgr } from '../../../control/game/GameDataMgr.ts';
import { GameMgr } from '../../../control/game/GameMgr.ts';
import { QJCommonMgr } from '../../../control/game/QJCommonMgr.ts';
import { WifeMgr } from '../../../control/game/WifeMgr.ts';
import { ViewMgr } from '../../../control/ViewMgr.ts';
import { EnumRedBagChangeType } from '../../../def/EnumRedBagChangeType.ts';
import { LoadDef } from '../../../def/LoadDef.ts';
import { ReportDef } from '../../../def/ReportDef.ts';
import type { WifeMatchRow } from '../../../model/confvo/peopleRows.ts';
import { Effect } from '../../component/Effect.ts';
import { Notice } from '../../component/Notice.ts';
import type { fui_handbookMatchItem } from '../../fui/game.ts';
import WinGetCoin from '../reward/WinGetCoin.ts';
import WinGetRedBag from '../reward/WinGetRedBag.ts';
import { showCompanionHead, talentText } from './portraits.ts';

/** The states of a set, in the order in which sets are listed. The number selects the look of the claim button. */
enum SetState {
  complete,
  incomplete,
  claimed,
}

function setStateOf({ id, wifes }: WifeMatchRow): SetState {
  if (WifeMgr.Inst.checkGotMatchAward(id)) return SetState.claimed;
  return WifeMgr.Inst.checkMatchComplete(wifes) ? SetState.complete : SetState.incomplete;
}

/** The page with the sets of companions. Each set pays one reward when the player owns all its companions. */
export class MatchSets {
  /**
   * The table's own array, not a copy. So sorting it also affects `WifeMgr`, which takes the first matching set to calculate
   * the pay for work.
   */
  private readonly _matchConfig = ConfigMgr.Inst.GetWifeMatchConfigList();

  constructor(private readonly _list: List<fui_handbookMatchItem>) {
    _list.itemRenderer = (index, card) => this._render(card, this._matchConfig[index]);
  }

  get hasReward(): boolean {
    return this._matchConfig.some(set => setStateOf(set) === SetState.complete);
  }

  refresh(): void {
    this._matchConfig.sort((a, b) => setStateOf(a) - setStateOf(b));
    this._list.numItems = this._matchConfig.length;
  }

  private _render(card: fui_handbookMatchItem, set: WifeMatchRow): void {
    const { btn_get, list } = card;
    list.itemRenderer = (index, head) => {
      const id = set.wifes[index];
      showCompanionHead(head, ConfigMgr.Inst.GetWifeConfigById(id), WifeMgr.Inst.checkHasWife(id));
    };
    list.numItems = set.wifes.length;
    card.matchName.text = set.name;
    card.des.text = set.des;
    card.t_bonus.text = talentText(set);
    card.awardType.selectedIndex = set.awardType === 0 ? 0 : 1;
    card.awardValue.text = String(set.award);
    btn_get.state.selectedIndex = setStateOf(set);
    if (setStateOf(set) === SetState.complete && btn_get.effectContainer.displayObject.children.length === 0)
      new Effect(btn_get.effectContainer, LoadDef.SK_xiaobaoxiang).loop();
    btn_get.setClick(() => this._claim(set));
  }

  private _claim(set: WifeMatchRow): void {
    QJCommonMgr.Inst.playButton();
    if (setStateOf(set) !== SetState.complete) {
      Notice.show(setStateOf(set) === SetState.claimed ? '已领取' : '未集齐仙友');
      return;
    }
    const isCoins = set.awardType === 0;
    const value = isCoins ? set.award : GameDataMgr.Inst.getCommonRedbagValue();
    const callBack = () => {
      const claimed = GameMgr.Inst.data.wifeMatchAward.length;
      qj_common.tovik.reportEvent(ReportDef.EVENT_WIFE_MATCH_AWARD, claimed, value.toFixed(2));
    };
    if (isCoins) ViewMgr.Inst.showWindow(WinGetCoin, { value, callBack });
    else
      ViewMgr.Inst.showWindow(WinGetRedBag, {
        redBagValue: value,
        callBack,
        from: EnumRedBagChangeType.wifeMatch,
      });
    GameDataMgr.Inst.setWifeMatchAward(set.id);
    this.refresh();
  }
}
