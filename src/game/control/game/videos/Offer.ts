import { qj_common } from '../../../../com/index.ts';
import { Notice } from '../../../view/component/Notice.ts';
import { QJCommonMgr, type VideoRequest } from '../QJCommonMgr.ts';

export type VideoStep = 'asked' | 'watched' | 'skipped' | 'failed';

/** Pays the reward for a video. Set either `watched`, which doesn't wait for the backend, or `accepted`, which does. */
type Reward =
  | {
      /** Runs when the video has ended. `isClickAd` is true if the player has tapped the ad. */
      watched?(isClickAd: boolean): void;
      accepted?: undefined;
    }
  | {
      /**
       * Runs when the backend has counted the video. If the reply is lost, this can be later, even after the window has closed.
       */
      accepted(): void;
      watched?: undefined;
    };

interface VideoTerms extends Pick<VideoRequest, 'id' | 'end' | 'reportEnd' | 'base'> {
  /** Checked when the video ends. Return false if the reward was already taken, for example in another window. */
  isStillAvailable?(): boolean;
  /** Runs if the player has skipped the video, or if no video was available. The player can then tap the button again. */
  missed?(): void;
  /** Replaces the default statistics event, which contains the step as one of the `STEP_NUMBERS`. */
  report?(step: VideoStep): void;
  /** Set this if the player can watch several videos, one after the other. */
  isRepeatable?: boolean;
  /** Set this if a tap on the video button should make no sound. */
  isSilent?: boolean;
}

export type Video = Reward & VideoTerms;

/** For a watched video whose report got no reply. The game repeats the report until the backend has counted the video. */
export function showRewardComesLater(): void {
  Notice.show('网络不稳定，视频已看完，奖励稍后自动到账');
}

export const STEP_NUMBERS: Record<VideoStep, string> = {
  asked: '0',
  watched: '1',
  skipped: '2',
  failed: '3',
};

/**
 * A reward that the player can take directly, or after watching a video. It is paid once. Neither button works while a video is
 * under way.
 *
 * Add the offer to a window or scene with `this.use(offer)`. It is reset whenever the window is shown.
 */
export class Offer {
  private _current = { isPaid: false };
  private _video?: VideoRequest;
  private _isReporting = false;
  private _isHidden = false;

  /** True while a video is loading or running, or while the backend hasn't counted it yet. */
  get isVideoUnderWay(): boolean {
    return this._isReporting || QJCommonMgr.Inst.isVideoUnderWay(this._video);
  }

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

  /** Call this if the window offers another reward while it stays open. */
  reset(): void {
    this._current = { isPaid: false };
  }

  takeWithoutVideo(pay: () => void): void {
    if (!this.isOpen) return;
    this._current.isPaid = true;
    QJCommonMgr.Inst.playButton();
    pay();
  }

  /**
   * Starts the video without a tap if the player has ignored enough offers. `tap` must do the same as a tap on the video
   * button. It doesn't run if the window has closed meanwhile.
   */
  autoplayVideoWhenDue(tap: () => void, countsThisOffer = true): void {
    const tapUnlessLeft = () => {
      if (!this._isHidden) tap();
    };
    QJCommonMgr.Inst.checkForceShowVideo(tapUnlessLeft, countsThisOffer);
  }

  /**
   * Call this when the player taps the video button. A watched video pays its reward even if the window has closed meanwhile.
   */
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
      // No toast after a skipped video: the player knows why there is no reward.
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
        if (isLost) showRewardComesLater();
        end?.failed?.(isLost);
      },
    };
    if (!isSilent) gateway.playButton();
    if (!gateway.checkNoVideoUnderWay()) return;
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
