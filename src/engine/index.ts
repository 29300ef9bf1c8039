export { encodeAddress, encodeQueryValue } from './codec/address.ts';
export { md5, sprintf, toBase64, utf8Bytes, utf8Text } from './codec/text.ts';
export {
  readZip,
  type Unzipped,
  unpackJson,
  unzipFromBase64,
  type ZipEntry,
  zipToBase64,
} from './codec/zip.ts';
export { callSafely, type Method } from './events/callback.ts';
export { Emitter } from './events/Emitter.ts';
export { browser } from './host/browser.ts';
export { device } from './host/device.ts';
export { log } from './host/log.ts';
export { type NativeCallback, native, type SafeBridge } from './host/native.ts';
export { storage } from './host/storage.ts';
export { hitTest } from './input/hitTest.ts';
export { input } from './input/input.ts';
export { type KeyEvent, StageEvent, type StageEventType } from './input/StageEvent.ts';
export { insist } from './load/insist.ts';
export { type FileKind, type FileRequest, type LoadOptions, loader } from './load/loader.ts';
export { loadScript } from './load/loadScript.ts';
export { StallTimeout } from './load/StallTimeout.ts';
export { AdaptiveTimeout } from './net/AdaptiveTimeout.ts';
export { HttpError } from './net/HttpError.ts';
export { type HttpOptions, http } from './net/http.ts';
export type { Texture } from './pixi.ts';
export { isEngineRunning } from './platform/current.ts';
export type * from './platform/NativeRuntime.ts';
export type {
  HttpRequest,
  HttpResponse,
  LoopPoints,
  Platform,
  Rect,
  SoundPlayer,
} from './platform/Platform.ts';
export { MAX_STAGE_HEIGHT, MIN_STAGE_HEIGHT, STAGE_WIDTH } from './platform/Platform.ts';
export { Skeleton, type SkeletonPlay } from './skeleton/Skeleton.ts';
export { SkeletonTemplate } from './skeleton/SkeletonTemplate.ts';
export type { SoundChannel } from './sound/SoundChannel.ts';
export { type PlayOptions, sound } from './sound/sound.ts';
export { Clip } from './stage/Clip.ts';
export { Cover } from './stage/Cover.ts';
export { type ColorMatrix, GREYSCALE, silhouette } from './stage/colorFilters.ts';
export { boxAround, type Point } from './stage/geometry.ts';
export { Node } from './stage/Node.ts';
export { Picture, type Slice } from './stage/Picture.ts';
export { pools } from './stage/pools.ts';
export { Shape, type ShapeLook } from './stage/Shape.ts';
export { stage } from './stage/stage.ts';
export { stats } from './stage/stats.ts';
export { textures } from './stage/textures.ts';
export { uploadPictures } from './stage/uploadPictures.ts';
export { startEngine } from './startEngine.ts';
export { Text } from './text/Text.ts';
export { TextInput } from './text/TextInput.ts';
export type { TextRun, TextStyle } from './text/TextStyle.ts';
export { clock } from './time/clock.ts';
export { Ease, type EaseFunction } from './time/Ease.ts';
export { Timeline } from './time/Timeline.ts';
export { timers } from './time/timers.ts';
export { type Tween, type TweenOptions, tweens } from './time/tweens.ts';
