import { parseRecord, trace } from '../../../com/index.ts';
import { clock, native } from '../../../engine/index.ts';
import { GameDef } from '../../def/GameDef.ts';

const ANSWER_CALLBACK = 'qj_jsbridge_clientreadyback';
const ANSWER_TIMEOUT_MS = 5000;

/**
 * Asks the Android app that contains this game for `GAMEID` and `GAMEPATH`. If the app doesn't answer in time, the built-in
 * values are used.
 */
export function askShellForGameId(done: () => void): void {
  const giveUp = clock.setTimeout(finish, ANSWER_TIMEOUT_MS);

  function finish(): void {
    clock.clearTimeout(giveUp);
    native.removeCallback(ANSWER_CALLBACK);
    done();
  }

  native.setCallback(ANSWER_CALLBACK, text => {
    if (!text) return;
    const answer = parseRecord(text);
    if (!answer) trace('qj_jsbridge_clientreadyback->Json参数错误:', text);
    const { gameid, gamepath } = answer ?? {};
    trace('qj_jsbridge_clientreadyback->gameid:', gameid, ',gamepath:', gamepath);
    GameDef.GAMEID = Number(gameid) || GameDef.GAMEID;
    if (gamepath) GameDef.GAMEPATH = String(gamepath);
    finish();
  });
  native.createBridge('demo.JSBridge')?.call('qj_jsbridge_clientready', '');
}
