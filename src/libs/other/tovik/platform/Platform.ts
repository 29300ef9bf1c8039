import { isEngineRunning } from '../../../../engine/index.ts';
import { log } from '../log.ts';
import type { BasePlatform } from './BasePlatform.ts';
import { hostObject } from './hostObject.ts';

/** The global object by which each platform is recognised. Hosts are checked first, because engines can run inside a host. */
const GLOBAL_NAMES = {
  bk: 'BK',
  tt: 'tt',
  qq: 'qq',
  wx: 'wx',
  secondEngine: 'secondEngine',
  thirdEngine: 'thirdEngine',
};

export type PlatformType = keyof typeof GLOBAL_NAMES | 'lurv' | 'unknow';

export type Adapters = Record<PlatformType, new () => BasePlatform>;

const LOG_LINES: Record<PlatformType, string> = {
  bk: '识别到玩一玩/厘米游戏平台',
  tt: '识别到字节跳动平台',
  qq: '识别到QQ平台',
  wx: '识别到微信平台',
  secondEngine: '识别到secondEngine引擎',
  thirdEngine: '识别到thirdEngine引擎',
  lurv: '识别到lurv引擎',
  unknow: '未能识别平台类型，默认当前处于H5环境',
};

/** Detects the platform and creates its adapter. */
export class Platform {
  private static _adapters?: Adapters;
  private static _adapter?: BasePlatform;

  /** Called by `index.ts`. Importing the adapters here would create a circular import. */
  static register(adapters: Adapters): void {
    Platform._adapters = adapters;
  }

  static get platformType(): PlatformType {
    const types = Object.keys(GLOBAL_NAMES) as (keyof typeof GLOBAL_NAMES)[];
    return types.find(type => hostObject(GLOBAL_NAMES[type])) ?? (isEngineRunning() ? 'lurv' : 'unknow');
  }

  static get instance(): BasePlatform {
    Platform._adapter ??= Platform._createAdapter();
    return Platform._adapter;
  }

  private static _createAdapter(): BasePlatform {
    if (!Platform._adapters)
      throw new Error('Import the SDK through its index.ts, which registers the adapters.');
    const type = Platform.platformType;
    log(LOG_LINES[type]);
    return new Platform._adapters[type]();
  }
}
