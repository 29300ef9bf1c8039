import { Ease, tweens } from '../../../../../engine/index.ts';
import type { UIObject } from '../../../../../ui/index.ts';
import type { fui_lobbyscene } from '../../../fui/game.ts';

const LEAVE_MS = 380;
const RETURN_MS = 520;

/** All buttons and texts of the lobby. They slide off the screen while the avatar travels to another landscape. */
export class Controls {
  private readonly _exits: [UIObject, dx: number, dy: number][];
  /** The coins that the avatar throws into the bowl. They are hidden while the avatar is away. */
  private readonly _flyingCoins: UIObject;
  private _away = 0;

  constructor(lobby: fui_lobbyscene) {
    this._flyingCoins = lobby.dropContainter;
    const { comp_role: plate } = lobby;
    const towards = (dx: number, dy: number, objects: UIObject[]) =>
      objects.map((object): [UIObject, number, number] => [object, dx, dy]);
    this._exits = [
      ...towards(-180, 0, [lobby.leftColumn]),
      ...towards(180, 0, [lobby.rightColumn]),
      ...towards(0, -290, [lobby.btn_messageComp, lobby.btn_cashcomp, lobby.btn_shareBonus, lobby.topRow]),
      ...towards(0, -290, [lobby.n137, lobby.newcashTips, lobby.broadcast]),
      ...towards(-600, 0, [lobby.btn_garage, plate.n22, plate.t_title, plate.t_sectName]),
      ...towards(-480, 0, [lobby.bowlRipples, lobby.bowlLeaf, lobby.bowlCloud, lobby.timeCoinComp]),
      ...towards(420, 0, [lobby.btn_newCashEnter, lobby.btn_getRedBag, lobby.btn_upall]),
      ...towards(0, 300, [lobby.myCoinComp, lobby.GetCoinComp, lobby.btn_shake, lobby.btn_LevelUp]),
    ];
  }

  leave(): void {
    this._flyingCoins.visible = false;
    tweens.to<'away'>(this, { away: 1 }, LEAVE_MS, { ease: Ease.quadIn });
  }

  return(): void {
    this._flyingCoins.visible = true;
    tweens.to<'away'>(this, { away: 0 }, RETURN_MS, { ease: Ease.backOut });
  }

  get away(): number {
    return this._away;
  }

  /**
   * How far the controls have slid off the screen, from 0 to 1. Their layout can change during the slide, so each one moves
   * from its current position.
   */
  set away(share: number) {
    for (const [object, dx, dy] of this._exits) {
      const step = (way: number) => Math.round(way * share) - Math.round(way * this._away);
      object.setXY(object.x + step(dx), object.y + step(dy));
    }
    this._away = share;
  }
}
