import { MathUtils, qj_common } from '../../../../com/index.ts';
import { timers } from '../../../../engine/index.ts';
import { ConfigMgr } from '../../../control/ConfigMgr.ts';
import { EventMgr } from '../../../control/event/EventMgr.ts';
import { GameDataMgr } from '../../../control/game/GameDataMgr.ts';
import { GameMgr } from '../../../control/game/GameMgr.ts';
import { LevelMgr } from '../../../control/game/LevelMgr.ts';
import { QJCommonMgr } from '../../../control/game/QJCommonMgr.ts';
import { RoleMgr } from '../../../control/game/RoleMgr.ts';
import { Offer } from '../../../control/game/videos/Offer.ts';
import type { WifeDrama } from '../../../control/game/WifeMgr.ts';
import { ViewMgr } from '../../../control/ViewMgr.ts';
import { EnumRedBagChangeType } from '../../../def/EnumRedBagChangeType.ts';
import { EventDef } from '../../../def/EventDef.ts';
import { ReportDef } from '../../../def/ReportDef.ts';
import type { WifeDramaRow, WifeRow } from '../../../model/confvo/peopleRows.ts';
import { Notice } from '../../component/Notice.ts';
import { type fui_dramaItem, fui_WinWifeDrama } from '../../fui/game.ts';
import WinGetCoin from '../reward/WinGetCoin.ts';
import WinGetRedBag from '../reward/WinGetRedBag.ts';
import { showHead } from '../shared/players.ts';
import WindowBase from '../WindowBase.ts';
import { showCompanionHead } from './portraits.ts';

const AUTOPLAY_AFTER_MS = 5000;
const NEXT_LINE_AFTER_MS = 800;
const OUTCOME_WEIGHTS = 'gold:70,red:30';
const PLAYER_SIDE = 1;
const BUBBLE_PADDING = 24;

/** Plays a short dialogue (drama) between the player and a companion as a chat. The parameter is the companion's id. */
export default class WinWifeDrama extends WindowBase<number> {
  declare contentPane: fui_WinWifeDrama;
  private readonly _offer = this.use(new Offer());
  private _wifeConfig: WifeRow | null = null;
  private _drama!: WifeDramaRow;
  private _dramaDialog: WifeDrama[] = [];
  private _dramaFinish = false;
  private _myHeadIconURL?: string;

  override onConstructor(): void {
    this.contentPane = fui_WinWifeDrama.createInstance();
    this.contentPane.list.itemRenderer = (index, item) => this._render(item, this._dramaDialog[index]);
  }

  override onAllEvent(): void {
    const { btnGold, btnRed, btn_mask, btn_openAward, btn_close } = this.contentPane;
    btnGold.onClick(this._rewardReplyAtRandom, this);
    btnRed.onClick(this._rewardReplyAtRandom, this);
    btn_mask.onClick(this._onTapToAdvance, this);
    // This button only makes a sound.
    btn_openAward.onClick(() => QJCommonMgr.Inst.playButton());
    btn_close.onClick(this.hide, this);
  }

  override show(speakerId = 0): void {
    super.show();
    const drama = ConfigMgr.Inst.GetWifeDramaConfigByID(GameMgr.Inst.data.wifeDramaID);
    if (!drama) {
      saveDramaEnd();
      this._completeAndClose();
      return;
    }
    qj_common.tovik.reportEvent(ReportDef.EVENT_WIFEDRAMA_OPEN);
    const { state, replied, btnGold, btnRed, list } = this.contentPane;
    this._myHeadIconURL ||= qj_common.platform.userInfo?.avatarUrl;
    this._wifeConfig = ConfigMgr.Inst.GetWifeConfigById(speakerId);
    this._showBothFigures();
    this._drama = drama;
    this._dramaFinish = false;
    list.numItems = 0;
    this._dramaDialog = [...drama.dialog];
    state.selectedPage = 'chat';
    replied.selectedPage = 'no';
    btnGold.des.text = drama.gold_des;
    btnRed.des.text = drama.red_des;
    this._onTapToAdvance();
  }

  override hide(): void {
    super.hide();
    timers.clearAll(this);
  }

  private _showBothFigures(): void {
    const { companion, hero } = this.contentPane;
    companion.visible = this._wifeConfig !== null;
    if (this._wifeConfig) RoleMgr.Inst.setHero(this._wifeConfig.id, companion.roleContainer.displayObject);
    RoleMgr.Inst.setPlayer(GameMgr.Inst.level, hero.roleContainer.displayObject);
  }

