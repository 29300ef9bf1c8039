import settings from '#settings';
import type { LaunchOptions, OPXConfig } from './types.ts';

interface RunState {
  gameId?: number | string;
  gamePath?: string;
  isNeedUnionid?: boolean;
  launchOptions?: LaunchOptions;
  /** The configuration that `getOpenLevel` returned last. */
  openLevelData?: OPXConfig;
  codeVer?: string;
}

const defaults = {
  version: '3.4.3',
  build: '2020111015350',
  storagePrefix: 'tovik_',
  ...settings.sdk.servers,
  showLog: true,
  /** True once the game has called `init` or `initWithAccount`. Until then, reports are dropped. */
  init: false,
  isRewardedVideoAd2Back: false,
  isClickRewardedVideoAdDialogOk: false,
  isRewardedVideoAdDialogShow: false,
  phoneModel: '',
  tovikChannel: 'tovik',
  tovikImei: '',
  tovikAndroidId: '',
  /** The launch query as unparsed text, as the native shell sends it. */
  appLaunchOptions: '',
  tovikOaid: '',
  tovikMac: '',
  onlineTimeTotal: 0,
  onlineTimeCount: 0,
  onlineTimeTotalLastReportDate: '',
  shareUrl: '',
  wxpublicUrl: '',
};

/** The SDK's settings, and data about the device and the launch that was collected since the start. */
export const Env: typeof defaults & RunState = defaults;

export const DEFAULT_CHANNEL = defaults.tovikChannel;
