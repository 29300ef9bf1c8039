import { qj_common } from '../../../../com/index.ts';
import { Notice } from '../../../view/component/Notice.ts';
import { QJCommonMgr, type VideoRequest } from '../QJCommonMgr.ts';

export type VideoStep = 'asked' | 'watched' | 'skipped' | 'failed';

/** One of the two pays. */
type Reward =
  | {
      /** At the video's end. `isClickAd` tells whether the player tapped the ad. */
      watched?(isClickAd: boolean): void;
      accepted?: undefined;
    }
  | {
      /**
       * When the backend has counted the video. Until its answer neither button reacts. If that is lost, the offer stands
       * again, and this runs when the video counts at last, be it long after the window has closed.
       */
      accepted(): void;
      watched?: undefined;
    };

interface VideoTerms extends Pick<VideoRequest, 'id' | 'end' | 'reportEnd' | 'base'> {
  /**
   * Asked of the record when the video ends: by then the reward may have been taken plainly in a window that was opened
   * anew, or in another. The player reads so.
   */
  isStillAvailable?(): boolean;
  /** Skipped, or no ad. The offer stands. */
  missed?(): void;
  /** Takes the place of the usual report, which is the step's number under `id`. */
  report?(step: VideoStep): void;
  /** The video doesn't use the offer up: the player may watch one after another. */
  isRepeatable?: boolean;
  /** No click. */
  isSilent?: boolean;
}

export type Video = Reward & VideoTerms;

export const STEP_NUMBERS: Record<VideoStep, string> = {
  asked: '0',
  watched: '1',
  skipped: '2',
  failed: '3',
};

/**
 * One reward, to be had plainly or for a video. It is paid once, and while a video is pending neither way reacts.
 * A window or scene takes it with `use`, and makes a new offer with every `show`.
 */
export class Offer {
  private _current = { isPaid: false };
  private _video?: VideoRequest;
  private _isReporting = false;
  private _isHidden = false;

  /** A video is loading or running, or its reward waits for the backend's answer. */
  get isVideoUnderWay(): boolean {
    return this._isReporting || QJCommonMgr.Inst.isVideoUnderWay(this._video);
  }

  /** Neither paid nor pending. */
  get isOpen(): boolean {
    return !this._current.isPaid && !this.isVideoUnderWay;
  }

  onShow(): void {
    this._isHidden = false;
    this.reset();
  }

  onHide(): void {
    this._isHidden = true;
  }

  /** For a window that offers another reward while it stays open. */
  reset(): void {
    this._current = { isPaid: false };
  }

  /** The plain button. */
  takeWithoutVideo(pay: () => void): void {
    if (!this.isOpen) return;
    this._current.isPaid = true;
    QJCommonMgr.Inst.playButton();
    pay();
  }

  /** Taps the video button for a player who has passed over enough offers, unless he has left by then. */
  forceVideo(tap: () => void, countsThisOffer = true): void {
    const tapUnlessLeft = () => {
      if (!this._isHidden) tap();
    };
    QJCommonMgr.Inst.checkForceShowVideo(tapUnlessLeft, countsThisOffer);
  }

  /** The video button. A video that is watched pays also when the window has closed meanwhile. */
  playVideo(video: Video): void {
    if (this._current.isPaid || this._isReporting) return;
    const {
      id,
      watched,
      accepted,
      isStillAvailable,
      missed,
      report,
      end,
      reportEnd,
      base,
      isRepeatable,
      isSilent,
    } = video;
    const gateway = QJCommonMgr.Inst;
    const offer = this._current;
    const reportStep = report ?? ((step: VideoStep) => qj_common.tovik.reportEvent(id, STEP_NUMBERS[step]));
    const onMissed = (step: VideoStep) => () => {
      if (missed) missed();
      // Who closes an ad knows why nothing came.
      else if (step === 'failed') Notice.show('暂无可观看视频，请稍后再来');
      reportStep(step);
    };
    const countedEnd = accepted && {
      parma: end?.parma,
      keepsChecking: true,
      callBack: () => {
        this._isReporting = false;
        offer.isPaid = !isRepeatable;
        accepted();
        end?.callBack?.();
      },
      failed: (isLost: boolean) => {
        this._isReporting = false;
        if (isLost) Notice.show('网络不稳定，视频已看完，奖励稍后自动到账');
        end?.failed?.(isLost);
      },
    };
    if (!isSilent) gateway.playButton();
    if (!gateway.passesVideoGate()) return;
    reportStep('asked');
    this._video = {
      id,
      watched: () => {
        if (accepted) this._isReporting = true;
        else if (offer.isPaid || isStillAvailable?.() === false) Notice.show('该奖励已领取，无法再次领取');
        else {
          offer.isPaid = !isRepeatable;
          watched?.(QJCommonMgr.isClickVideo);
        }
        reportStep('watched');
      },
      skipped: onMissed('skipped'),
      failed: onMissed('failed'),
      end: countedEnd ?? end,
      reportEnd,
      base,
    };
    gateway.playVideo(this._video);
  }
}
