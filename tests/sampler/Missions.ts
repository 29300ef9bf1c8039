import { type fui_missionItem, fui_winNewMission } from '../../src/game/view/fui/game.ts';
import { Dialog } from './Dialog.ts';

const TASK_COUNT = 1000;
const GOAL = 10;
const ICONS = ['icon-bullseye', 'icon-japanese-castle', 'icon-open-book', 'icon-compass', 'icon-trophy'];

/** A list of a thousand tasks. Every third one can be claimed. */
export class Missions extends Dialog<fui_winNewMission> {
  private readonly taken = new Set<number>();

  constructor(private readonly reward: (coins: number) => void) {
    super(fui_winNewMission.createInstance());
    const { c1, btn_back, btnPage, dailyMission, achievementMission } = this.contentPane;
    const tabs = [btnPage.btn_daily, btnPage.btn_achievement, btnPage.btn_fiveBless];
    tabs.forEach((tab, page) => {
      tab.onClick(() => {
        c1.selectedIndex = page;
        for (const other of tabs) other.state.selectedIndex = other === tab ? 0 : 1;
      });
    });
    dailyMission.itemRenderer = (index, item) => this.render(index + 1, item);
    dailyMission.numItems = TASK_COUNT;
    achievementMission.itemRenderer = (index, item) => this.render(TASK_COUNT + index + 1, item);
    achievementMission.numItems = 3;
    this.closeBy(btn_back);
  }

  private render(task: number, item: fui_missionItem): void {
    const isMet = task % 3 === 1;
    const isTaken = this.taken.has(task);
    const coins = task * 100;
    item.des.text = `第${task}项修行`;
    item.missionIcon.url = `ui://game/${ICONS[task % ICONS.length]}`;
    item.awardValue.text = coins;
    item.progress.max = GOAL;
    item.progress.value = isMet ? GOAL : task % GOAL;
    item.btnType.selectedIndex = isMet ? 0 : 1;
    item.taken.selectedIndex = isTaken ? 1 : 0;
    item.btn_get.state.selectedIndex = isTaken ? 2 : 0;
    item.btn_get.setClick(isTaken ? null : () => this.take(task, coins));
    this.closeBy(item.btn_goto);
  }

  private take(task: number, coins: number): void {
    this.taken.add(task);
    this.contentPane.dailyMission.refresh();
    this.contentPane.achievementMission.refresh();
    this.reward(coins);
  }
}
