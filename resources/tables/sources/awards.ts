export interface Award {
  award: number;
  awardType: number;
}

export const coins = (award: number): Award => ({ award, awardType: 0 });

/** One red packet. Its value depends on the player's balance. */
export const RED_PACKET: Award = { award: 1, awardType: 1 };
