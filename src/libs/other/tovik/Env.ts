import settings from '#settings';
import type { LaunchOptions, OPXConfig } from './types.ts';

interface RunState {
  gameId?: number | string;
  gamePath?: string;
  isNeedUnionid?: boolean;
  launchOptions?: LaunchOptions;
  /** The switchboard's latest grading, whoever asked for it. */
  openLevelData?: OPXConfig;
  codeVer?: string;
}

const defaults = {
  version: '3.4.3',
  build: '2020111015350',
  storagePrefix: 'tovik_',
  ...settings.sdk.servers,
  showLog: true,
  /** Set by the entry functions. Reports made before are dropped. */
  init: false,
  isRewardedVideoAd2Back: false,
  isClickRewardedVideoAdDialogOk: false,
  isRewardedVideoAdDialogShow: false,
  phoneModel: '',
  tovikChannel: 'tovik',
  tovikImei: '',
  tovikAndroidId: '',
  /** The launch query as the native shell hands it over: unparsed text. */
  appLaunchOptions: '',
  tovikOaid: '',
  tovikMac: '',
  onlineTimeTotal: 0,
  onlineTimeCount: 0,
  onlineTimeTotalLastReportDate: '',
  shareUrl: '',
  wxpublicUrl: '',
};

/** The SDK's settings and what it has learnt during the run. */
export const Env: typeof defaults & RunState = defaults;

export const DEFAULT_CHANNEL = defaults.tovikChannel;
