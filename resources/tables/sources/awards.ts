export interface Award {
  award: number;
  awardType: number;
}

export const coins = (award: number): Award => ({ award, awardType: 0 });

/** One packet of the value that the balance allows. */
export const RED_PACKET: Award = { award: 1, awardType: 1 };
