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

/** What a native class does, by the name of the call. A text that it returns is the direct answer. */
export type Calls = Record<string, (text: string) => unknown>;

/** Waits on the game's clock, so that a test plays the shell's time together with the game's. */
export type Later = (ms: number, step: () => void) => void;

interface ShellSetup {
  system: NativeSystem;
  phone: Phone;
  screen: ShellScreen;
  later: Later;
  /** The game's id and path in the makers' backend, which Android hands over at the start. */
  game: { gameid: number | string; gamepath: string };
  /** The query of the link that opened the app. */
  launchQuery?: string;
}

const CLASS_NAMES = {
  android: { game: 'demo.JSBridge', sdk: 'com.raz.game.tovik.utils.TovikNativeUtils' },
  ios: { game: 'JSBridge', sdk: 'TovikNativeUtils' },
};

/** The makers' app around the game, simulated. It needs no page: all that can be seen is its screen's business. */
export class Shell implements NativeRuntime {
  readonly system: NativeSystem;
  readonly phone: Phone;
  readonly screen: ShellScreen;
  readonly later: Later;
  readonly launchQuery: string;
  /** The answer to the game's first call; a shell without one stays silent. */
  handshake: string | undefined;
  /** Hears every call of the script. */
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

  /** Invokes a global callback of the script. It arrives with the next frame, never inside a call. */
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

  /** Calls without an effect that could be seen, such as vibration, are accepted and do nothing. */
  private call(calls: Calls, name: string, text: string): string {
    this.onCall?.(name, text);
    const answer = calls[name]?.(text);
    return typeof answer === 'string' ? answer : '';
  }
}
