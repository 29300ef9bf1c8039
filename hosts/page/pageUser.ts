import { parseRecord, qj_common_def_config } from '../../src/com/index.ts';
import { md5 } from '../../src/engine/index.ts';
import { pageStorage } from '../../src/engine/platform/web/page.ts';
import { newPhone, type Phone, type ShellUser } from '../shell/phone.ts';
import { tryToStore } from './tryToStore.ts';

const PHONE_KEY = 'shell_phone';
const SDK_ACCOUNT_KEY = 'tovik_user_account';

/**
 * Returns the simulated phone of this browser. Its user is created at random and then kept. `userName` replaces the user until
 * the page is closed.
 */
export function pagePhone(userName: string | null): Phone {
  const own: Phone = { ...newPhone(), ...parseRecord(pageStorage.get(PHONE_KEY) ?? '') };
  const phone = { ...own, user: userName ? userNamed(userName) : own.user };
  const keep = () => tryToStore(pageStorage, PHONE_KEY, JSON.stringify({ ...phone, user: own.user }));
  keep();
  window.addEventListener('pagehide', keep);
  return phone;
}

/** Sets the framework's test user. In a plain browser, the game logs in as this user. */
export function setTestUser({ openid, unionid, nickname, headimgurl }: ShellUser): void {
  const { DEBUG_ACCOUNT, DEBUG_PLATFORM_USERINFO } = qj_common_def_config;
  Object.assign(DEBUG_ACCOUNT, { openid, unionid });
  Object.assign(DEBUG_PLATFORM_USERINFO, { openid, unionid, nickName: nickname, avatarUrl: headimgurl });
}

/**
 * Deletes the SDK's stored account if it is bound to the messenger. Otherwise the visitor login would reuse the bound account.
 */
export function deleteStoredAccountIfBound(): void {
  if (parseRecord(pageStorage.get(SDK_ACCOUNT_KEY) ?? '')?.unionid) pageStorage.delete(SDK_ACCOUNT_KEY);
}

function userNamed(name: string): ShellUser {
  const id = md5(name).slice(0, 27);
  return { openid: `o${id}`, unionid: `u${id}`, nickname: name, headimgurl: 'res/rankicon/1.jpg', sex: 1 };
}
