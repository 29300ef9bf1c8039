import { expect, test } from 'vitest';
import { combine } from './combine.ts';

class Purse {
  private _coins = 1;

  get coins(): number {
    return this._coins;
  }

  add(coins: number): void {
    this._coins += coins;
  }
}

test('the whole has live accessors and state of its own', () => {
  class Name {
    name = '凡人';
  }
  const [first, second] = [combine(Purse, Name), combine(Purse, Name)];
  first.add(4);
  expect([first.coins, second.coins, first.name]).toEqual([5, 1, '凡人']);
});

test('two parts with a member of one name are refused', () => {
  class Bowl {
    _coins = 0;
  }
  expect(() => combine(Purse, Bowl)).toThrow('_coins');
});
