import type { Actions } from '../action.ts';

export type Switches = Record<string, string>;

/** The region that the switchboard, the service for feature switches, returns to all players. */
export interface Region {
  country: string;
  province: string;
  city: string;
  ip: string;
  /** 0 hides some features of the game, such as the treasure box. */
  check: number;
}

export interface Operations {
  /** Null if all switches were removed. */
  switches: Switches | null;
  region: Region;
}

/** Returns the default switches and region: all features are on, and the player is in mainland China. */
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
