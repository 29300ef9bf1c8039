export type NativeSystem = 'android' | 'ios';

/** An object of a native class. `call` returns the reply at once, or an empty text if there is none. */
export interface NativeBridge {
  call(name: string, text?: string): string;
}

/** What the shell can call in the game. Each call takes effect in the next frame, never while the game's code is running. */
export interface NativeScript {
  /** Runs the global callback of that name, if there is one. */
  invoke(name: string, text?: string): void;
  hasCallback(name: string): boolean;
  pressBack(): void;
}

export interface WebViewRequest {
  url: string;
  x: number;
  y: number;
  width: number;
  height: number;
  closable: boolean;
}

/** What a native shell offers to the game that runs inside it. */
export interface NativeRuntime {
  readonly system: NativeSystem;
  /** Called once, when the engine starts. */
  attach(script: NativeScript): void;
  /** Returns undefined if the shell has no class of this name. */
  createBridge(className: string): NativeBridge | undefined;
  openWebView?(request: WebViewRequest): void;
  exit(): void;
}
