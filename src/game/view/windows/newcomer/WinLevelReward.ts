import { qj_common } from '../../../../com/index.ts';
import { ConfigMgr } from '../../../control/ConfigMgr.ts';
import { GameDataMgr } from '../../../control/game/GameDataMgr.ts';
import { GameMgr } from '../../../control/game/GameMgr.ts';
import { LevelMgr } from '../../../control/game/LevelMgr.ts';
import { QJCommonMgr } from '../../../control/game/QJCommonMgr.ts';
import { RoleMgr } from '../../../control/game/RoleMgr.ts';
import { ViewMgr } from '../../../control/ViewMgr.ts';
import { EnumRedBagChangeType } from '../../../def/EnumRedBagChangeType.ts';
import { GameDef } from '../../../def/GameDef.ts';
import { LoadDef } from '../../../def/LoadDef.ts';
import { Effect } from '../../component/Effect.ts';
import { Notice } from '../../component/Notice.ts';
import { type fui_levelRewardDescComp, fui_winLevelReward } from '../../fui/game.ts';
import WinGetRedBag from '../reward/WinGetRedBag.ts';
import { showHead } from '../shared/players.ts';
import { Sweep } from '../shared/Sweep.ts';
import WindowBase from '../WindowBase.ts';
import WinHowToLevelUp from './WinHowToLevelUp.ts';

enum CardState {
  locked,
  ready,
  taken,
}

const REWARD_LEVELS = GameDef.levelReward_levelConfig;

/** Four red packets for reaching certain levels. Their money goes to the balance. */
export default class WinLevelReward extends WindowBase {
  /** In yuan, in the order of `REWARD_LEVELS`. */
  static readonly RewardConfig = [2.88, 6.88, 8.88, 288];

  declare contentPane: fui_winLevelReward;
  private _cards: fui_levelRewardDescComp[] = [];
  private _headLight!: Effect;

  override onConstructor(): void {
    const pane = fui_winLevelReward.createInstance();
    this.contentPane = pane;
    this._cards = [
      pane.levelRewardDescComp0,
      pane.levelRewardDescComp1,
      pane.levelRewardDescComp2,
      pane.levelRewardDescComp3,
    ];
    this._headLight = new Effect(pane.headEffectContainer, LoadDef.SK_dengjijiangli, { rate: 0.5 });
    for (const card of this._cards) {
      const button = card === pane.levelRewardDescComp3 ? card.btn_getCash : card.btn_get;
      this.use(new Sweep(button.effectContainer, { file: LoadDef.SK_saoguang }));
    }
  }

  override onAllEvent(): void {
    this.contentPane.btn_close.onClick(this.hide, this);
    this.contentPane.btn_howToLevelUp.onClick(() => ViewMgr.Inst.showWindow(WinHowToLevelUp));
    this._cards.forEach((card, index) => {
      card.btn_get.onClick(() => this._claim(index));
      card.btn_getCash.onClick(() => showHowToReachLevel(REWARD_LEVELS[index]));
    });
  }

  override show(): void {
    super.show();
    const pane = this.contentPane;
    const fields = GameDataMgr.Inst;
    this._showProgress();
    this._showCards();
    showHead(pane.headComp.contain, qj_common.platform.userInfo?.avatarUrl);
    pane.guide.visible = !fields.getDoLevelRewardGuide() && stateOf(0) === CardState.ready;
    if (pane.guide.visible) fields.setDoLevelRewardGuide(true);
    this._headLight.loop();
    qj_common.rule_banner.show();
  }

  override hide(): void {
    super.hide();
    this._headLight.hide();
  }

  private _showProgress(): void {
    const { prog_top, t_level, levelProgComp } = this.contentPane;
    const { prog1, prog2, prog3 } = levelProgComp.levelRewardProgComp;
    const { level } = GameMgr.Inst;
    t_level.text = level;
    prog_top.max = (ConfigMgr.Inst.GetLevelConfigByLevel(level + 1) ?? LevelMgr.Inst.config).gold_lv;
    prog_top.value = GameDataMgr.Inst.Coin;
    [prog1, prog2, prog3].forEach((bar, index) => {
      bar.max = REWARD_LEVELS[index + 1] - REWARD_LEVELS[index];
      bar.value = Math.max(0, Math.min(bar.max, level - REWARD_LEVELS[index]));
    });
  }

  private _showCards(): void {
    this._cards.forEach((card, index) => {
      const { state, breathing } = card.btn_get;
      RoleMgr.Inst.setPlayer(REWARD_LEVELS[index], card.roleComp.roleContainer.displayObject);
      card.state.selectedIndex = index;
      card.t_num.text = `x${WinLevelReward.RewardConfig[index]}元`;
      card.t_level.text = REWARD_LEVELS[index];
      state.selectedIndex = card.standing.selectedIndex = stateOf(index);
      breathing.setLooping(stateOf(index) === CardState.ready);
    });
  }

  private _claim(index: number): void {
    this.contentPane.guide.visible = false;
    QJCommonMgr.Inst.playButton();
    if (stateOf(index) === CardState.locked) showHowToReachLevel(REWARD_LEVELS[index]);
    else if (stateOf(index) === CardState.taken) Notice.show('奖励已领取');
    else {
      const redBagValue = WinLevelReward.RewardConfig[index];
      ViewMgr.Inst.showWindow(WinGetRedBag, { redBagValue, from: EnumRedBagChangeType.levelReward });
      GameDataMgr.Inst.setHasGetLevelRewardLevel(index);
      this._showCards();
    }
  }
}

function stateOf(index: number): CardState {
  if (GameMgr.Inst.level < REWARD_LEVELS[index]) return CardState.locked;
  return GameDataMgr.Inst.getHasGetLevelRewardLevel().includes(index) ? CardState.taken : CardState.ready;
}

function showHowToReachLevel(level: number): void {
  Notice.show(`需达到${level}级`);
  ViewMgr.Inst.showWindow(WinHowToLevelUp);
}
