/*
 * Shows simulated banner, rewarded and interstitial ads on the shell's screen. Each create
 * function wraps one `AdUnit`, which must load before it can show and reports through its signals.
 * While an ad is shown, the shell sends words such as 'start', 'reward' and 'close', which the
 * unit turns into sound interruptions, the `isEnded` result and the next load. A banner loads just
 * once and can be shown again after it closes.
 */
import { STAGE_WIDTH } from '../../src/engine/platform/Platform.ts';
import type {
  BannerAd,
  BannerOptions,
  InterstitialAd,
  RewardedVideoAd,
} from '../../src/libs/other/tovik/index.ts';
import { type AdKind, ShownAd } from '../shell/ShownAd.ts';
import { refuse, Signal } from './answers.ts';
import type { Messenger } from './Messenger.ts';

/** The height of the real host's tallest banners, as a share of their width. */
const BANNER_HEIGHT_PER_WIDTH = 1 / 3;

class AdUnit {
  readonly loaded = new Signal<unknown>();
  readonly failed = new Signal<unknown>();
  readonly closed = new Signal<{ isEnded: boolean } | undefined>();
  private shown?: ShownAd;
  private isLoaded = false;

  constructor(
    private readonly host: Messenger,
    private readonly kind: AdKind,
    private readonly code: string,
  ) {}

  get isOnScreen(): boolean {
    return this.shown?.isOver === false;
  }

  async load(): Promise<void> {
    // Gives the game time to add its listeners after it has created the ad, before `loaded` or
    // `failed` is sent.
    await Promise.resolve();
    this.isLoaded = this.hasAd;
    if (this.isLoaded) return this.loaded.send(undefined);
    this.failed.send({ errCode: 1004, errMsg: 'no advertisement' });
    // A failure is told twice: listeners get the error object above, and the caller of `load` gets
    // a rejection.
    refuse('no advertisement');
  }

  async show(top = 0): Promise<void> {
    if (!this.isLoaded || !this.hasAd || this.isOnScreen) refuse('no advertisement');
    const { host, kind } = this;
    // Becomes true only with 'reward', so a video closed early sends `isEnded: false`.
    let isEnded = false;
    this.shown = new ShownAd(kind, { id: this.code, channel: '', top }, word => {
      if (word === 'start' && kind === 'rewarded') host.interruptSound();
      if (word === 'reward') isEnded = true;
      if (word !== 'close') return;
      // The sounds stopped at 'start', so the game hears that it may start them again before it
      // hears of the close.
      if (kind === 'rewarded') host.events.interruptionOver.send();
      this.closed.send({ isEnded });
      if (kind !== 'banner') this.reload();
    });
    host.screen.showAd(this.shown);
  }

  /** Loads an ad and ignores a failure. The host does this by itself for a new ad object, and after each ad. */
  reload(): void {
    // Clear the flag at once, so that `show` refuses until the new load has succeeded.
    this.isLoaded = false;
    this.load().catch(() => {});
  }

  hide(): void {
    this.shown?.end();
  }

  private get hasAd(): boolean {
    return (
      this.host.networkType !== 'none' && this.host.screen.isAdAvailable({ kind: this.kind, code: this.code })
    );
  }
}

export function adCalls(host: Messenger) {
  function createBannerAd({ adUnitId, style: asked }: BannerOptions): BannerAd {
    const unit = new AdUnit(host, 'banner', adUnitId);
    const resized = new Signal<{ width: number; height: number }>();
    // Points per stage unit. With a scale of 0.5, a `style.top` of 300 becomes 600 for
    // `unit.show`.
    const scale = host.hardware.screen.screenWidth / STAGE_WIDTH;
    // The game gets this copy back. `show` reads `top` from it each time, so the game can move the
    // banner between shows.
    const style = { ...asked };
    let isWanted = false;
    // The size is sent after `loaded`: a width of 300 gives a height of 100.
    const loading = unit
      .load()
      .then(() => resized.send({ width: style.width, height: style.width * BANNER_HEIGHT_PER_WIDTH }));
    // Avoids an unhandled rejection if the game never calls `show`. A call of `show` still rejects
    // after a failed load.
    loading.catch(() => {});
    const hide = () => {
      isWanted = false;
      unit.hide();
    };
    const show = async () => {
      isWanted = true;
      await loading;
      // During the wait, the game may have called `hide`, or another `show` may have put the
      // banner on the screen.
      if (isWanted && !unit.isOnScreen) await unit.show(style.top / scale);
    };
    return {
      style,
      show,
      hide,
      destroy: hide,
      onResize: resized.on,
      onLoad: unit.loaded.on,
      onError: unit.failed.on,
    };
  }

  function createRewardedVideoAd({ adUnitId }: { adUnitId: string }): RewardedVideoAd {
    const unit = new AdUnit(host, 'rewarded', adUnitId);
    const { loaded, failed, closed } = unit;
    unit.reload();
    return {
      load: () => unit.load(),
      show: () => unit.show(),
      onLoad: loaded.on,
      onError: failed.on,
      onClose: closed.on,
    };
  }

  function createInterstitialAd({ adUnitId }: { adUnitId: string }): InterstitialAd {
    const unit = new AdUnit(host, 'interstitial', adUnitId);
    const { loaded, failed, closed } = unit;
    unit.reload();
    return {
      load: () => unit.load(),
      show: () => unit.show(),
      onLoad: loaded.on,
      offLoad: loaded.off,
      onError: failed.on,
      offError: failed.off,
      onClose: closed.on,
      offClose: closed.off,
    };
  }

  return { createBannerAd, createRewardedVideoAd, createInterstitialAd };
}
