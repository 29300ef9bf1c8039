// Sums up all that a player has ever earned. A restart of the app must not change these sums.
import type { HeadlessPlayer } from '../player/play.ts';

type Earnings = ReturnType<typeof totalEarnings>;

/** Windows that credit coins, yuan or a blessing part as soon as they open. */
const CREDITED_AT_ONCE = { coins: 'WinGetCoin', yuan: 'WinHasGetRedBag', part: 'WinGetFiveBlessCar' };

export function totalEarnings({ game }: HeadlessPlayer) {
  const {
    currency,
    redBagSpent,
    owed,
    friendcashlog = [],
    sect_showMessageList = [],
  } = game.GameMgr.Inst.data;
  // Leave out the payments for invited friends, which `RedBaged` includes. Their sum can grow at a restart, when the game
  // learns that the backend has paid for another friend.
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
    /**
     * The time of the last message from another sect. If there is a newer one after a restart, that sect may have taken coins.
     */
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
