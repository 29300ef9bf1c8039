export type AdKind = 'rewarded' | 'fullScreen' | 'interstitial' | 'banner' | 'express';

export interface AdMessage {
  id: string;
  channel: string;
  /** Of a banner or native ad, in px of a view 720 wide. */
  top?: number;
  extra?: Promoted;
}

/** The app that the game wants shown in place of a network's ad. */
interface Promoted {
  title?: string;
  description?: string;
  icon?: string;
}

const PROMOTED_APP_CHANNEL = 'zf';

/** How long a video runs before it counts as watched. */
export const VIDEO_MS = 3000;

/** One ad from the game's request until it leaves the screen. What the viewer does is told to the game. */
export class ShownAd {
  readonly code: string;
  readonly channel: string;
  readonly top: number;
  readonly promoted?: Promoted;
  isOver = false;
  /** For whoever draws the ad. */
  onOver?: () => void;
  private hasStarted = false;

  constructor(
    readonly kind: AdKind,
    message: AdMessage,
    /** Sends the game one word. Networks differ in their order of words, which tests can play with it. */
    readonly tell: (word: string) => void,
  ) {
    this.code = message.id;
    this.channel = message.channel;
    this.top = message.top ?? 0;
    if (message.channel === PROMOTED_APP_CHANNEL) this.promoted = message.extra;
  }

  get isVideo(): boolean {
    return this.kind === 'rewarded' || this.kind === 'fullScreen';
  }

  start(): void {
    this.hasStarted = true;
    this.tell('start');
    this.tell(this.report('reportstart'));
  }

  tap(): void {
    if (!this.isOver) this.tell('click');
  }

  /** A video is watched to its end; any other ad is closed. */
  finish(): void {
    if (this.isVideo) this.end('end', 'reward', this.report('reportreward'), 'close');
    else this.end('end', 'close');
  }

  skip(): void {
    this.end('skip', 'close');
  }

  /** Whoever has heard "start" waits for the screen to be free again, and is told that too. */
  fail(): void {
    this.end(this.report('reporterrorcode'), 'error', ...(this.hasStarted ? ['close'] : []));
  }

  /** Takes the ad off the screen with these last words. */
  end(...words: string[]): void {
    if (this.isOver) return;
    this.isOver = true;
    for (const word of words) this.tell(word);
    this.onOver?.();
  }

  private report(cmd: string): string {
    return JSON.stringify({ cmd, code: this.code, pfcode: this.channel });
  }
}
