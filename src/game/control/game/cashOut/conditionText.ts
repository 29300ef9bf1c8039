import { GameDef } from '../../../def/GameDef.ts';
import type { Condition } from './withdrawalStatus.ts';

/** Returns a text that tells the player what is missing for a condition. `mark` highlights the number in it. */
export function conditionText({ need, left, required }: Condition, mark: (words: string) => string): string {
  switch (need) {
    case 'signIns':
      return `视频打卡${mark(`${left}次`)}`;
    case 'days':
      return `再登录${mark(`${left}天`)}`;
    case 'level':
      return `等级达到${mark(`${required}级`)}`;
    case 'videos':
      return `再看${mark(`${left}次视频`)}`;
    case 'balance':
      return `再攒${mark(`${left}元`)}`;
    case 'waitMs':
      return `再等${mark(`${Math.ceil(left / GameDef.ONEHOUR)}小时`)}`;
    case 'earlierTier':
      return '先提现上一档位';
  }
}

/** Joins the texts, with a line break after every second one. The result is markup. */
export const joinTwoPerLine = (tasks: string[]): string =>
  tasks.map((task, index) => (index > 0 && index % 2 === 0 ? `<br/>${task}` : task)).join('，');
