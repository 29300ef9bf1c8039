import { qj_common, qj_common_def_event } from '../../../com/index.ts';
import { clock, loader } from '../../../engine/index.ts';
import { uiRoot } from '../../../ui/index.ts';
import { LoadDef } from '../../def/LoadDef.ts';
import { Notice } from '../../view/component/Notice.ts';
import { ViewMgr } from '../ViewMgr.ts';

const NOTICE_DURATION_MS = 3000;
const REPEAT_NOTICE_AFTER_MS = 30_000;

/**
 * Tells the player if the game can't be saved on this device, or if files can't be loaded. Call this when the lobby is open.
 */
export function showTroubleNotices(): void {
  qj_common.event.once(qj_common_def_event.EVT_SD_STORE_FAIL, null, () =>
    Notice.show('本机无法保存进度，退出游戏后可能丢失', NOTICE_DURATION_MS),
  );
  warnPlayerOnLoadErrors();
}

/** Tells the player if the present screen lacks files. They are loaded automatically when the network is back. */
function warnPlayerOnLoadErrors(): void {
  let noticedScreen: unknown;
  let noticedAt = 0;
  loader.on('error', (url: string) => {
    const screen = uiRoot.windows.at(-1) ?? ViewMgr.Inst.currentScene;
    const isJustShown = screen === noticedScreen && clock.now - noticedAt < REPEAT_NOTICE_AFTER_MS;
    if (isJustShown || !url.startsWith(LoadDef.LOCAL_RES_ROOT)) return;
    [noticedScreen, noticedAt] = [screen, clock.now];
    Notice.show('网络连接失败，恢复后画面会自动补全', NOTICE_DURATION_MS);
  });
}
