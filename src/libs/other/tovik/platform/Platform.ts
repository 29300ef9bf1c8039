import { isEngineRunning } from '../../../../engine/index.ts';
import { log } from '../log.ts';
import type { BasePlatform } from './BasePlatform.ts';
import { BricksPlatform } from './BricksPlatform.ts';
import { EnginePlatform } from './EnginePlatform.ts';
import { H5Platform } from './H5Platform.ts';
import { hostObject } from './hostObject.ts';
import { MinaPlatform } from './MinaPlatform.ts';
import { QQminiPlatform } from './QQminiPlatform.ts';
import { SecondEnginePlatform } from './SecondEnginePlatform.ts';
import { ThirdEnginePlatform } from './ThirdEnginePlatform.ts';
import { TTPlatform } from './TTPlatform.ts';

/** The global object of each, in the order of the test. Hosts come before engines, which run inside them as well. */
const GLOBALS = {
  bk: 'BK',
  tt: 'tt',
  qq: 'qq',
  wx: 'wx',
  secondEngine: 'secondEngine',
  thirdEngine: 'thirdEngine',
};

export type PlatformType = keyof typeof GLOBALS | 'lurv' | 'unknow';

function createAdapter(type: PlatformType): BasePlatform {
  const adapters: Record<PlatformType, [Adapter: new () => BasePlatform, logLine: string]> = {
    bk: [BricksPlatform, '识别到玩一玩/厘米游戏平台'],
    tt: [TTPlatform, '识别到字节跳动平台'],
    qq: [QQminiPlatform, '识别到QQ平台'],
    wx: [MinaPlatform, '识别到微信平台'],
    secondEngine: [SecondEnginePlatform, '识别到secondEngine引擎'],
    thirdEngine: [ThirdEnginePlatform, '识别到thirdEngine引擎'],
    lurv: [EnginePlatform, '识别到lurv引擎'],
    unknow: [H5Platform, '未能识别平台类型，默认当前处于H5环境'],
  };
  const [Adapter, logLine] = adapters[type];
  log(logLine);
  return new Adapter();
}

/** Finds out where the SDK runs and keeps the one adapter for it. */
export class Platform {
  private static _adapter?: BasePlatform;

  static get platformType(): PlatformType {
    const types = Object.keys(GLOBALS) as (keyof typeof GLOBALS)[];
    return types.find(type => hostObject(GLOBALS[type])) ?? (isEngineRunning() ? 'lurv' : 'unknow');
  }

  static get instance(): BasePlatform {
    Platform._adapter ??= createAdapter(Platform.platformType);
    return Platform._adapter;
  }
}
