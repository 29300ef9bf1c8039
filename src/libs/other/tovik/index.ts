import { Account } from './Account.ts';
import { Ad } from './Ad.ts';
import { checkUpdate } from './checkUpdate.ts';
import * as constant from './constant.ts';
import { EngineUtility } from './EngineUtility.ts';
import { Env } from './Env.ts';
import { getOpenLevel, getServerTime, getStatus, init, initWithAccount, load } from './entry.ts';
import { Hack } from './Hack.ts';
import { log } from './log.ts';
import { addSecret, mask } from './mask.ts';
import { BricksPlatform } from './platform/BricksPlatform.ts';
import { EnginePlatform } from './platform/EnginePlatform.ts';
import { H5Platform } from './platform/H5Platform.ts';
import { MinaPlatform } from './platform/MinaPlatform.ts';
import { Platform } from './platform/Platform.ts';
import { QQminiPlatform } from './platform/QQminiPlatform.ts';
import { SecondEnginePlatform } from './platform/SecondEnginePlatform.ts';
import { ThirdEnginePlatform } from './platform/ThirdEnginePlatform.ts';
import { TTPlatform } from './platform/TTPlatform.ts';
import { Report } from './Report.ts';
import { Share } from './Share.ts';
import { SNS } from './SNS.ts';
import * as utils from './utils/index.ts';

export type { AdTag } from './Account.ts';
export type { BasePlatform } from './platform/BasePlatform.ts';
export type * from './platform/MessengerApi.ts';
export { ask, messenger } from './platform/messenger.ts';
export type * from './types.ts';

Platform.register({
  bk: BricksPlatform,
  tt: TTPlatform,
  qq: QQminiPlatform,
  wx: MinaPlatform,
  secondEngine: SecondEnginePlatform,
  thirdEngine: ThirdEnginePlatform,
  lurv: EnginePlatform,
  unknow: H5Platform,
});

/**
 * The client of our services for accounts, switches, analytics, promoted apps, sharing and friends. `extras.ts` adds parts for
 * other games.
 */
export const tovik = {
  Env,
  utils,
  BricksPlatform,
  MinaPlatform,
  SecondEnginePlatform,
  ThirdEnginePlatform,
  H5Platform,
  TTPlatform,
  QQminiPlatform,
  Platform,
  Account,
  Ad,
  EngineUtility,
  Hack,
  EnginePlatform,
  Report,
  SNS,
  Share,
  constant,
  load,
  init,
  initWithAccount,
  log,
  mask,
  addSecret,
  checkUpdate,
  getStatus,
  getOpenLevel,
  getServerTime,
};
