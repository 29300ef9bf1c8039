export type NativeSystem = 'android' | 'ios';

/** An object of a native class. It answers at once, with the empty text where it has nothing to say. */
export interface NativeBridge {
  call(name: string, text?: string): string;
}

/** The script as the shell sees it. Whatever the shell sends arrives with the next frame, never inside a call. */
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

/** What a native shell app offers the script that runs inside it. */
export interface NativeRuntime {
  readonly system: NativeSystem;
  /** Called once, when the engine starts. */
  attach(script: NativeScript): void;
  /** Nothing when the shell has no class of that name. */
  createBridge(className: string): NativeBridge | undefined;
  openWebView?(request: WebViewRequest): void;
  exit(): void;
}
