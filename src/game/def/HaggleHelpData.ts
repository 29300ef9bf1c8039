/** One friend's cut in a bargain. Money is in yuan. */
export class HaggleHelpData {
  /** The bargain. */
  id = 0;
  /** What the friend has cut. */
  money = 0;
  helpNum = 0;
  helpState = 0;
  leftMoney = 0;
  /** What all helpers have cut so far. */
  totalMoney = 0;
  headIcon = '';
  name = '';
  openId = '';
}
