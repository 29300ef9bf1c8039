import { qj_common, qj_common_def_event } from '../../../com/index.ts';
import { GameDataMgr } from '../game/GameDataMgr.ts';

/** Counts the downloads of promoted games that began before this start of the game. */
export function countOpenDownloads(): void {
  const fields = GameDataMgr.Inst;
  qj_common.event.on(qj_common_def_event.EVT_DOWNLOADAPP_PROGRESS, null, ({ appid, percent }) => {
    if (Number(percent) >= 1) fields.countDownload(String(appid));
  });
  // A download may have ended while the game was closed or loading. Then its game is installed by now.
  qj_common.platform.checkAppInstall([...fields.openDownloads]).then(
    installed => {
      for (const appid of fields.openDownloads) if (installed[appid]) fields.countDownload(appid);
    },
    () => {},
  );
}
