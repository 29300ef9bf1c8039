export type { BoxItem, LaunchOptions, OPXConfig } from '../libs/other/tovik/index.ts';
export { encodeSeparators } from '../libs/other/tovik/utils/index.ts';
export { type GameSettings, platform } from './platform.ts';
export { qj_adapter } from './qj_adapter/qj_adapter.ts';
export { qj_common_def_adchannel } from './qj_common/inner_config/qj_common_def_adchannel.ts';
export { qj_common_def_config } from './qj_common/inner_config/qj_common_def_config.ts';
export { qj_common_def_event } from './qj_common/inner_event/qj_common_def_event.ts';
export type { qj_common_userinfo } from './qj_common/inner_info/qj_common_userinfo.ts';
export type { HostShareRequest, InstalledApps, ModalRequest } from './qj_common/inner_platform/Host.ts';
export {
  type PlatformType,
  qj_common_def_platformtype,
} from './qj_common/inner_platform/qj_common_def_platformtype.ts';
export type { AdIdEntry, AdRequest } from './qj_common/inner_rule/adRequest.ts';
export { qj_common_def_report } from './qj_common/inner_tovik/qj_common_def_report.ts';
export { isRecord, parseJson, parseRecord } from './qj_common/inner_utils/json.ts';
export { trace, traceError, traceWarning } from './qj_common/inner_utils/trace.ts';
export { qj_common } from './qj_common/qj_common.ts';
export { qj_complain } from './qj_complain/qj_complain.ts';
export { BezierTween } from './qj_utils/BezierTween.ts';
export { cutDecimals } from './qj_utils/cutDecimals.ts';
export { Dictionary } from './qj_utils/Dictionary.ts';
export { EngineUtility } from './qj_utils/EngineUtility.ts';
export { MathUtils } from './qj_utils/MathUtils.ts';
export { Md5Utils } from './qj_utils/Md5Utils.ts';
export { TimeUtils } from './qj_utils/TimeUtils.ts';
export { ViewUtils } from './qj_utils/ViewUtils.ts';
