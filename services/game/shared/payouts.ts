import type { Call } from '../../action.ts';
import { isBound } from '../player/profile.ts';
import { Refusal } from './Refusal.ts';

const FULL_PACKET_CENTS = 30;
const CENTS_PER_VIDEO = 2;

export interface Payout {
  time: number;
  reason: string;
  yuan: number;
}

export const newPayouts = (): Payout[] => [];

/**
 * Pays to the player's wallet, then calls `onPaid`, which marks the prize as paid. Returns an error if the player has no
 * wallet.
 */
export function payOut({ player, now }: Call, reason: string, yuan: number, onPaid: () => void) {
  if (!isBound(player.profile)) return { error: Refusal.NotBound };
  player.payouts.push({ time: now, reason, yuan });
  onPaid();
  return { error: 0 };
}

export function withdraw(call: Call, reason: string, yuan: number, onPaid: () => void) {
  const { profile } = call.player;
  if (profile.balance !== null && profile.balance < yuan) return { error: Refusal.TooLittleMoney };
  return payOut(call, reason, yuan, () => {
    if (profile.balance !== null) profile.balance = Math.round((profile.balance - yuan) * 100) / 100;
    onPaid();
  });
}

/** A section of the player's record with a red packet that videos fill. */
interface PacketHolder {
  packetCents: number;
}

export function addVideoToPacket(holder: PacketHolder): void {
  if (isFull(holder)) return;
  holder.packetCents = Math.min(holder.packetCents + CENTS_PER_VIDEO, FULL_PACKET_CENTS);
}

const isFull = (holder: PacketHolder) => holder.packetCents >= FULL_PACKET_CENTS;

export function packetState(holder: PacketHolder) {
  return { WorthyMoney: holder.packetCents / 100, WorthyDrawState: Number(isFull(holder)) };
}

export function payPacket(call: Call, reason: string, holder: PacketHolder) {
  if (!isFull(holder)) return { error: Refusal.ConditionsNotMet };
  return payOut(call, reason, holder.packetCents / 100, () => {
    holder.packetCents = 0;
  });
}
