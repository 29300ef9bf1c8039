// The parts of the game that store and upload the save record, and choose between the phone's and the server's copy. The
// framework's facade and the SDK are replaced by small versions, because the real ones would make a start ten times as slow.
import settings from '#settings';
import { qj_common_event } from '../../../src/com/qj_common/inner_event/qj_common_event.ts';
import { qj_common_serverdata } from '../../../src/com/qj_common/inner_serverdata/qj_common_serverdata.ts';
import { qj_common_servertime } from '../../../src/com/qj_common/inner_servertime/qj_common_servertime.ts';
import type { Framework } from '../../../src/com/qj_common/qj_common.ts';

export { qj_common_def_event } from '../../../src/com/index.ts';
export { device } from '../../../src/engine/host/device.ts';
export { usePlatform } from '../../../src/engine/platform/current.ts';
export { clock } from '../../../src/engine/time/clock.ts';
export { RecordOwner } from '../../../src/game/control/game/state/RecordOwner.ts';

/** Adds a check to an object. If the game uses a member that the object lacks, the error names this file. */
function throwIfMissing<Members extends object>(name: string, members: Members): Members {
  return new Proxy(members, {
    get(_, member) {
      if (member in members) return Reflect.get(members, member);
      throw new Error(`tests/save/lives/parts.ts lacks ${name}.${String(member)}`);
    },
  });
}

export const tovik = throwIfMissing('tovik', { addSecret() {}, mask: (text: string) => text });
/** Needed because a module imports this name, although nothing here uses it. */
export const messenger = undefined;

export const qj_common = throwIfMissing('qj_common', {
  config: throwIfMissing('qj_common.config', {
    gameid: settings.game.gameId,
    gamePath: settings.game.gamePath,
  }),
  tovik: throwIfMissing('qj_common.tovik', {
    openid: '',
    account: { createTime: 1, lastLoginTime: 1 },
    reportEvent() {},
  }),
  platform: throwIfMissing('qj_common.platform', {
    showsModals: true,
    showModal() {},
    showToast() {},
    exit() {},
  }),
  event: new qj_common_event(),
} as unknown as Framework);
Object.assign(qj_common, {
  serverdata: new qj_common_serverdata(qj_common),
  servertime: new qj_common_servertime(qj_common),
});
