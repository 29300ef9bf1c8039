import { hasReachedStage } from '../../../../def/friendStages.ts';
import { TOP_LEVEL } from '../../../../def/topLevel.ts';
import type { DiscipleData } from '../../../../model/datavo/DiscipleData.ts';
import type { fui_friendredbagrender } from '../../../fui/game.ts';
import { showHead } from '../../shared/players.ts';

/** The states of the button in a friend's slot. */
enum Slot {
  empty,
  ready,
  waiting,
}

/** Checks only the friend's progress. The backend also checks other conditions, such as the age of the friend's account. */
export const isReadyToWithdraw = (friend: DiscipleData) =>
  Boolean(friend.stage && hasReachedStage(friend.stage, friend));

/** Says what the friend has to do before the player gets the next reward. Empty if the player has got all rewards. */
export function nextRewardText(friend: DiscipleData): string {
  if (!friend.stage) return '';
  if (isReadyToWithdraw(friend)) return '可立即到账';
  return friend.stage.level ? `需要好友${friend.stage.level}级` : '需要好友完成一次提现';
}

export function showFriendSlot(item: fui_friendredbagrender, index: number, friend?: DiscipleData): void {
  const isReady = friend !== undefined && isReadyToWithdraw(friend);
  item.txt_index.text = `第${index + 1}位`;
  item.c1.selectedPage = friend ? 'friend' : 'empty';
  item.flag.visible = isReady;
  item.btn_get.touchable = isReady;
  if (friend) item.btn_get.c1.selectedIndex = isReady ? Slot.ready : Slot.waiting;
  else item.btn_get.c1.selectedIndex = Slot.empty;
  item.t0.setLooping(isReady);
  item.btn_get.t0.setLooping(isReady);
  if (friend) showFriend(item, friend);
}

function showFriend(item: fui_friendredbagrender, friend: DiscipleData): void {
  const { stage, UserLevel } = friend;
  const isDone = isReadyToWithdraw(friend);
  const level = `${UserLevel}级`;
  showHead(item.gload_head.contain, friend.avatarUrl);
  item.txt_name.text = friend.nickName;
  item.txt_tips.text = nextRewardText(friend);
  item.btn_get.txt_cash.text = stage ? `立即提现${stage.yuan}元` : '已领取奖励';
  if (stage && !stage.level) {
    item.prog1.max = 1;
    item.prog1.value = Number(isDone);
    item.prog1.tag.txt_lv.text = isDone ? level : '未完成';
  } else {
    item.prog1.max = stage?.level ?? TOP_LEVEL;
    item.prog1.value = UserLevel;
    item.prog1.tag.txt_lv.text = isDone ? '已完成' : level;
  }
}
