// What a player has earned in all, which no end of the app may change.
import type { HeadlessPlayer } from '../player/play.ts';

type Earnings = ReturnType<typeof totalEarnings>;

/** These credit when they show, and so may have done it at the next start. */
const CREDITED_AT_ONCE = { coins: 'WinGetCoin', yuan: 'WinHasGetRedBag', part: 'WinGetFiveBlessCar' };

export function totalEarnings({ game }: HeadlessPlayer) {
  const {
    currency,
    redBagSpent,
    owed,
    friendcashlog = [],
    sect_showMessageList = [],
  } = game.GameMgr.Inst.data;
  // These count as withdrawn, and a start may find one that was paid unheard.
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
    /** Each may cost coins. */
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
