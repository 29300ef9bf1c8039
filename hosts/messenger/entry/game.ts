// The script that the messenger starts: `game.js` of the built folder.
import './globals.ts';
import { createMessengerPlatform } from '../../../src/engine/platform/messenger/MessengerPlatform.ts';
import type { MiniGameHost } from '../../../src/engine/platform/messenger/MiniGameHost.ts';
import type { PackingList } from '../../../src/engine/platform/messenger/Packages.ts';
import { Main } from '../../../src/Main.ts';

declare const wx: MiniGameHost;
/** Tells which files are in which subpackage. The build inserts this list. */
declare const PACKING_LIST: PackingList;

createMessengerPlatform(wx, PACKING_LIST)
  .then(host => Main(host))
  .catch(failure => {
    wx.showModal({ content: '游戏打不开，请更新系统和应用后重试', showCancel: false });
    throw failure;
  });
