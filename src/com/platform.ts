import settings from '#settings';

export interface GameSettings {
  /** Start-up goes on with a default login reply; the pinball board shows its test button. */
  debug: boolean;
  /** Assertions raise, the remote save delivers nothing and the lobby shows the developer button. */
  testDebug: boolean;
  /** The backend's login reply sets the server clock. */
  isServertimeFromServerURL: boolean;
  /** A build without cash features. */
  noMoney: boolean;
  /** No interstitial after a level-up red packet or a random one. */
  noMisLead: boolean;
  version: string;
  cdnURL: string;
  /** Base of the game backend. Like every base here, it ends with "/". */
  serverURL: string;
  bannerId: string;
  videoId: string;
  interstitialAdId: string;
  broadCastReportURL: string;
  URL_AllServerActive: string;
}

const hostPage = globalThis as { platform?: GameSettings };

/** The game's global settings: the host page's own record when it defines one, else the build's. */
export const platform: GameSettings = hostPage.platform ?? { ...settings.game };
