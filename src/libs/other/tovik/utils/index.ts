export { buffer2String, string2Buffer } from './byteText.ts';
export { drawRoundRect } from './drawRoundRect.ts';
export { getFirstLaunchOptions, parseAccountSource, setFirstLaunchOptions } from './launch.ts';
export { createClientUUID, nativeAppLogin } from './login.ts';
export { encodeSeparators, getQueryString, httpBuildQuery, httpParseQuery } from './query.ts';
export { deepCompare, value } from './records.ts';
export { checkAbroadCity } from './region.ts';
export { tableAlgorithm } from './tableAlgorithm.ts';
export { _utf8_decode, base64encode, compareVersion } from './text.ts';
export {
  checkAndResetOnlineTimeTotal,
  checkMultiOpenTimesLimit,
  checkOpenTimesLimit,
  getFormatNowDate,
} from './time.ts';
export { waitData } from './wait.ts';