  /** Shows the next line. If the player stops tapping, the remaining lines follow automatically. */
  private _onTapToAdvance(): void {
    if (this._dramaFinish) return;
    timers.clearAll(this);
    timers.once(AUTOPLAY_AFTER_MS, this._autoplay, this);
    this._showNextLineOrChoice();
  }

  private _autoplay(): void {
    timers.loop(NEXT_LINE_AFTER_MS, this._showNextLineOrChoice, this);
    this._showNextLineOrChoice();
  }

  private _showNextLineOrChoice(): void {
    const { list, state } = this.contentPane;
    if (list.numItems < this._dramaDialog.length) this._showNextLine();
    if (list.numItems < this._dramaDialog.length) return;
    timers.clearAll(this);
    state.selectedPage = 'choice';
  }

  private _showNextLine(): void {
    const { list, companionSpeaks, heroSpeaks } = this.contentPane;
    (this._dramaDialog[list.numItems].pos === PLAYER_SIDE ? heroSpeaks : companionSpeaks).play();
    list.numItems++;
    list.scrollToView(list.numItems - 1);
  }

  private _render(item: fui_dramaItem, { pos, des }: WifeDrama): void {
    const [head, words, bubble] =
      pos === PLAYER_SIDE
        ? [item.right_head, item.right_des, item.rightBubble]
        : [item.left_head, item.left_des, item.leftBubble];
    item.pos.selectedIndex = pos;
    words.text = des;
    bubble.width = words.textWidth + 2 * BUBBLE_PADDING;
    showCompanionHead(head, pos === PLAYER_SIDE ? null : this._wifeConfig);
    head.mName.text = '';
    if (pos === PLAYER_SIDE) showHead(head.headIcon, this._myHeadIconURL);
  }

  /** The reward is random, whichever reply the player taps. The player's line is then chosen to fit the reward. */
  private _rewardReplyAtRandom(): void {
    const isCoins = MathUtils.getRDFromStr_1(OUTCOME_WEIGHTS) === 'gold';
    const { gold_des, red_des } = this._drama;
    QJCommonMgr.Inst.playButton();
    this._dramaFinish = true;
    this.contentPane.state.selectedPage = 'chat';
    this.contentPane.replied.selectedPage = 'yes';
    this._dramaDialog.push({
      id: this._dramaDialog.length + 1,
      des: isCoins ? gold_des : red_des,
      pos: PLAYER_SIDE,
    });
    this._showNextLine();
    timers.once(NEXT_LINE_AFTER_MS, isCoins ? this._payCoins : this._payPacketForVideo, this);
  }

  /** Check this before each payment. Otherwise, a video that ends late could pay the reward a second time. */
  private get _isRewardDue(): boolean {
    return GameMgr.Inst.data.wifeDramaID === this._drama.id;
  }

  private _payCoins(): void {
    if (!this._isRewardDue) return;
    const value = this._drama.gold * LevelMgr.Inst.config.gold_video;
    qj_common.tovik.reportEvent(ReportDef.EVENT_WIFEDRAMA_SELECT_1);
    ViewMgr.Inst.showWindow(WinGetCoin, { value, callBack: () => this._completeAndClose() });
    saveDramaEnd();
  }

  private _payPacketForVideo(): void {
    const watched = () => {
      ViewMgr.Inst.showWindow(WinGetRedBag, {
        redBagValue: GameDataMgr.Inst.getCommonRedbagValue(),
        callBack: () => this._completeAndClose(),
        from: EnumRedBagChangeType.wifeDrama,
      });
      saveDramaEnd();
    };
    const missed = () => Notice.show('谢礼还留着，再点这位仙友可重新聊');
    const isStillAvailable = () => this._isRewardDue;
    this._offer.playVideo({
      id: ReportDef.EVENT_WIFEDRAMA_SELECT_2,
      isSilent: true,
      isStillAvailable,
      watched,
      missed,
    });
  }

  private _completeAndClose(): void {
    EventMgr.Inst.SendEvent(EventDef.Game_WifeDramaComplete);
    this.hide();
  }
}

/** Marks the chat as finished and saves the time, because the next chat comes only after a pause. */
function saveDramaEnd(): void {
  GameDataMgr.Inst.setWifeDramaID(0);
  GameDataMgr.Inst.setWifeDramaTime(QJCommonMgr.Inst.nowTime);
}
