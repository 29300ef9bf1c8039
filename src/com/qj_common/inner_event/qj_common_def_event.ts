import type { OPXConfig } from '../../../libs/other/tovik/index.ts';
import type { AdRequest } from '../inner_rule/adRequest.ts';

/** The data that each framework event passes to its listeners. */
export interface FrameworkEvents {
  EVT_PLATFORM_ONSHOW: [hostArgument: unknown];
  EVT_PLATFORM_ONHIDE: [hostArgument: unknown];
  EVT_TOVIK_LASTTRUESHARETM_OK: number | undefined;
  EVT_TOVIK_OPXCONFIG_OK: OPXConfig;
  EVT_TOVIK_ACCOUNT_OK: undefined;
  /**
   * The server's save record, if it is newer than the phone's. Undefined if there is no newer one, or if it couldn't be loaded.
   */
  EVT_SD_SERVERDATA_OK: Record<string, unknown> | undefined;
  EVT_SD_VERSION_OK: { version?: unknown; server_time?: unknown };
  /** Sent when the device's storage refuses the save record, for example because it is full. */
  EVT_SD_STORE_FAIL: undefined;
  EVT_VIDEO_SUCCESS: undefined;
  EVT_SHARE_SUCCESS: undefined;
  EVT_VIDEO_END: AdRequest;
  EVT_CREATEUSERINFOBUTTON: undefined;
  EVT_USERINFO: undefined;
  EVT_BINDING: undefined;
  /** How much of a promoted app has been downloaded, as text from "0" to "1". */
  EVT_DOWNLOADAPP_PERCENT: string;
  EVT_DOWNLOADAPP_PROGRESS: { appid?: unknown; percent?: unknown };
  /** The id of the app whose download has failed. */
  EVT_DOWNLOADAPP_FAIL: string;
}

export const qj_common_def_event: { readonly [Name in keyof FrameworkEvents]: Name } = {
  EVT_PLATFORM_ONSHOW: 'EVT_PLATFORM_ONSHOW',
  EVT_PLATFORM_ONHIDE: 'EVT_PLATFORM_ONHIDE',
  EVT_TOVIK_LASTTRUESHARETM_OK: 'EVT_TOVIK_LASTTRUESHARETM_OK',
  EVT_TOVIK_OPXCONFIG_OK: 'EVT_TOVIK_OPXCONFIG_OK',
  EVT_TOVIK_ACCOUNT_OK: 'EVT_TOVIK_ACCOUNT_OK',
  EVT_SD_SERVERDATA_OK: 'EVT_SD_SERVERDATA_OK',
  EVT_SD_VERSION_OK: 'EVT_SD_VERSION_OK',
  EVT_SD_STORE_FAIL: 'EVT_SD_STORE_FAIL',
  EVT_VIDEO_SUCCESS: 'EVT_VIDEO_SUCCESS',
  EVT_SHARE_SUCCESS: 'EVT_SHARE_SUCCESS',
  EVT_VIDEO_END: 'EVT_VIDEO_END',
  EVT_CREATEUSERINFOBUTTON: 'EVT_CREATEUSERINFOBUTTON',
  EVT_USERINFO: 'EVT_USERINFO',
  EVT_BINDING: 'EVT_BINDING',
  EVT_DOWNLOADAPP_PERCENT: 'EVT_DOWNLOADAPP_PERCENT',
  EVT_DOWNLOADAPP_PROGRESS: 'EVT_DOWNLOADAPP_PROGRESS',
  EVT_DOWNLOADAPP_FAIL: 'EVT_DOWNLOADAPP_FAIL',
};
