/*
 * Stages a pick among five packets whose result is fixed beforehand: whichever packet the player
 * taps gets the prize. `show` stores the reveal, closes the packets and keeps them locked until
 * the opening transition ends. A tap fills in the amounts, opens the picked packet, and then opens
 * the others together with the cash button. That button runs the stored callback, which gets none
 * of the amounts on the screen.
 */
import { MathUtils, qj_common } from '../../../../com/index.ts';
import { LoadDef } from '../../../def/LoadDef.ts';
import { SoundDef } from '../../../def/SoundDef.ts';
import type { Range } from '../../../model/confvo/cells.ts';
import { Effect } from '../../component/Effect.ts';
import { type fui_cashLottery, fui_winCashLottery } from '../../fui/game.ts';
import WindowBase from '../WindowBase.ts';

/**
 * In yuan. The first number is the prize, which is in the packet that the player picks. The other packets show random amounts
 * from the ranges.
 */
export type RevealTable = [number, Range, Range, Range, Range];

interface Reveal {
  isDouble: boolean;
  /** The table row of a withdrawal in the cash-out center. Null for all other prizes, which use `redConfig`. */
  config: { id: number } | null;
  redConfig?: RevealTable;
  /** Starts the withdrawal. The backend alone decides how much is paid. */
  callBack(): void;
}

// biome-ignore format: a table
const PACKET_YUAN_BY_TIER: Record<number, RevealTable> = {
  1: [0.3, [0.1, 0.2], [0.1, 0.3], [0.3, 5], [1, 10]],
  2: [0.5, [0.1, 0.3], [0.3, 0.5], [0.5, 10], [10, 20]],
  3: [1, [0.1, 0.5], [0.5, 1], [2, 15], [15, 30]],
  30: [2, [0.5, 1], [1, 2], [2, 20], [20, 40]],
  31: [3, [0.5, 1], [1, 3], [5, 25], [25, 50]],
};

/** Five closed red packets, shown before a withdrawal. The player opens one, then the others open by themselves. */
export default class WinCashlottery extends WindowBase<Reveal> {
  declare contentPane: fui_winCashLottery;
  private _packets!: Packet[];
  private _reveal?: Reveal;

  override onConstructor(): void {
    this.contentPane = fui_winCashLottery.createInstance();
    const { red1, red2, red3, red4, red5 } = this.contentPane;
    this._packets = [red1, red2, red3, red4, red5].map(view => new Packet(view));
  }

  override onAllEvent(): void {
    for (const [index, { view }] of this._packets.entries()) view.onClick(() => this.openRed(index));
    this.contentPane.btn_cash.onClick(this._withdraw, this);
  }

  override show(reveal?: Reveal): void {
    super.show();
    const pane = this.contentPane;
    // Without a parameter, the previous reveal is used again, but without its `redConfig`. If it
    // has no `config` either, `setPrice` then falls back to the row of tier 1.
    this._reveal = reveal ?? (this._reveal && { ...this._reveal, redConfig: undefined });
    for (const packet of this._packets) packet.close();
    pane.btn_cash.visible = false;
    pane.stage.selectedIndex = 0;
    // A tap during the opening transition would start a packet before the stage is ready, so taps
    // count only after `t0` has ended.
    this._setPacketsTouchable(false);
    pane.t0.play(() => this._setPacketsTouchable(true));
  }

  private _setPacketsTouchable(isTouchable: boolean): void {
    for (const { view } of this._packets) view.touchable = isTouchable;
  }

  private openRed(index: number): void {
    // Rotates the packets so that the picked one comes first. A tap on index 2 gives the order 2,
    // 3, 4, 0, 1, and `setPrice` then puts the prize in packet 2.
    const inTurn = [...this._packets.slice(index), ...this._packets.slice(0, index)];
    const [picked, ...others] = inTurn;
    this.setPrice(inTurn);
    // Lock the packets at once. Another tap would draw new amounts and move the prize.
    this._setPacketsTouchable(false);
    qj_common.sound.playSound(SoundDef.REDBAD);
    picked.open(true, () => {
      qj_common.sound.playSound(SoundDef.COIN2);
      this.contentPane.btn_cash.visible = true;
      this.contentPane.stage.selectedIndex = 1;
      this.contentPane.offering.play();
      for (const other of others) other.open(false);
    });
  }

  private setPrice(inTurn: Packet[]): void {
    const { config, redConfig, isDouble } = this._reveal ?? {};
    // `config` wins over `redConfig`, and an id without a row falls back to tier 1. Id 30 gives a
    // prize of 2, shown as "2.0元", or as "4.0元" if `isDouble` is set. The random amounts are
    // doubled in the same way.
    const [prize, ...ranges] =
      (config ? PACKET_YUAN_BY_TIER[config.id] : redConfig) ?? PACKET_YUAN_BY_TIER[1];
    const amounts = [prize, ...ranges.map(([low, high]) => MathUtils.randomBetween(low, high))];
    for (const [index, { view }] of inTurn.entries())
      view.t_money.text = `${(amounts[index] * (isDouble ? 2 : 1)).toFixed(1)}元`;
  }

  private _withdraw(): void {
    this._reveal?.callBack();
    for (const packet of this._packets) packet.close();
    this.hide();
  }
}

/**
 * Plays one packet's animations. `close` brings it back to the start, so the window can use the
 * same five packets each time it opens.
 */
class Packet {
  private readonly _envelope: Effect;

  constructor(readonly view: fui_cashLottery) {
    this._envelope = new Effect(view.open1_container, LoadDef.SK_kaihongbao3, { placeholder: view.n1 });
  }

  close(): void {
    const { t0, rising, receding, t_money, c1, role } = this.view;
    // Stop the transitions before resetting the values below, or a running one could overwrite
    // them.
    for (const motion of [t0, rising, receding]) motion.stop();
    this.view.setScale(1, 1);
    t_money.alpha = 0;
    c1.selectedIndex = role.selectedIndex = 0;
    this._envelope.loop('idle_wu');
  }

  /**
   * Plays "idle", then "move", then loops the open state. `done` runs after "move", which is how
   * the window delays the other packets until the picked one is open.
   */
  open(isPicked: boolean, done?: () => void): void {
    const { t0, rising, receding, c1, role } = this.view;
    (isPicked ? rising : receding).play();
    this._envelope.play('idle', () => {
      c1.selectedIndex = 1;
      role.selectedIndex = isPicked ? 1 : 2;
      t0.play();
      this._envelope.play('move', () => {
        this._envelope.loop(isPicked ? 'open' : 'open_wu');
        done?.();
      });
    });
  }
}
