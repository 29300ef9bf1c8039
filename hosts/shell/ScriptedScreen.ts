import type { Later } from './Shell.ts';
import type { Ending, Modal, Share, ShellScreen } from './ShellScreen.ts';
import { type AdKind, type ShownAd, VIDEO_MS } from './ShownAd.ts';

/**
 * What becomes of an ad. "tapped" is also watched to its end, "none" is refused by its network, "silent"
 * starts and then says nothing, "slow" loads for a while before it is watched, "waiting" does not even start: the test
 * takes it from `ads` and plays it.
 */
export type AdOutcome = 'watched' | 'skipped' | 'tapped' | 'none' | 'silent' | 'slow' | 'waiting';

const SLOW_MS = 6000;

/** The screen of a shell without a page: it answers as it is set, and notes what a person would have seen. */
export class ScriptedScreen implements ShellScreen {
  /** One outcome for a kind, or one for each ad id. */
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
  /** Addresses of pages and ids of apps. */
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

  hasAd(ad: Pick<ShownAd, 'kind' | 'code'>): boolean {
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
    // Cards stay until the game closes them.
    if (outcome === 'silent' || ad.kind === 'banner' || ad.kind === 'express') return;
    if (outcome === 'skipped') this.later(VIDEO_MS / 2, () => ad.skip());
    else this.later(VIDEO_MS, () => ad.finish());
  }

  exit(): void {
    this.hasExited = true;
  }

  /** A test begins the next run itself. */
  restart(): void {}

  private outcomeOf({ kind, code }: Pick<ShownAd, 'kind' | 'code'>): AdOutcome {
    const outcome = this.adOutcomes[kind];
    return typeof outcome === 'function' ? outcome(code) : outcome;
  }
}
