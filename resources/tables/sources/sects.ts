import type { Range } from '../../../src/game/model/confvo/cells.ts';
import { type Post, SECTS, type SectName } from '../names.ts';
import { type RowOf, Table } from '../Table.ts';

function sect(sect: SectName, camp: number, tips: string) {
  const index = SECTS.findIndex(other => other.sect === sect);
  return { id: index + 1, sect, name: SECTS[index].leader, difference: camp, tips };
}

// In the order of the buttons in the sect hall. Sects of the same camp visit each other, and plunder sects of the other camp.
export const Sect = new Table('Sect', row => [
  row(sect('玄冰阁', 0, '立于万年雪峰之巅，\n弟子以寒冰淬心，话少，出手却极快。')),
  row(sect('星月楼', 1, '夜观星象，推演天机。\n楼中灯火彻夜不熄，白日里却无人应门。')),
  row(sect('丹霞宫', 0, '天下灵丹半出于此。\n宫中炉火千年未灭，十里之外便闻药香。')),
  row(sect('灵溪谷', 1, '溪水绕谷，百草丰茂。\n弟子与灵兽同住，最懂得生息之道。')),
  row(sect('青云宗', 0, '以剑入道的名门大派，\n三千弟子御剑而行，专管天下不平事。')),
  row(sect('落英门', 1, '十里桃林，四季花开。\n门人飞花摘叶皆可为剑，酿的酒更是一绝。')),
]);

type Salary = RowOf<'SectAdvanced'>['salary'];
const videos = (multiple: number): Salary => [0, multiple];
const packets = (multiple: number): Salary => [1, multiple];

const post = (id: number, title: Post, point: number, salary: Salary, percent: number, moneyshow: Range) => ({
  id,
  title,
  point,
  salary,
  addition: percent / 100,
  moneyshow,
  moneyDes: id === 1 ? '无' : `最高${moneyshow[1]}元`,
});

// The arguments of `post`: id, title, contribution needed for it, daily salary, bonus in percent, and the yuan in the red
// packet for the promotion. For a video, the player gets ten times the coins of a salary, or twice its money.
export const SectAdvanced = new Table('SectAdvanced', row => [
  row(post(1, '外门弟子', 0, videos(0.2), 0, [0.1, 0.5])),
  row(post(2, '内门弟子', 10, videos(0.3), 5, [0.3, 1])),
  row(post(3, '真传弟子', 30, videos(0.4), 10, [0.3, 2])),
  row(post(4, '执事', 60, videos(0.6), 15, [0.5, 3])),
  row(post(5, '护法', 110, videos(0.8), 20, [0.5, 5])),
  row(post(6, '长老', 180, videos(1), 25, [1, 8])),
  row(post(7, '副宗主', 290, packets(1), 30, [1, 10])),
  row(post(8, '宗主', 450, packets(2), 40, [2, 20])),
]);
