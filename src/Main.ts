import settings from '#settings';
import {
  EngineUtility,
  type PlatformType,
  platform,
  qj_common_def_config,
  qj_common_def_platformtype,
} from './com/index.ts';
import { log, native, type Platform, sound, startEngine } from './engine/index.ts';
import { ProcessMgr } from './game/control/ProcessMgr.ts';
import { ViewMgr } from './game/control/ViewMgr.ts';
import { GameDef } from './game/def/GameDef.ts';
import { musicLoops } from './game/def/musicLoops.ts';
import { tovik } from './libs/other/tovik/index.ts';

/** Starts the game on its host: a native shell, the messenger, or a web page. */
export function Main(host: Platform, loginType: PlatformType = qj_common_def_platformtype.PF_WX): void {
  startEngine(host);
  sound.loopPoints = musicLoops;
  // Load the SDK after the engine has started. Otherwise the SDK doesn't recognize the host.
  tovik.load();
  tovik.Env.showLog = true;
  log.mask = tovik.mask;
  // Lets developers use `EngineUtility` in the console.
  Object.assign(globalThis, { EngineUtility });
  EngineUtility.Initilaize();
  EngineUtility.bIsDebug = platform.testDebug;
  GameDef.LOGINTYPE = loginType;
  setDefaultAdPlacements();
  ViewMgr.Inst.init();
  ProcessMgr.Inst.Start();
}

/** Sets the ad ids that the game uses if the operations configuration has none. */
function setDefaultAdPlacements(): void {
  const ads = native.system === 'ios' ? { ...settings.ads, ...settings.ads.ios } : settings.ads;
  qj_common_def_config.DEFAULT_PFCONFIG_REWARDSADS = ads.rewarded;
  qj_common_def_config.DEFAULT_PFCONFIG_BANNERADS = ads.banner;
  qj_common_def_config.DEFAULT_PFCONFIG_EXPRESSADS = ads.express;
  qj_common_def_config.DEFAULT_PFCONFIG_INTERSTITIALADS = ads.interstitial;
  qj_common_def_config.DEFAULT_PFCONFIG_FULLADS = ads.fullScreen;
}
