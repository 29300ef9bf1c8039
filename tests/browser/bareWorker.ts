// A web worker that simulates a phone with the messenger, and starts the built `game.js` there. The game finds only the
// messenger's functions and the JavaScript of 2017, and nothing that belongs to a web page.
import { Messenger } from '../../hosts/messenger/Messenger.ts';
import { webHardware } from '../../hosts/messenger/webHardware.ts';
import { newPhone } from '../../hosts/shell/phone.ts';
import { ScriptedScreen } from '../../hosts/shell/ScriptedScreen.ts';

interface StartOptions {
  canvas: OffscreenCanvas;
  screen: { screenWidth: number; screenHeight: number };
  hasWebGL2: boolean;
  fontFiles: string[];
  storage: [string, string][];
}

type Command = { start: StartOptions } | { tap: { x: number; y: number } } | 'report';

export interface Report {
  storage: Record<string, unknown>;
  missingSubpackages: string[];
  /** The files of all sounds that are playing. */
  sounds: string[];
  /** Calls that the messenger has refused because of wrong parameters. */
  complaints: string[];
}

declare const self: Record<string, unknown> & {
  fonts: FontFaceSet;
  onmessage(event: MessageEvent<Command>): void;
  postMessage(report: Report): void;
  importScripts(...urls: string[]): void;
};

const LANGUAGE_GLOBALS = `Object Function Array Number parseFloat parseInt Infinity NaN undefined Boolean String Symbol Date Promise
  RegExp Error EvalError RangeError ReferenceError SyntaxError TypeError URIError JSON Math ArrayBuffer DataView Map Set
  WeakMap WeakSet Proxy Reflect decodeURI decodeURIComponent encodeURI encodeURIComponent escape unescape isFinite isNaN
  Uint8Array Int8Array Uint16Array Int16Array Uint32Array Int32Array Float32Array Float64Array Uint8ClampedArray`;
const HOST_GLOBALS = 'console setTimeout clearTimeout setInterval clearInterval requestAnimationFrame';
const NEWER_THAN_2017: [object, string][] = [
  [Object, 'fromEntries hasOwn groupBy'],
  [Array.prototype, 'at flat flatMap findLast findLastIndex toReversed toSorted toSpliced with'],
  [String.prototype, 'at matchAll replaceAll trimStart trimEnd'],
  [Promise, 'allSettled any withResolvers'],
  [Promise.prototype, 'finally'],
  [EventTarget.prototype, 'addEventListener removeEventListener dispatchEvent'],
];

const scope = self;
const [postMessage, importScripts] = [scope.postMessage.bind(scope), scope.importScripts.bind(scope)];
// Limit the frame rate, because drawing in software keeps all processor cores busy.
const requestFrame = requestAnimationFrame.bind(scope);
scope.requestAnimationFrame = (frame: FrameRequestCallback) => setTimeout(() => requestFrame(frame), 100);
const storage = new Map<string, unknown>();
let messenger: Messenger;

function removeOtherGlobals(): void {
  const kept = `${LANGUAGE_GLOBALS} ${HOST_GLOBALS}`.split(/\s+/);
  for (const [owner, names] of NEWER_THAN_2017)
    for (const name of names.split(' ')) Reflect.deleteProperty(owner, name);
  for (let owner = scope; owner !== Object.prototype; owner = Object.getPrototypeOf(owner)) {
    for (const name of Object.getOwnPropertyNames(owner))
      if (!kept.includes(name)) Reflect.deleteProperty(owner, name);
  }
}

async function start({ canvas, screen, hasWebGL2, fontFiles, storage: stored }: StartOptions): Promise<void> {
  const { subpackages }: { subpackages: { name: string }[] } = await (await fetch('game.json')).json();
  for (const [key, text] of stored) storage.set(key, text);
  const getContext = canvas.getContext.bind(canvas) as (kind: string, attributes: object) => unknown;
  Object.assign(canvas, {
    getContext: (kind: string, attributes: object) =>
      kind === 'webgl2' && !hasWebGL2 ? null : getContext(kind, attributes),
  });
  const later = (ms: number, step: () => void) => void setTimeout(step, ms);
  const facts = { ...screen, pixelRatio: 1, statusBarHeight: 20 };
  messenger = new Messenger({
    phone: newPhone(),
    screen: new ScriptedScreen(later),
    later,
    hardware: await webHardware({ canvas, fonts: scope.fonts, fontFiles, screen: facts, storage }),
    subpackages: subpackages.map(({ name }) => name),
  });
  removeOtherGlobals();
  Object.assign(scope, { wx: messenger.api, GameGlobal: scope });
  importScripts('names.js', 'game.js');
}

scope.onmessage = ({ data: order }) => {
  if (order === 'report') {
    const players = [...(messenger?.players ?? [])];
    postMessage({
      storage: Object.fromEntries(storage),
      missingSubpackages: [...(messenger?.missingSubpackages ?? [])],
      sounds: players.filter(player => player.isPlaying).map(player => player.src),
      complaints: messenger?.complaints ?? [],
    });
  } else if ('start' in order) void start(order.start);
  else for (const phase of ['down', 'up'] as const) messenger.touch(phase, order.tap.x, order.tap.y);
};
