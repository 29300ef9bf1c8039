import { qj_common, qj_complain } from '../../../../com/index.ts';
import { stage, tweens } from '../../../../engine/index.ts';
import { dividendPercent } from '../../../control/game/dividends/DividendChance.ts';
import { GameDataMgr } from '../../../control/game/GameDataMgr.ts';
import { GameMgr } from '../../../control/game/GameMgr.ts';
import { taskProgress } from '../../../control/game/missions/dailyTasks.ts';
import { QJCommonMgr } from '../../../control/game/QJCommonMgr.ts';
import { RoleMgr } from '../../../control/game/RoleMgr.ts';
import type { WindowClass } from '../../../control/screens.ts';
import { ViewMgr } from '../../../control/ViewMgr.ts';
import { EventDef } from '../../../def/EventDef.ts';
import { GameDef } from '../../../def/GameDef.ts';
import { MissionState } from '../../../def/MissionState.ts';
import { NormalMissionID } from '../../../def/NormalMissionID.ts';
import { ReportDef } from '../../../def/ReportDef.ts';
import { Notice } from '../../component/Notice.ts';
import { fui_winPersonalCenter } from '../../fui/game.ts';
import WinCash from '../cashOut/WinCash.ts';
import WinShareBonusDetails from '../dividends/WinShareBonusDetails.ts';
import WinShareProgressStatement from '../dividends/WinShareProgressStatement.ts';
import WinGameStrategy from '../pastimes/WinGameStrategy.ts';
import { CashHint } from '../shared/CashHint.ts';
import { closeWithInterstitial } from '../shared/closeWithInterstitial.ts';
import { PacketGlint } from '../shared/PacketGlint.ts';
import { showHead } from '../shared/players.ts';
import { WhileOpen } from '../shared/WhileOpen.ts';
import { copyInviteCode } from '../social/friends/copyInviteCode.ts';
import WindowBase from '../WindowBase.ts';
import { AccountCards } from './AccountCards.ts';
import { TaskCards } from './TaskCards.ts';
import WinSetting from './WinSetting.ts';

const [FADE_MS, COLLAPSE_MS] = [200, 250];

/** When the player has claimed the reward of one of these tasks, its card is hidden until the next day. */
const TASKS_HIDDEN_ONCE_TAKEN = [
  NormalMissionID.DailyShare,
  NormalMissionID.DailyVideo,
  NormalMissionID.DailyGetRed,
  NormalMissionID.DailyLevelUp,
  NormalMissionID.DailyAirDrop,
];

const isTaken = (id: NormalMissionID) => taskProgress(id).state === MissionState.isGot;

/** Shows the player's profile and balance, and the daily tasks. */
export default class WinPersonalCenter extends WindowBase {
  declare contentPane: fui_winPersonalCenter;
  private _tasks!: TaskCards;
  private _account!: AccountCards;
  private _cashHint!: CashHint;

  override onConstructor(): void {
    const pane = fui_winPersonalCenter.createInstance();
    const { task_sign, task_levelUpRedBag, task_random, task_share } = pane.taskComp;
    this.contentPane = pane;
    this._tasks = new TaskCards(pane.taskComp, {
      claimed: () => this._update(),
      confirmed: () => this._collapseTakenCards(),
    });
    this._account = new AccountCards(pane);
    this._cashHint = this.use(new CashHint(pane.effectContainer));
    for (const { effectContainer, still } of [task_sign, task_levelUpRedBag, task_random, task_share])
      this.use(new PacketGlint(effectContainer, still));
  }

