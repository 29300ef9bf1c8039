export type AdKind = 'rewarded' | 'fullScreen' | 'interstitial' | 'banner' | 'express';

export interface AdMessage {
  id: string;
  channel: string;
  /** The upper edge of a banner or native ad, as if the web view were 720 px wide. */
  top?: number;
  extra?: Promoted;
}

/** An app that the game wants to promote instead of showing an ad of an ad network. */
interface Promoted {
  title?: string;
  description?: string;
  icon?: string;
}

const PROMOTED_APP_CHANNEL = 'zf';

/** How long a video runs before it counts as watched. */
export const VIDEO_MS = 3000;

/** A simulated ad. It tells the game what the player does with it. */
export class ShownAd {
  readonly code: string;
  readonly channel: string;
  readonly top: number;
  readonly promoted?: Promoted;
  isOver = false;
  /** Runs when the ad is over. The screen then removes the ad. */
  onOver?: () => void;
  private hasStarted = false;

  constructor(
    readonly kind: AdKind,
    message: AdMessage,
    /** Sends an event such as "start" or "close" to the game. */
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

  /** Ends the ad normally. A video counts as watched, and any other ad counts as closed by the player. */
  finish(): void {
    if (this.isVideo) this.end('end', 'reward', this.report('reportreward'), 'close');
    else this.end('end', 'close');
  }

  skip(): void {
    this.end('skip', 'close');
  }

  /** Ends the ad with an error. If the ad has started, also sends "close", because the game waits for it. */
  fail(): void {
    this.end(this.report('reporterrorcode'), 'error', ...(this.hasStarted ? ['close'] : []));
  }

  /** Removes the ad from the screen and sends these last events to the game. */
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
