/*
 * Fills in the daily task cards and pays their rewards, for whichever window owns the list.
 * `refresh` reads the progress anew and writes it to the cards. A click reads the state again and
 * then shows a hint, starts the task or pays. After a payment `_markTaken` records the claim and
 * tells the host. The cards are not redrawn here after a claim, so the host has to call `refresh`.
 */
import { qj_common } from '../../../../com/index.ts';
import type { ProgressBar, TextField } from '../../../../ui/index.ts';
import { GameDataMgr } from '../../../control/game/GameDataMgr.ts';
import { GameMgr } from '../../../control/game/GameMgr.ts';
import {
  type CountingTask,
  currentShareStageCoins,
  markTaskTaken,
  type TaskProgress,
  taskCoins,
  taskProgress,
} from '../../../control/game/missions/dailyTasks.ts';
import { QJCommonMgr } from '../../../control/game/QJCommonMgr.ts';
import { Offer } from '../../../control/game/videos/Offer.ts';
import { ViewMgr } from '../../../control/ViewMgr.ts';
import { EnumRedBagChangeType } from '../../../def/EnumRedBagChangeType.ts';
import { GameDef } from '../../../def/GameDef.ts';
import { MissionState } from '../../../def/MissionState.ts';
import { NormalMissionID } from '../../../def/NormalMissionID.ts';
import { ReportDef } from '../../../def/ReportDef.ts';
import { Notice } from '../../component/Notice.ts';
import type {
  fui_btn_task,
  fui_pcMissionComp,
  fui_pcTaskComp,
  fui_task_clickAirDrop,
  fui_task_getRedBag,
  fui_task_levelUpCount,
  fui_task_random,
  fui_task_share,
  fui_task_sign,
  fui_task_video,
} from '../../fui/game.ts';
import WinGetCoin from '../reward/WinGetCoin.ts';
import WinGetRedBag from '../reward/WinGetRedBag.ts';
import WinPromotion from '../social/friends/WinPromotion.ts';
import { PAGE_BY_TASK_STATE } from './taskPages.ts';
import WinSign from './WinSign.ts';

interface TaskCardsHost {
  /** Called when a reward has been marked as claimed. */
  claimed(id: NormalMissionID): void;
  /** Called when the dialog with the reward has closed. */
  confirmed?(): void;
}

type Card = fui_task_sign | fui_task_random | fui_task_share | CountingCard;
type CountingCard = fui_task_video | fui_task_getRedBag | fui_task_levelUpCount | fui_task_clickAirDrop;
/**
 * The parts in which the four counting cards differ. With them in one tuple, a single loop and a
 * single click handler serve all four.
 */
type Counting = [id: CountingTask, button: fui_btn_task, reward: TextField, bar: ProgressBar];

const NOT_REACHED_TEXT = '未达到次数';
const TAKEN_TODAY_TEXT = '今日奖励已领取，请明日再来';

/** Shows the cards of the seven daily tasks, and handles their buttons. */
export class TaskCards {
  readonly cards: ReadonlyMap<NormalMissionID, Card>;
  private readonly _counting: Counting[];
  private readonly _offer = new Offer();

  constructor(
    private readonly _list: fui_pcTaskComp | fui_pcMissionComp,
    private readonly _host: TaskCardsHost,
  ) {
    const {
      task_video: video,
      task_getRedBag: packets,
      task_levelUpCount: levels,
      task_clickAirDrop: drops,
    } = _list;
    const { Sign, RandomRed, DailyShare, DailyVideo, DailyGetRed, DailyLevelUp, DailyAirDrop } =
      NormalMissionID;
    // `WinMission` walks this map to build its rows, so the order here is the starting order of
    // its stack. Cards in the same state keep their relative order when they are sorted.
    this.cards = new Map<NormalMissionID, Card>([
      [Sign, _list.task_sign],
      [RandomRed, _list.task_random],
      [DailyShare, _list.task_share],
      [DailyVideo, video],
      [DailyGetRed, packets],
      [DailyLevelUp, levels],
      [DailyAirDrop, drops],
    ]);
    this._counting = [
      [DailyVideo, video.btn_getVideoReward, video.t_descVideoReward, video.progress_taskVideo],
      [
        DailyGetRed,
        packets.btn_getRedBagCountReward,
        packets.t_descGetRedBagCountReward,
        packets.progress_taskRedBag,
      ],
      [
        DailyLevelUp,
        levels.btn_getLevelUpCountReward,
        levels.t_descLevelUpCountReward,
        levels.progress_taskLevelUp,
      ],
      [
        DailyAirDrop,
        drops.btn_getAirDropCountReward,
        drops.t_descGetAirDropCountReward,
        drops.progress_taskAirDrop,
      ],
    ];
    _list.task_sign.btn_sign.onClick(this._onSign, this);
    _list.task_random.btn_getAirdrop.onClick(this._onRandomPacket, this);
    _list.task_share.btn_getShareReward.onClick(this._shareOrPayStage, this);
    // The closure carries the id, because the shared handler cannot tell from the click which card
    // it belongs to.
    for (const [id, button] of this._counting) button.onClick(() => this._onCountingTask(id));
  }

