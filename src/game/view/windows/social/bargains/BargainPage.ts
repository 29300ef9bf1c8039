import { TimeUtils } from '../../../../../com/index.ts';
import { GameMgr } from '../../../../control/game/GameMgr.ts';
import { GameDef } from '../../../../def/GameDef.ts';
import type { HaggleRow } from '../../../../model/confvo/moneyRows.ts';
import {
  type HaggleData,
  type HaggleFriendInfo,
  HaggleStatus,
  NAMED_HELPER,
} from '../../../../model/datavo/HaggleData.ts';
import { pop } from '../../../component/pop.ts';
import { yuanText } from '../../../component/wording.ts';
import type { fui_haggleFriendTmp, fui_haggleInfo } from '../../../fui/game.ts';
import { Countdown } from '../../shared/Countdown.ts';
import { showHead } from '../../shared/players.ts';

export interface Goal {
  row: HaggleRow;
  bargain: HaggleData;
  /** The position of the bargain in the backend's list, and of its card in the window. */
  index: number;
}

const BAR_ANIMATION_MS = 500;

export const goalPicture = ({ money }: HaggleRow) => `${GameDef.PACKAGENAME}haggle_${money}`;

export const hasVideosLeft = ({ row, bargain }: Goal) => bargain.videoCount < row.watch;

/** The page of one bargain. Shows the prize, the time left, how far the price has fallen, and which friends have helped. */
export class BargainPage {
  private readonly _countdown: Countdown;
  private _helpers: HaggleFriendInfo[] = [];

  constructor(
    private readonly _view: fui_haggleInfo,
    timeIsUp: () => void,
  ) {
    const showTime = (left: number) => {
      _view.info_time.text = TimeUtils.getTimeHHMMSS0(left);
    };
    this._countdown = new Countdown(showTime, timeIsUp);
    _view.infoList.itemRenderer = (index, item) => showHelper(item, this._helpers[index]);
  }

  get isVisible(): boolean {
    return this._view.visible;
  }

  /** `cut` is the amount at which the progress bar starts, in yuan. */
  open(goal: Goal, cut: number): void {
    const view = this._view;
    const { money, tips } = goal.row;
    view.visible = true;
    pop(view);
    view.info_inviteTitle.text = tips;
    view.info_title.text = `邀请全新玩家，砍价成功立即获得${money}元现金`;
    view.info_title2.text = `${money}元现金红包`;
    view.info_money.url = goalPicture(goal.row);
    view.info_progress.value = cut;
    this._helpers = [];
    this.update(goal);
    view.infoList.scrollToView(0);
  }

  update(goal: Goal): void {
    const view = this._view;
    const { row, bargain } = goal;
    const hasNewHelper = bargain.haggleFriendArr.length > this._helpers.length;
    this._helpers = bargain.haggleFriendArr;
    view.info_getCount.text = GameMgr.Inst.haggleGetNumArr[goal.index];
    view.info_haggle.text = `${bargain.money}元`;
    view.info_left.text = yuanText(row.money - bargain.money);
    view.info_progress.max = row.money;
    view.btn_haggleVideo.c1.selectedIndex = Number(!hasVideosLeft(goal));
    view.c1.selectedIndex = Number(bargain.status === HaggleStatus.reached);
    view.helpers.selectedPage = this._helpers.length ? 'some' : 'none';
    view.infoList.numItems = this._helpers.length;
    if (hasNewHelper) view.infoList.scrollToView(0);
    // A bargain that has reached its goal doesn't expire.
    if (bargain.status === HaggleStatus.reached) this._countdown.stop();
    else this._countdown.until(bargain.endTime);
  }

  moveBarTo(cut: number): void {
    this._view.info_progress.tweenValue(cut, BAR_ANIMATION_MS);
  }

  close(): void {
    this._countdown.stop();
    this._view.visible = false;
  }
}

function showHelper(item: fui_haggleFriendTmp, { name, money, headIcon, helpState }: HaggleFriendInfo): void {
  const isNamed = helpState === NAMED_HELPER;
  item.c1.selectedIndex = Number(isNamed);
  item.player_name.text = isNamed ? name : '游客';
  item.money.text = `砍掉了${yuanText(money)}`;
  showHead(item.n0, headIcon);
}
