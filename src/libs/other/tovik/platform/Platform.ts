import { isEngineRunning } from '../../../../engine/index.ts';
import { log } from '../log.ts';
import type { BasePlatform } from './BasePlatform.ts';
import { EnginePlatform } from './EnginePlatform.ts';
import { H5Platform } from './H5Platform.ts';
import { MinaPlatform } from './MinaPlatform.ts';
import { messenger } from './messenger.ts';

export type PlatformType = 'wx' | 'lurv' | 'unknow';

function createAdapter(type: PlatformType): BasePlatform {
  switch (type) {
    case 'wx':
      log('识别到微信平台');
      return new MinaPlatform();
    case 'lurv':
      log('识别到lurv引擎');
      return new EnginePlatform();
    case 'unknow':
      log('未能识别平台类型，默认当前处于H5环境');
      return new H5Platform();
  }
}

/** Finds out where the SDK runs and keeps the one adapter for it. */
export class Platform {
  private static adapter?: BasePlatform;

  /** The messenger comes first, because the engine runs there as well. */
  static get platformType(): PlatformType {
    if (messenger()) return 'wx';
    return isEngineRunning() ? 'lurv' : 'unknow';
  }

  static get instance(): BasePlatform {
    Platform.adapter ??= createAdapter(Platform.platformType);
    return Platform.adapter;
  }
}
