/*
 * Simulates the mini-game interface of the messenger as the global `wx`, for tests of the SDK
 * without a whole game. Calls from the SDK read a shared `state`, which the test changes to choose
 * the platform, the login failures, the stored files and so on. Replies come in a microtask, after
 * the calling code has finished, while requests are handled by the simulated services. The test
 * plays the messenger's part with `show` and `hide`, which run the handlers that the SDK has
 * registered.
 */
import { onTestFinished, vi } from 'vitest';
import type { Services } from '../../services/index.ts';
import type {
  HideOptions,
  HostUserInfo,
  LaunchOptions,
  MessengerApi,
} from '../../src/libs/other/tovik/index.ts';

const USER_FOLDER = 'wxfile://usr';

type Handler<Options> = (options?: Options) => void;

/** The host's file system as a map of paths: a text for a file, null for a folder. */
function fileSystem(files: Map<string, string | null>): ReturnType<MessengerApi['getFileSystemManager']> {
  // Throws if the path is missing or is of the other kind, so a mistaken file operation fails in
  // the test instead of passing unnoticed.
  const need = (path: string, isFolder: boolean) => {
    if (!files.has(path) || (files.get(path) === null) !== isFolder)
      throw new Error(`no such entry: ${path}`);
  };
  const put = (path: string, content: string | null) => {
    need(path.slice(0, path.lastIndexOf('/')), true);
    files.set(path, content);
  };
  // The slash after the folder's name keeps out neighbours: `x/ab` doesn't count as part of `x/a`.
  const below = (folder: string) => [...files.keys()].filter(path => path.startsWith(`${folder}/`));
  return {
    statSync: path => {
      // Passes the entry's own kind, so that this checks only whether the path exists.
      need(path, files.get(path) === null);
      return { isDirectory: () => files.get(path) === null };
    },
    mkdirSync: path => put(path, null),
    rmdirSync: path => {
      need(path, true);
      // Deletes the contents along with the folder, so that no file remains without a folder above
      // it.
      for (const entry of [path, ...below(path)]) files.delete(entry);
    },
    // Gives paths relative to the folder, including those from deeper levels, such as `a/b.txt`.
    readdirSync: folder => below(folder).map(path => path.slice(folder.length + 1)),
    unlinkSync: path => {
      need(path, false);
      files.delete(path);
    },
    writeFileSync: put,
    // Stores the temporary path as the content, which lets a test see which download was saved
    // here.
    saveFileSync: (tempPath, path) => put(path, tempPath),
  };
}

