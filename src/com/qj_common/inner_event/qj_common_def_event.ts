import type { OPXConfig } from '../../../libs/other/tovik/index.ts';
import type { AdRequest } from '../inner_rule/adRequest.ts';

/** What each event of the framework's bus carries. */
export interface FrameworkEvents {
  EVT_PLATFORM_ONSHOW: [hostArgument: unknown];
  EVT_PLATFORM_ONHIDE: [hostArgument: unknown];
  EVT_TOVIK_LASTTRUESHARETM_OK: number | undefined;
  EVT_TOVIK_OPXCONFIG_OK: OPXConfig;
  EVT_TOVIK_ACCOUNT_OK: undefined;
  /** The server's copy of the save record, when it may hold what the device's lacks. */
  EVT_SD_SERVERDATA_OK: Record<string, unknown> | undefined;
  EVT_SD_VERSION_OK: { version?: unknown; server_time?: unknown };
  /** The device has refused to store the save record. */
  EVT_SD_STORE_FAIL: undefined;
  EVT_VIDEO_SUCCESS: undefined;
  EVT_SHARE_SUCCESS: undefined;
  EVT_VIDEO_END: AdRequest;
  EVT_CREATEUSERINFOBUTTON: undefined;
  EVT_USERINFO: undefined;
  EVT_BINDING: undefined;
  /** The fraction from 0 to 1, as the shell writes it. */
  EVT_DOWNLOADAPP_PERCENT: string;
  EVT_DOWNLOADAPP_PROGRESS: { appid?: unknown; percent?: unknown };
  /** The app's id. */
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