  override onAllEvent(): void {
    const pane = this.contentPane;
    const { task_levelUpRedBag, task_shareRed, task_Kefu } = pane.taskComp;
    pane.btn_back.onClick(() => closeWithInterstitial(this));
    pane.btn_copy.onClick(() => copyInviteCode());
    pane.btn_getcash.onClick(() => openWindow(WinCash));
    pane.btn_progressStatement.onClick(() => openWindow(WinShareProgressStatement));
    pane.btn_setting.onClick(() => openWindow(WinSetting, ReportDef.EVENT_Center_OpenWinSetting));
    pane.btn_question.onClick(() => openWindow(WinGameStrategy, ReportDef.EVENT_Center_OpenWinGameStrategy));
    task_shareRed.btn_ShareBonusDetails.onClick(() =>
      openWindow(WinShareBonusDetails, ReportDef.EVENT_Center_OpenWinShareBonusDetails),
    );
    task_levelUpRedBag.btn_getLevelUpRedBag.onClick(takeLevelPacket);
    task_Kefu.btn_CS.onClick(() => stage.addChild(qj_complain.create(GameDef.GAMEID)));

    const whileOpen = this.use(new WhileOpen(this));
    for (const event of [
      EventDef.GAME_LEVELUP,
      EventDef.GAME_REDBAGCHANGE,
      EventDef.REDBAG_CACHECHANGE,
      EventDef.GAME_IDENTIFICATION,
      EventDef.GAME_PHONENUM,
      EventDef.GAME_UPDATEREDCARPB,
      EventDef.GAME_SIGN,
      EventDef.GAME_SHARE,
      EventDef.Game_DailyVideoSuccess,
      EventDef.Game_DailyMission_UpdateUI,
    ])
      whileOpen.on(event, this._update);
    whileOpen.on(EventDef.GAME_NEXTDAY, this._showTasks);
  }

  override show(): void {
    super.show();
    qj_common.tovik.reportEvent(ReportDef.EVENT_Center_Open);
    this._showPlayer();
    this._showTasks();
  }

  private get _hideableCards() {
    return [...this._tasks.cards].filter(([id]) => TASKS_HIDDEN_ONCE_TAKEN.includes(id));
  }

  private _showTasks(): void {
    for (const [id, card] of this._hideableCards) card.visible = !isTaken(id);
    this._update();
  }

  private _showPlayer(): void {
    const pane = this.contentPane;
    const user = qj_common.platform.userInfo;
    pane.txt_shortId.text = GameMgr.Inst.getInviteCode();
    if (user?.avatarUrl) showHead(pane.img_headIcon, user.avatarUrl);
    if (user?.nickName) pane.n109.text = user.nickName;
    RoleMgr.Inst.setPlayer(GameMgr.Inst.level, pane.role_InPc.roleContainer.displayObject);
  }

  private _update(): void {
    const pane = this.contentPane;
    const chance = dividendPercent();
    pane.t_level.text = `Lv.${GameMgr.Inst.level}`;
    pane.t_redBag.text = `￥${GameDataMgr.Inst.RedBag}`;
    pane.pb_redcar.value = chance;
    pane.txt_progress.text = `${chance}%`;
    this._cashHint.updateSoon();
    this._tasks.refresh();
    // In this window, a packet that was already taken looks like one that isn't ready yet.
    const { state } = pane.taskComp.task_random.btn_getAirdrop;
    if (state.selectedPage === 'taken') state.selectedPage = 'waiting';
    this._account.refresh();
    this._showLevelPacket();
  }

  private _showLevelPacket(): void {
    const card = this.contentPane.taskComp.task_levelUpRedBag;
    const waiting = GameDataMgr.Inst.getRedBagCache().at(0);
    const due = waiting ?? GameMgr.Inst.getNextRedBagLevel();
    const isOver = due <= 0;
    const page = waiting === undefined ? 'waiting' : 'ready';
    card.look.selectedPage = card.btn_getLevelUpRedBag.state.selectedPage = isOver ? 'taken' : page;
    card.txt_leveltips.text = isOver
      ? '全部领完'
      : `修为升级到${due}级即可领取红包(${GameMgr.Inst.level}/${due})`;
  }

  /** Fades out the cards of claimed tasks, and moves the cards below up. Call this when the reward's dialog has closed. */
  private _collapseTakenCards(): void {
    for (const [id, card] of this._hideableCards) {
      if (!card.visible || card.alpha < 1 || !isTaken(id)) continue;
      const { height } = card;
      const done = () => Object.assign(card, { visible: !isTaken(id), alpha: 1, height });
      tweens.to(card, { alpha: 0 }, FADE_MS);
      tweens.to(card, { height: 0 }, COLLAPSE_MS, { delay: FADE_MS, done });
    }
  }
}

function openWindow<Param>(window: WindowClass<Param>, report?: number): void {
  ViewMgr.Inst.showWindow(window);
  if (report) qj_common.tovik.reportEvent(report, GameMgr.Inst.level);
  QJCommonMgr.Inst.playButton();
}

function takeLevelPacket(): void {
  QJCommonMgr.Inst.playButton();
  if (GameDataMgr.Inst.getRedBagCache().length) GameMgr.Inst.GetRedBagByLevelUp(false);
  else Notice.show('未达到等级');
}
