import { expect, expectTypeOf, test } from 'vitest';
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
  const [first, second] = [combine(new Purse(), new Name()), combine(new Purse(), new Name())];
  first.add(4);
  expect([first.coins, second.coins, first.name]).toEqual([5, 1, '凡人']);
});

test('two parts with a member of one name are refused', () => {
  class Bowl {
    _coins = 0;
  }
  expect(() => combine(new Purse(), new Bowl())).toThrow('_coins');
  expect(() => combine(new Purse(), { add() {} })).toThrow('add');
});

test('where the two are fields without a first value, the compiler refuses the whole', () => {
  class Account {
    CreateTime?: number;
    private _reply?: string;

    get reply() {
      return this._reply;
    }
  }
  class Save {
    CreateTime?: number;
  }
  class Ranking {
    private _reply?: string;

    get ranking() {
      return this._reply;
    }
  }
  expectTypeOf(combine(new Account(), new Save(), new Purse())).toEqualTypeOf<{
    twoPartsHave: 'CreateTime';
  }>();
  expectTypeOf(combine(new Account(), new Ranking())).toBeNever();
});
