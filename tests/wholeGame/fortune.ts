// All that a player has ever earned. No restart of the app must change it.
import type { HeadlessPlayer } from '../player/play.ts';

type Earnings = ReturnType<typeof totalEarnings>;

/** These windows credit their reward when they are shown. So the reward can already be credited after a restart. */
const CREDITED_AT_ONCE = { coins: 'WinGetCoin', yuan: 'WinHasGetRedBag', part: 'WinGetFiveBlessCar' };

export function totalEarnings({ game }: HeadlessPlayer) {
  const {
    currency,
    redBagSpent,
    owed,
    friendcashlog = [],
    sect_showMessageList = [],
  } = game.GameMgr.Inst.data;
  // Payments for friends are counted as withdrawn. Subtract them, because a restart can find one more that was paid.
  const fromFriends = friendcashlog.reduce((sum, { money }) => sum + money, 0);
  const owedBy = (name: string) =>
    owed
      .filter(({ window }) => window === name)
      .reduce((sum, { reward }) => sum + (reward as { value: number }).value, 0);
  return {
    coins: currency.Coin + owedBy(CREDITED_AT_ONCE.coins),
    yuan: currency.RedBag + currency.RedBaged - fromFriends + redBagSpent + owedBy(CREDITED_AT_ONCE.yuan),
    choices: owed
      .filter(({ window }) => !Object.values(CREDITED_AT_ONCE).includes(window))
      .map(entry => JSON.stringify(entry)),
    /** The time of the last message from another sect. Each such message can have cost coins. */
    lastVisitor: sect_showMessageList.at(-1)?.time,
  };
}

export function describeChange(before: Earnings, after: Earnings): string | undefined {
  const lost = before.choices.filter(choice => !after.choices.includes(choice));
  if (lost.length) return `The start has lost ${lost}`;
  const isSame = (unit: 'coins' | 'yuan') => Math.abs(after[unit] - before[unit]) < 0.005;
  if (!isSame('yuan')) return `${before.yuan} yuan have become ${after.yuan} by a start`;
  if (!isSame('coins') && before.lastVisitor === after.lastVisitor)
    return `${before.coins} coins have become ${after.coins} by a start`;
  return undefined;
}
