import type { Later } from './Shell.ts';
import type { Ending, Modal, Share, ShellScreen } from './ShellScreen.ts';
import { type AdKind, type ShownAd, VIDEO_MS } from './ShownAd.ts';

/**
 * What happens to an ad:
 * - "watched", "skipped": the player watches the ad to its end, or closes it early.
 * - "tapped": the player taps the ad, and watches it to its end.
 * - "none": no ad is available.
 * - "silent": the ad starts, but never reports its end.
 * - "slow": the ad loads for some seconds before it is watched.
 * - "waiting": the ad doesn't start. The test takes it from `ads` and controls it.
 */
export type AdOutcome = 'watched' | 'skipped' | 'tapped' | 'none' | 'silent' | 'slow' | 'waiting';

const SLOW_MS = 6000;

/** Replaces the phone's screen in tests without a browser. Answers as the test has set, and records what the game shows. */
export class ScriptedScreen implements ShellScreen {
  /** What happens to the ads of each kind. A function can decide by the ad's id. */
  adOutcomes: Record<AdKind, AdOutcome | ((code: string) => AdOutcome)> = {
    rewarded: 'watched',
    fullScreen: 'watched',
    interstitial: 'none',
    banner: 'watched',
    express: 'watched',
  };
  loginEnding: Ending = 'complete';
  shareEnding: Ending = 'complete';
  /** How long the player stays in the share sheet. */
  shareMs = 500;
  brokenDownloads: string[] = [];

  readonly ads: ShownAd[] = [];
  readonly toasts: string[] = [];
  /** A modal stays until the test answers it. */
  readonly modals: (Modal & { answer(confirmed: boolean): void })[] = [];
  readonly shares: Share[] = [];
  /** The addresses of opened web pages, and the ids of opened apps. */
  readonly opened: string[] = [];
  clipboard = '';
  refusesCopies = false;
  hasExited = false;

  constructor(private later: Later) {}

  get adsOnScreen(): ShownAd[] {
    return this.ads.filter(ad => !ad.isOver);
  }

  toast(text: string): void {
    this.toasts.push(text);
  }

  modal(modal: Modal): Promise<boolean> {
    return new Promise(answer => this.modals.push({ ...modal, answer }));
  }

  async login(): Promise<Ending> {
    return this.loginEnding;
  }

  share(share: Share): Promise<Ending> {
    this.shares.push(share);
    return new Promise(end => this.later(this.shareMs, () => end(this.shareEnding)));
  }

  async copy(text: string): Promise<boolean> {
    if (!this.refusesCopies) this.clipboard = text;
    return !this.refusesCopies;
  }

  openPage(url: string): void {
    this.opened.push(url);
  }

  openApp(appid: string): void {
    this.opened.push(appid);
  }

  canDownload(appid: string): boolean {
    return !this.brokenDownloads.includes(appid);
  }

  isAdAvailable(ad: Pick<ShownAd, 'kind' | 'code'>): boolean {
    return this.outcomeOf(ad) !== 'none';
  }

  showAd(ad: ShownAd): void {
    const outcome = this.outcomeOf(ad);
    this.ads.push(ad);
    if (outcome === 'slow') this.later(SLOW_MS, () => this.play(ad, 'watched'));
    else if (outcome !== 'waiting') this.play(ad, outcome);
  }

  private play(ad: ShownAd, outcome: AdOutcome): void {
    ad.start();
    if (outcome === 'tapped') this.later(VIDEO_MS / 2, () => ad.tap());
    // Banners and native ads (`express`) stay until the game closes them.
    if (outcome === 'silent' || ad.kind === 'banner' || ad.kind === 'express') return;
    if (outcome === 'skipped') this.later(VIDEO_MS / 2, () => ad.skip());
    else this.later(VIDEO_MS, () => ad.finish());
  }

  exit(): void {
    this.hasExited = true;
  }

  /** Does nothing, because a test restarts the game itself. */
  restart(): void {}

  private outcomeOf({ kind, code }: Pick<ShownAd, 'kind' | 'code'>): AdOutcome {
    const outcome = this.adOutcomes[kind];
    return typeof outcome === 'function' ? outcome(code) : outcome;
  }
}
