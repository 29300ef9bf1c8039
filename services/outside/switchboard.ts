import type { Actions } from '../action.ts';

export type Switches = Record<string, string>;

/** Where the switchboard places every caller. */
export interface Region {
  country: string;
  province: string;
  city: string;
  ip: string;
  /** 0 marks a protected region. */
  check: number;
}

export interface Operations {
  /** Null while there is no configuration at all. */
  switches: Switches | null;
  region: Region;
}

/** Shows the whole game to a player on the mainland. */
export function defaultOperations(): Operations {
  return {
    switches: {
      status: '1',
      active: '1',
      allServerAward: '1',
      newPlayerWelfare: '1',
      nextDayCash: '1',
      treasurebox: '1',
    },
    region: { country: '中国', province: '浙江', city: '杭州', ip: '192.0.2.10', check: 1 },
  };
}

export const switchboardActions: Actions = {
  'MiniGame/data/getIp.action': ({ operations: { switches, region } }) => ({
    ...region,
    ...(switches && { open: JSON.stringify(switches) }),
  }),
};
