import { qj_common } from '../../../../com/index.ts';
import { timers } from '../../../../engine/index.ts';
import { EventDef } from '../../../def/EventDef.ts';
import { EventMgr } from '../../event/EventMgr.ts';
import { QJCommonMgr, type VideoEnd } from '../QJCommonMgr.ts';

export type VideoStep = 'asked' | 'watched' | 'skipped' | 'failed';

export interface Video {
  /** The feature's `ReportDef` id. */
  id: number;
  /** Pays. `isClickAd` tells whether the player tapped the ad. */
  watched?(isClickAd: boolean): void;
  /**
   * Pays a reward that waits for the backend to accept the video's end. The offer is locked until then, and stands
   * again when that report is refused or lost.
   */
  accepted?(): void;
  /** Skipped, or no ad. The offer stands. */
  missed?(): void;
  /** Takes the place of the usual report, which is the step's number under `id`. */
  report?(step: VideoStep): void;
  end?: VideoEnd;
  /** Where the video's start and end are reported, when that is not the game's backend. */
  base?: string;
  /** The video doesn't use the offer up: the player may watch one after another. */
  repeats?: boolean;
  /** No click. */
  silent?: boolean;
}

export const STEP_NUMBERS: Record<VideoStep, string> = {
  asked: '0',
  watched: '1',
  skipped: '2',
  failed: '3',
};

/** An ad that never answers must not leave the player in front of dead buttons. */
const LONGEST_WAIT_MS = 60_000;

/**
 * One reward, to be had plainly or for a video. It is paid once, and while a video is pending neither way reacts.
 * A window or scene takes it with `use`, and makes a new offer with every `show`.
 */
export class Offer {
  private _current = { isPaid: false };
  private _isWaiting = false;
  private _isReporting = false;
  private _isHidden = false;

  /** A video is loading or running, or its reward waits for the backend. */
  get isPending(): boolean {
    return this._isWaiting || this._isReporting;
  }

  /** Neither paid nor pending. */
  get isOpen(): boolean {
    return !this._current.isPaid && !this.isPending;
  }

  onShow(): void {
    this._isHidden = false;
    this.renew();
  }

  onHide(): void {
    this._isHidden = true;
  }

  /** For a window that offers another reward while it stays open. */
  renew(): void {
    this._current = { isPaid: false };
  }

  /** The plain button. */
  take(pay: () => void): void {
    if (!this.isOpen) return;
    this._current.isPaid = true;
    QJCommonMgr.Inst.playButton();
    pay();
  }

  /** Taps the video button for a player who has passed over enough offers, unless he has left by then. */
  force(tap: () => void, countsThisOffer = true): void {
    const tapUnlessLeft = () => {
      if (!this._isHidden) tap();
    };
    QJCommonMgr.Inst.checkForceShowVideo(tapUnlessLeft, countsThisOffer);
  }

  /** The video button. A video that is watched pays also when the window has closed meanwhile. */
  video(video: Video): void {
    if (!this.isOpen) return;
    const { id, watched, accepted, missed, report, base, repeats, silent } = video;
    const gateway = QJCommonMgr.Inst;
    const asked = this._current;
    const tell = report ?? ((step: VideoStep) => qj_common.tovik.reportEvent(id, STEP_NUMBERS[step]));
    /** The offers that this video has used up, once it is known to pay. */
    let used: { isPaid: boolean }[] | undefined;
    const succeed = () => {
      // A very late video may belong to an offer that was paid and has since been followed by another.
      if (!asked.isPaid && !this._current.isPaid) {
        used = repeats ? [] : [asked, this._current];
        for (const offer of used) offer.isPaid = true;
        this._isReporting = Boolean(accepted);
        watched?.(QJCommonMgr.isClickVideo);
      }
      tell('watched');
    };
    const miss = (step: VideoStep) => ({
      method: () => {
        this._stopWaiting();
        missed?.();
        tell(step);
      },
    });
    const end = accepted && {
      parma: video.end?.parma,
      callBack: () => {
        this._isReporting = false;
        if (used) accepted();
        video.end?.callBack?.();
      },
      failed: (isLost: boolean) => {
        this._isReporting = false;
        for (const offer of used ?? []) offer.isPaid = false;
        video.end?.failed?.(isLost);
      },
    };
    if (!silent) gateway.playButton();
    tell('asked');
    // At the daily cap the gateway only toasts, and nothing would end the wait.
    if (!gateway.isVideoCapReached) this._wait();
    const [skip, error] = [miss('skipped'), miss('failed')];
    gateway.showVideo(id, '', null, { method: succeed }, skip, error, true, false, end ?? video.end, base);
  }

  private _wait(): void {
    this._isWaiting = true;
    timers.once(LONGEST_WAIT_MS, this._stopWaiting, this);
    EventMgr.Inst.AddListener(EventDef.UI_VIDEO_SUCCESS, this._stopWaiting, this);
  }

  private _stopWaiting(): void {
    this._isWaiting = false;
    timers.clear(this._stopWaiting, this);
    EventMgr.Inst.RemoveListener(EventDef.UI_VIDEO_SUCCESS, this._stopWaiting, this);
  }
}
