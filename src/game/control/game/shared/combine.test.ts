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

test('two objects that `combine` makes from parts of the same classes do not share their values', () => {
  class Name {
    name = '凡人';
  }
  const [first, second] = [combine(new Purse(), new Name()), combine(new Purse(), new Name())];
  first.add(4);
  expect([first.coins, second.coins, first.name]).toEqual([5, 1, '凡人']);
});

test('the object that `combine` returns shares its values with the objects that were combined', () => {
  class Lobby {
    isOpen = false;
    private _visits = 0;
    private _guest?: string;

    get visits(): number {
      return this._visits;
    }

    set visits(count: number) {
      this._visits = count;
    }

    enter(guest: string): string | undefined {
      const previous = this._guest;
      this._guest = guest;
      this._visits++;
      return previous;
    }
  }
  const lobby = new Lobby();
  const whole = combine(new Purse(), lobby);
  whole.enter('凡人');
  expect(lobby.enter('仙人')).toBe('凡人');
  whole.isOpen = true;
  whole.visits += 3;
  expect([lobby.isOpen, lobby.visits, whole.visits]).toEqual([true, 5, 5]);
  lobby.isOpen = false;
  expect(whole.isOpen).toBe(false);
});

test('`combine` throws an error if two of the objects have a member of the same name', () => {
  class Bowl {
    _coins = 0;
  }
  expect(() => combine(new Purse(), new Bowl())).toThrow('_coins');
  expect(() => combine(new Purse(), { add() {} })).toThrow('add');
});

test('to prevent name conflicts, the compiler rejects the result of `combine` if two objects declare the same optional field', () => {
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

test('if `combine` adds an object with an optional field, code that uses the result does not compile', () => {
  class Account {
    CreateTime?: number;
  }
  expectTypeOf(combine(new Purse(), new Account())).toEqualTypeOf<{ partHasOptional: 'CreateTime' }>();
});
