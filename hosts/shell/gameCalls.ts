/*
 * Connects the game's calls for login, sharing, dialogs, clipboard and similar functions to the
 * screen. Where the player has to answer, the function waits for the screen's promise and then
 * reports through a callback, so the game's call has long returned an empty text.
 */
import type { Calls, Shell } from './Shell.ts';

/** Simulates the native app's functions for the game's framework, except those for ads and other apps. */
export function gameCalls(shell: Shell): Calls {
  const { screen, system } = shell;

  async function login(): Promise<void> {
    const { user } = shell.phone;
    const ending = await screen.login(user);
    const texts = { complete: JSON.stringify(user), error: '授权失败', cancel: '用户取消' };
    // The ending is part of the callback's name: "cancel" leads to `qj_jsbridge_logincancel`.
    shell.answer(`qj_jsbridge_login${ending}`, texts[ending]);
  }

  async function share(text: string): Promise<void> {
    // The pause is sent before the share sheet opens. The result must come before the resume,
    // because the game hears them in this order.
    shell.toBackground();
    const ending = await screen.share(JSON.parse(text));
    shell.answer(`qj_jsbridge_share${ending}`);
    shell.toForeground();
  }

  async function copy(text: string): Promise<void> {
    // The same callback gets two texts: first the result, then "complete" in both cases.
    shell.answer('qj_jsbridge_clipback', (await screen.copy(text)) ? 'success' : 'fail');
    shell.answer('qj_jsbridge_clipback', 'complete');
  }

  async function modal(text: string): Promise<void> {
    const confirmed = await screen.modal(JSON.parse(text));
    shell.answer(confirmed ? 'lurvnative_showmodalconfirm' : 'lurvnative_showmodalcancel');
  }

  function handshake(): void {
    // The value is read at the time of the call, so it can still be changed or removed after the
    // shell is created.
    if (shell.handshake !== undefined) shell.answer('qj_jsbridge_clientreadyback', shell.handshake);
  }

  // On iOS there is no `clientready`, so the handshake is sent only on Android. The native dialog
  // exists only on iOS.
  const ownCalls: Calls =
    system === 'ios'
      ? { 'qj_jsbridge_loginplatform:': login, 'showModal:': modal }
      : { qj_jsbridge_loginplatform: login, qj_jsbridge_clientready: handshake };

  return {
    ...ownCalls,
    qj_jsbridge_isauthvalid: () => 'true',
    qj_jsbridge_callbridge: text =>
      shell.answer(`qj_jsbridge_callbridgeback_${JSON.parse(text).index}`, 'ok'),
    qj_jsbridge_callbridgedirect: () => 'ok',
    qj_jsbridge_showtoast: text => screen.toast(text),
    qj_jsbridge_exitgame: () => screen.exit(),
    qj_jsbridge_setclipboarddata: copy,
    qj_jsbridge_share: share,
    qj_jsbridge_onekeyshare: share,
  };
}