  /**
   * Has to run before the cards are first seen and after each change of progress, since the
   * constructor writes no texts or states.
   */
  refresh(): void {
    const { task_sign, task_random, task_share } = this._list;
    for (const [id, card] of this.cards) card.look.selectedPage = PAGE_BY_TASK_STATE[taskProgress(id).state];
    // This button turns grey ("waiting") when the player has signed in today.
    task_sign.btn_sign.state.selectedPage = GameDataMgr.Inst.getNewSignData().isSign ? 'waiting' : 'ready';

    const taps = taskProgress(NormalMissionID.RandomRed);
    task_random.btn_getAirdrop.state.selectedPage = PAGE_BY_TASK_STATE[taps.state];
    task_random.txt_airdroptips1.text = `点击空投箱${taps.target}次`;
    task_random.txt_airdroptips2.text = `领取红包奖励(${taps.count}/${taps.target})`;

    const shares = taskProgress(NormalMissionID.DailyShare);
    // Without an amount of coins, the current stage of sharing pays a random red packet, and the
    // text below says so.
    const coins = currentShareStageCoins();
    showProgress(shares, task_share.btn_getShareReward, task_share.progress_taskShare);
    task_share.t_taskDesc.text = `今日累计分享${shares.target}次`;
    task_share.t_descShareReward.text = coins ? `奖励：${coins}仙玉` : '奖励随机红包';

    for (const [id, button, reward, bar] of this._counting) {
      showProgress(taskProgress(id), button, bar);
      reward.text = `奖励：${taskCoins(id)}仙玉`;
    }
  }

  private _onSign(): void {
    QJCommonMgr.Inst.playButton();
    ViewMgr.Inst.showWindow(WinSign);
    // The window opens in either case, but the click is reported only if the player has not signed
    // in today.
    if (GameDataMgr.Inst.getNewSignData().isSign) return;
    qj_common.tovik.reportEvent(ReportDef.EVENT_Center_Sign, GameMgr.Inst.level, GameDef.Sign_Coin);
  }

  private _onRandomPacket(): void {
    const id = NormalMissionID.RandomRed;
    const { state } = taskProgress(id);
    // The state is read at the moment of the click, not taken from the look of the button, which
    // may date from an earlier `refresh`.
    if (state === MissionState.noCompleted) Notice.show(NOT_REACHED_TEXT);
    else if (state === MissionState.isGot) Notice.show('今日随机红包已领取，请明日再来');
    else {
      GameMgr.Inst.GetCommonRedBag(null, EnumRedBagChangeType.RandomRedBagInPC);
      this._markTaken(id);
      QJCommonMgr.Inst.playButton();
    }
  }

  /**
   * One button with three meanings: it opens the promotion window until the target is reached,
   * then pays the stage, and after the last stage only shows a hint.
   */
  private _shareOrPayStage(): void {
    const { state } = taskProgress(NormalMissionID.DailyShare);
    if (state === MissionState.noCompleted) ViewMgr.Inst.showWindow(WinPromotion);
    else if (state === MissionState.isGot) Notice.show(TAKEN_TODAY_TEXT);
    else this._payShareStage();
  }

  private _payShareStage(): void {
    // Passed on without its host, here and in `_onCountingTask`, so an implementation must not
    // rely on `this`.
    const { confirmed } = this._host;
    // The stage and its value are read before `_markTaken`, so that the dialog and the report
    // describe the stage being paid. Stages are reported from 1: a count of 0 claimed stages gives
    // stage 1.
    const stage = GameDataMgr.Inst.getDailyTaskShareRewardCount() + 1;
    const coins = currentShareStageCoins();
    // One value serves the dialog and the report: coins in a coin stage, otherwise the amount of a
    // common red packet.
    const value = coins ?? GameDataMgr.Inst.getCommonRedbagValue();
    const from = EnumRedBagChangeType.taskShare;
    if (coins) ViewMgr.Inst.showWindow(WinGetCoin, { value });
    else ViewMgr.Inst.showWindow(WinGetRedBag, { redBagValue: value, from, callBack2: confirmed });
    qj_common.tovik.reportEvent(ReportDef.EVENT_SHARETASK, stage, value);
    this._markTaken(NormalMissionID.DailyShare);
  }

  /**
   * Pays when the target is reached. Before that, only the video task can be advanced from its own
   * button; the other three show a hint, as their counts grow elsewhere in the game.
   */
  private _onCountingTask(id: CountingTask): void {
    const { state } = taskProgress(id);
    if (state === MissionState.canGet) {
      ViewMgr.Inst.showWindow(WinGetCoin, { value: taskCoins(id), callBack: this._host.confirmed });
      // The claim is recorded as soon as the dialog has been requested, without waiting for the
      // player to close it.
      this._markTaken(id);
    } else if (state === MissionState.isGot) Notice.show(TAKEN_TODAY_TEXT);
    else if (id === NormalMissionID.DailyVideo) this._watchVideo();
    else Notice.show(NOT_REACHED_TEXT);
  }

  /** Needs no callback, because `QJCommonMgr` counts the video and sends an event that updates the open windows. */
  private _watchVideo(): void {
    this._offer.playVideo({
      id: ReportDef.EVENT_TASK_VIDEO,
      isRepeatable: true,
      isSilent: true,
      // Suppresses the default statistics event.
      report: () => {},
    });
  }

  /**
   * The type leaves out `Sign`, because this class never pays that task: `_onSign` just opens
   * `WinSign`. The claim is stored before the host hears of it, so a host that reads
   * `taskProgress` in `claimed` finds the new state.
   */
  private _markTaken(id: Exclude<NormalMissionID, NormalMissionID.Sign>): void {
    markTaskTaken(id);
    this._host.claimed(id);
  }
}

/**
 * Shared by the sharing card and the counting cards. A count of 2 with a target of 5 fills two
 * fifths of the bar.
 */
function showProgress({ state, count, target }: TaskProgress, button: fui_btn_task, bar: ProgressBar): void {
  button.state.selectedPage = PAGE_BY_TASK_STATE[state];
  bar.max = target;
  bar.value = count;
}
