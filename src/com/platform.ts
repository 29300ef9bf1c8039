import settings from '#settings';

export interface GameSettings {
  /**
   * For development: the game starts without waiting for the backend's login reply, and the pinball board shows its test
   * button.
   */
  debug: boolean;
  /**
   * For development: failed assertions throw, the server's copy of the save record is ignored, and the lobby shows the
   * developer button.
   */
  testDebug: boolean;
  /**
   * Whether the time in the backend's login reply always sets the game's clock. If false, that time is used only if the save
   * service hasn't sent one yet.
   */
  isServertimeFromServerURL: boolean;
  /** Review mode: hides all features that pay money. */
  noMoney: boolean;
  /** If true, the red packet that the player gets for tapping airdrops brings no additional interstitial ad. */
  noMisLead: boolean;
  version: string;
  cdnURL: string;
  /** Base address of the game's backend. Like all server addresses here, it ends with "/". */
  serverURL: string;
  bannerId: string;
  videoId: string;
  interstitialAdId: string;
  broadCastReportURL: string;
  URL_AllServerActive: string;
}

const hostPage = globalThis as { platform?: GameSettings };

/**
 * The game's global settings. If the host page defines its own `platform` object, that object replaces the built-in settings.
 */
export const platform: GameSettings = hostPage.platform ?? { ...settings.game };
