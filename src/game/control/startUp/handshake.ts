import { parseRecord, qj_common, qj_common_def_event, trace } from '../../../com/index.ts';
import { clock, native } from '../../../engine/index.ts';
import { GameDef } from '../../def/GameDef.ts';

const ANSWER_CALLBACK = 'qj_jsbridge_clientreadyback';
const ANSWER_TIMEOUT_MS = 5000;

/**
 * Asks the Android app that contains this game for `GAMEID` and `GAMEPATH`. If the app doesn't answer in time, the built-in
 * values are used. If the player leaves the app meanwhile, reports it after `done`, which starts the framework.
 */
export function askShellForGameId(done: () => void): void {
  const giveUp = clock.setTimeout(finish, ANSWER_TIMEOUT_MS);
  let isAway = false;

  function finish(): void {
    clock.clearTimeout(giveUp);
    native.removeCallback(ANSWER_CALLBACK);
    done();
    if (isAway) qj_common.event.event(qj_common_def_event.EVT_PLATFORM_ONHIDE, ['']);
  }

  // The framework replaces these two callbacks when it starts.
  native.setCallback('qj_jsbridge_onpause', () => {
    isAway = true;
  });
  native.setCallback('qj_jsbridge_onresume', () => {
    isAway = false;
  });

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
