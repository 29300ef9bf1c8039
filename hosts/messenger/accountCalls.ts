/*
 * Answers the game's calls for logins, permissions and the player's profile, using the user of the
 * simulated phone. The permissions live in `host.scopes`: `authorize` and a tap on the profile
 * button add to them through the shell's login screen, while `getSetting` and `getUserInfo` only
 * read them. So `getUserInfo` fails until its scope is there.
 */
import type { MessengerApi, Profile } from '../../src/libs/other/tovik/index.ts';
import { answer, refuse, Signal } from './answers.ts';
import type { Messenger } from './Messenger.ts';

const PROFILE_SCOPE = 'scope.userInfo';

/** Simulates the messenger's functions for the login and the player's permissions. */
export function accountCalls(host: Messenger) {
  const { phone, screen, scopes } = host;
  // Counts successful logins only, so that the codes differ: CODE1, then CODE2. A login refused
  // through `loginFailures` uses no number.
  let logins = 0;

  const profile = (): Profile => ({
    userInfo: { nickName: phone.user.nickname, avatarUrl: phone.user.headimgurl, gender: phone.user.sex },
    encryptedData: 'CIPHER+==',
    iv: 'VECTOR==',
  });

  // Adds the scope only if the player completes the login screen. A scope given earlier still
  // counts if the player declines this time.
  async function askFor(scope: string): Promise<boolean> {
    if ((await screen.login(phone.user)) === 'complete') scopes.add(scope);
    return scopes.has(scope);
  }

  return {
    // The code contains the openid, because the simulated login service recognizes the player by it.
    login: call =>
      answer(call, () =>
        host.loginFailures-- > 0 ? refuse('login') : { code: `${phone.user.openid}.CODE${++logins}` },
      ),
    getSetting: call =>
      answer(call, () => ({ authSetting: Object.fromEntries([...scopes].map(scope => [scope, true])) })),
    authorize: call => answer(call, async () => (await askFor(call.scope)) || refuse('auth deny')),
    getUserInfo: call =>
      answer(call, () => (scopes.has(PROFILE_SCOPE) ? profile() : refuse('scope unauthorized'))),
    createUserInfoButton() {
      const tapped = new Signal<Partial<Profile>>();
      // A refusal still reaches the listener, as an object without `userInfo`.
      const tap = async () => tapped.send((await askFor(PROFILE_SCOPE)) ? profile() : {});
      host.userInfoButtons.push(tap);
      return {
        onTap: tapped.on,
        destroy: () => host.userInfoButtons.splice(host.userInfoButtons.indexOf(tap), 1),
      };
    },
    getShareInfo: call => answer(call, () => ({ encryptedData: 'GROUP+==', iv: 'VECTOR' })),
    requestSubscribeMessage: call => answer(call, () => ({})),
    setUserCloudStorage: call => answer(call, () => ({})),
    getOpenDataContext: () => ({ canvas: host.hardware.createCanvas(), postMessage() {} }),
  } satisfies Partial<MessengerApi>;
}