/** Plays the messenger's mini-game host as the global `wx` until the test ends. Its requests go to the services. */
export function installMessenger(services: Services) {
  const state = {
    platform: 'android',
    SDKVersion: '2.9.0',
    networkType: 'wifi',
    launch: { scene: 1001, query: {} } as LaunchOptions,
    /** Absent while the player has not allowed the game to read it. */
    profile: undefined as HostUserInfo | undefined,
    loginFailures: 0,
    opensOtherApps: true,
    downloadStatus: 200,
    storage: new Map<string, unknown>(),
    files: new Map<string, string | null>([[USER_FOLDER, null]]),
  };
  const showHandlers: Handler<LaunchOptions>[] = [];
  // Can be reassigned because `offHide` replaces the list. A handler that removes itself therefore
  // doesn't disturb a running loop over the old list.
  let hideHandlers: Handler<HideOptions>[] = [];
  // Delays replies until the current code is done, so the SDK can't depend on getting them within
  // the call.
  const later = queueMicrotask;
  const failure = { errMsg: 'fail' };
  const context = {
    drawImage: vi.fn(),
    beginPath: vi.fn(),
    arc: vi.fn(),
    closePath: vi.fn(),
    stroke: vi.fn(),
  };

  const api = {
    env: { USER_DATA_PATH: USER_FOLDER },
    // Counts the failures down: with 2, the first two logins fail and the third succeeds. Once the
    // count is 0 or less, logins keep succeeding.
    login: ({ success, fail }) =>
      later(() => (state.loginFailures-- > 0 ? fail?.(failure) : success?.({ code: 'LOGINCODE' }))),
    getSetting: ({ success }) =>
      later(() => success?.({ authSetting: { 'scope.userInfo': Boolean(state.profile) } })),
    getUserInfo: ({ success, fail }) =>
      later(() =>
        state.profile
          ? success?.({ userInfo: state.profile, encryptedData: 'CIPHER+==', iv: 'VECTOR==' })
          : fail?.(failure),
      ),
    getShareInfo: ({ success }) => later(() => success?.({ encryptedData: 'GROUP+==', iv: 'VECTOR' })),
    // An unknown key gives an empty text, not null. The copies on reading and writing keep later
    // changes to an object out of the storage.
    getStorageSync: key => structuredClone(state.storage.get(key) ?? ''),
    setStorageSync: (key, value) => void state.storage.set(key, structuredClone(value)),
    setStorage: ({ key, data }) => later(() => state.storage.set(key, structuredClone(data))),
    request: ({ url, method, data, success, fail }) => {
      const answer = services.handle({ method, url, body: data && JSON.stringify(data) });
      // No answer from the services becomes a failed request, whereas an error status still counts
      // as a success with its `statusCode`.
      if (!answer) return later(() => fail?.({ errMsg: 'request:fail timeout' }));
      // The content type decides whether the SDK gets a parsed object or plain text.
      const isJson = answer.headers['Content-Type']?.includes('json');
      later(() =>
        success?.({ statusCode: answer.status, data: isJson ? JSON.parse(answer.body) : answer.body }),
      );
    },
    downloadFile: ({ url, success }) =>
      later(() => success?.({ statusCode: state.downloadStatus, tempFilePath: `copy of ${url}` })),
    getNetworkType: ({ success }) => later(() => success?.({ networkType: state.networkType })),
    getSystemInfoSync: () => ({
      platform: state.platform,
      model: 'Phone 9 Pro',
      SDKVersion: state.SDKVersion,
    }),
    getLaunchOptionsSync: () => state.launch,
    onShow: handler => void showHandlers.push(handler),
    onHide: handler => void hideHandlers.push(handler),
    offHide: handler => {
      hideHandlers = hideHandlers.filter(other => other !== handler);
    },
    showModal: vi.fn<MessengerApi['showModal']>(),
    showToast: vi.fn(),
    showLoading: vi.fn(),
    hideLoading: vi.fn(),
    navigateToMiniProgram: ({ success, fail }) =>
      later(() => (state.opensOtherApps ? success?.({}) : fail?.(failure))),
    previewImage: vi.fn(),
    chooseImage: vi.fn(),
    exitMiniProgram: vi.fn(),
    // The file system object is new at each call, but works on the same map, so files persist
    // between calls.
    getFileSystemManager: () => fileSystem(state.files),
    createCanvas: () => ({
      width: 0,
      height: 0,
      // Canvases share the spies for drawing, so a test can check the calls through `context`.
      // Each context has its own style and line width.
      getContext: () => ({ ...context, strokeStyle: '', lineWidth: 1 }),
      toTempFilePath: ({ success }) => later(() => success?.({ tempFilePath: 'wxfile://tmp/canvas.png' })),
    }),
    createImage: () => {
      const image: ReturnType<MessengerApi['createImage']> = { src: '', width: 500, height: 400 };
      // Looks up `onload` only in the microtask, so that the caller can set it after the image has
      // been created.
      later(() => image.onload?.());
      return image;
    },
    createInnerAudioContext: vi.fn(),
    createBannerAd: vi.fn(),
    createInterstitialAd: vi.fn(),
    createRewardedVideoAd: vi.fn(),
  } satisfies MessengerApi;

  vi.stubGlobal('wx', api);
  onTestFinished(() => void vi.unstubAllGlobals());
  // Extends `state` itself instead of a copy. A test that sets `platform` on the returned object
  // therefore changes what the next call reads.
  return Object.assign(state, {
    api,
    context,
    show(options: LaunchOptions) {
      for (const handler of showHandlers) handler(options);
    },
    hide(options: HideOptions) {
      for (const handler of hideHandlers) handler(options);
    },
  });
}
