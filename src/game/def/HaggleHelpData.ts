/** A notice that a friend has helped with a bargain. Money is in yuan. */
export class HaggleHelpData {
  /** The bargain's id. */
  id = 0;
  /** How much this friend has cut. */
  money = 0;
  helpNum = 0;
  helpState = 0;
  leftMoney = 0;
  /** How much all helpers together have cut so far. */
  totalMoney = 0;
  headIcon = '';
  name = '';
  openId = '';
}
