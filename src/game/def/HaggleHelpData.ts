/** A notice that a friend has helped to lower the price of a prize (bargain). Money is in yuan. */
export class HaggleHelpData {
  /** The bargain's id. */
  id = 0;
  /** How much this friend has taken off the price. */
  money = 0;
  helpNum = 0;
  helpState = 0;
  leftMoney = 0;
  /** How much was taken off the price so far, in total. */
  totalMoney = 0;
  headIcon = '';
  name = '';
  openId = '';
}
