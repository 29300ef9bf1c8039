import type { Actions, Call } from '../action.ts';

const OPENID_LENGTH = 28;
const INVALID_CODE_ERROR = 40029;
const OPENID_CHARACTERS = 'ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789';

export interface Account {
  createTime: number;
  /** 0 until the first login. */
  lastLoginTime: number;
  unionid: string;
  /** In seconds since 1970. */
  shareTime: number;
  sourceType: string;
  sourceId: string;
  sourceOpenId: string;
  deviceIds: string[];
}

export function newAccount(now: number): Account {
  return {
    createTime: now,
    lastLoginTime: 0,
    unionid: '',
    shareTime: 0,
    sourceType: '',
    sourceId: '',
    sourceOpenId: '',
    deviceIds: [],
  };
}

/** Creates a random openid. It needs 28 characters, because the invite code contains characters 25 to 28. */
function randomOpenid(): string {
  const bytes = crypto.getRandomValues(new Uint8Array(OPENID_LENGTH - 1));
  return `o${Array.from(bytes, byte => OPENID_CHARACTERS[byte % OPENID_CHARACTERS.length]).join('')}`;
}

function deviceIdsOf({ params }: Call): string[] {
  return [params.imei, params.androidId, params.oaId, params.mac].filter((id): id is string => Boolean(id));
}

/** Stores the time of this login. Returns the account with the time of the previous login. */
function recordLogin(account: Account, { params, now }: Call) {
  if (!account.lastLoginTime) {
    account.sourceType = params.sourceType ?? '';
    account.sourceId = params.sourceId ?? '';
    account.sourceOpenId = params.sourceOpenId ?? '';
  }
  const { deviceIds: _, ...reply } = account;
  // Make this time later than the creation. Otherwise, the next login would look like that of a new player.
  account.lastLoginTime = Math.max(now, account.createTime + 1);
  return reply;
}

export const loginActions: Actions = {
  // The simulated messenger writes the openid into the login code. A real service asks the messenger for the openid.
  'MiniLogin/data/getOpenId2.action': call => {
    const [openid] = (call.params.code ?? '').split('.');
    if (openid.length !== OPENID_LENGTH) return { error: INVALID_CODE_ERROR };
    return { error: 0, openid, ...recordLogin(call.playerOf(openid).account, call) };
  },

  'MiniLogin/data/GetOpenIdApp.action': call => {
    const openid = call.params.openId || randomOpenid();
    return { error: 0, openid, ...recordLogin(call.playerOf(openid).account, call) };
  },
};

export const accountActions: Actions = {
  'MiniFriend/data/setAccountLogin.action': call => {
    const { account } = call.player;
    account.unionid = call.params.unionId || account.unionid;
    return { error: 0, ...recordLogin(account, call) };
  },

  'MiniFriend/data/setAccount4info.action': call => {
    const { account } = call.player;
    account.deviceIds = [...new Set([...account.deviceIds, ...deviceIdsOf(call)])];
    return { error: 0 };
  },
};

export const sightingActions: Actions = {
  'sdk/get.do': call => {
    const ids = deviceIdsOf(call);
    const accounts = call.openids().map(openid => call.playerOf(openid).account);
    const onDevice = accounts.filter(account => account.deviceIds.some(id => ids.includes(id)));
    if (!onDevice.length) return { code: 1, message: 'unknown device' };
    return { code: 0, data: Math.min(...onDevice.map(account => account.createTime)) };
  },
};
