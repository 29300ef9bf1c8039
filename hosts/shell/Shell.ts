import type {
  NativeBridge,
  NativeRuntime,
  NativeScript,
  NativeSystem,
  WebViewRequest,
} from '../../src/engine/index.ts';
import { adCalls } from './adCalls.ts';
import { appCalls } from './appCalls.ts';
import { gameCalls } from './gameCalls.ts';
import type { Phone } from './phone.ts';
import type { ShellScreen } from './ShellScreen.ts';
import { sdkCalls } from './sdkCalls.ts';

/** The functions of a native class, by name. If a function returns a text, the game's call returns this text. */
export type Calls = Record<string, (text: string) => unknown>;

/** Runs `step` after `ms` of the game's time, so that tests also control the time of the simulated app. */
export type Later = (ms: number, step: () => void) => void;

interface ShellSetup {
  system: NativeSystem;
  phone: Phone;
  screen: ShellScreen;
  later: Later;
  /** The game's id and path in the backend. The Android app passes them to the game at the start. */
  game: { gameid: number | string; gamepath: string };
  /** The query of the link that opened the app. */
  launchQuery?: string;
}

const CLASS_NAMES = {
  android: { game: 'demo.JSBridge', sdk: 'com.raz.game.tovik.utils.TovikNativeUtils' },
  ios: { game: 'JSBridge', sdk: 'TovikNativeUtils' },
};

/** Simulates the native app around the game. */
export class Shell implements NativeRuntime {
  readonly system: NativeSystem;
  readonly phone: Phone;
  readonly screen: ShellScreen;
  readonly later: Later;
  readonly launchQuery: string;
  /** The reply to the game's first call. If it is undefined, the shell doesn't reply. */
  handshake: string | undefined;
  onCall?: (name: string, text: string) => void;

  private readonly classes: Map<string, Calls>;
  private script?: NativeScript;

  constructor({ system, phone, screen, later, game, launchQuery = '' }: ShellSetup) {
    this.system = system;
    this.phone = phone;
    this.screen = screen;
    this.later = later;
    this.launchQuery = launchQuery;
    this.handshake = JSON.stringify(game);
    this.classes = new Map([
      [CLASS_NAMES[system].game, { ...gameCalls(this), ...adCalls(this), ...appCalls(this) }],
      [CLASS_NAMES[system].sdk, sdkCalls(this)],
    ]);
  }

  attach(script: NativeScript): void {
    this.script = script;
  }

  createBridge(className: string): NativeBridge | undefined {
    const calls = this.classes.get(className);
    return calls && { call: (name, text = '') => this.call(calls, name, text) };
  }

  openWebView({ url }: WebViewRequest): void {
    this.screen.openPage(url);
  }

  exit(): void {
    this.screen.exit();
  }

  /** Calls a callback of the game by its name. It runs in the next frame, never during a call from the game. */
  answer(callback: string, text?: string): void {
    this.script?.invoke(callback, text);
  }

  pressBack(): void {
    this.script?.pressBack();
  }

  toBackground(): void {
    this.answer('qj_jsbridge_onpause');
  }

  toForeground(): void {
    this.answer('qj_jsbridge_onresume');
  }

  /** Runs a function by its name. Ignores functions that this simulation lacks, such as vibration. */
  private call(calls: Calls, name: string, text: string): string {
    this.onCall?.(name, text);
    const answer = calls[name]?.(text);
    return typeof answer === 'string' ? answer : '';
  }
}
