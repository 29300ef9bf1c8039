import { qj_common, trace } from '../../../com/index.ts';
import { callSafely, clock, sound, timers } from '../../../engine/index.ts';
import { ActiveFrom } from '../../def/ActiveFrom.ts';
import { EventDef } from '../../def/EventDef.ts';
import { GameDef } from '../../def/GameDef.ts';
import { OpenInterstitialType } from '../../def/OpenInterstitialType.ts';
import { ReportDef } from '../../def/ReportDef.ts';
import { SoundDef } from '../../def/SoundDef.ts';
import { Notice } from '../../view/component/Notice.ts';
import { EventMgr } from '../event/EventMgr.ts';
import { ActiveMgr } from './ActiveMgr.ts';
import { GameDataMgr } from './GameDataMgr.ts';
import { gameTime, record } from './save/access.ts';
import {
  type InterstitialGate,
  type InterstitialRate,
  type NoticeReward,
  readNoticeReward,
  readOffersBeforeForcedVideo,
  readSwitchNumber,
} from './shared/switchboard.ts';
import { switches } from './state/Switches.ts';
import { AdScreen, LONGEST_AD_MS } from './videos/AdScreen.ts';
import { Interstitials } from './videos/Interstitials.ts';
import { reportVideoStart, reportWatchedVideo, type VideoEnd } from './videos/videoReports.ts';

export { OpenInterstitialType };

/** A callback for one outcome of a video. `method` is called without `this`, so use an arrow function. */
interface VideoHandler {
  method: (param?: unknown) => void;
  param?: unknown;
}

export interface VideoRequest {
  /** The id under which statistics count this video, from `ReportDef`. */
  id: number;
  /** Runs when the player has watched the whole video. Pay the reward here. */
  watched?(): void;
  skipped?(): void;
  /** Runs if no video could be played. */
  failed?(): void;
  end?: VideoEnd;
  /** Replaces the report to the backend, for features that report their videos themselves. */
  reportEnd?(): void;
  /** The URL of the service that counts this video. The default is the game's backend. */
  base?: string;
  /** Whether the video counts toward the daily limit. The default is true. */
  isCapped?: boolean;
}

/** After a tap has started a video, further taps within this time are ignored without a notice. */
const DOUBLE_TAP_MS = 500;
/** How long the next video must wait after a video has closed, because the result of the closed one can arrive late. */
const UNBLOCK_VIDEOS_AFTER_MS = 3000;
const UNLIMITED_VIDEOS = 99_999;
const MUSIC_VOLUME_DURING_SPEECH = 0.1;

/**
 * Plays all rewarded videos. Older callers also use this class for interstitials, for the game's time, and for settings from
 * the switchboard, the service that turns features on and off.
 */
export class QJCommonMgr {
  private static _inst: QJCommonMgr | undefined;

  static get Inst(): QJCommonMgr {
    QJCommonMgr._inst ??= new QJCommonMgr();
    return QJCommonMgr._inst;
  }

  /**
   * Whether the player has tapped the ad in the last video. Read this at the beginning of the video's `watched` callback,
   * because the next video resets it.
   */
  static isClickVideo = false;

  /** The video that is loading or playing, if there is one. */
  private _currentVideo?: VideoRequest;
  private _requestedAt = 0;
  readonly adScreen = new AdScreen();
  private readonly _interstitials = new Interstitials(this.adScreen);

  get nowTime(): number {
    return gameTime();
  }

  private get _isVideoCapReached(): boolean {
    return GameDataMgr.Inst.getDailyVideoCountByLimit() >= this.getVideo_times_max();
  }

  isVideoUnderWay(video: VideoRequest | undefined): boolean {
    return video !== undefined && video === this._currentVideo;
  }

  /** Whether a video can start now. If not, shows a notice, except on a double tap. */
  checkNoVideoUnderWay(): boolean {
    if (this._currentVideo && clock.now - this._requestedAt > DOUBLE_TAP_MS)
      Notice.show('上一个视频还未结束，请稍候');
    return !this._currentVideo;
  }

  /** Plays a video like `playVideo`, but takes each value as a separate parameter. For older callers. */
  showVideo(
    reportId: number,
    _text: string,
    _extra: null | undefined,
    success?: VideoHandler | null,
    skip?: VideoHandler | null,
    error?: VideoHandler | null,
    isCapped = true,
    _flag = false,
    end?: VideoEnd | null,
    base?: string,
  ): void {
    if (!this.checkNoVideoUnderWay()) return;
    const run = (handler?: VideoHandler | null) => () => handler?.method(handler.param);
    this.playVideo({
      id: reportId,
      watched: run(success),
      skipped: run(skip),
      failed: run(error),
      isCapped,
      end: end ?? undefined,
      base,
    });
  }

  /**
   * Plays a video. Call `checkNoVideoUnderWay` first. If the player has reached the daily limit, shows a notice instead, and
   * runs none of the callbacks.
   */
  playVideo(video: VideoRequest): void {
    const { id, isCapped = true, base } = video;
    QJCommonMgr.isClickVideo = false;
    if (isCapped && this._isVideoCapReached) {
      Notice.show('今日视频次数已用尽请明日再来');
      return;
    }
    const over = (then?: () => void) => () => {
      this.adScreen.releaseAtNextPress(video);
      if (this._currentVideo === video) this._forgetCurrentVideo();
      then?.();
    };
    this._requestedAt = clock.now;
    this._markVideoUnderWay(video);
    reportVideoStart(base);
    qj_common.rule_rewardad.show({
      serial: id,
      idgroup: switches.getGroupId(id) ?? undefined,
      start: () => {
        GameDataMgr.Inst.addPlayVideoCount();
        if (this._currentVideo === video) this._markVideoUnderWay(video);
      },
      click: () => this._onAdTapped(),
      end: () => this._unblockVideosSoon(video),
      close: () => {
        this.adScreen.release(video);
        this._unblockVideosSoon(video);
      },
      success: over(() => this._onWatched(video, isCapped)),
      skip: over(video.skipped),
      error: over(() => {
        this.adScreen.release(video);
        video.failed?.();
      }),
    });
  }

  private _markVideoUnderWay(video: VideoRequest): void {
    this._currentVideo = video;
    this.adScreen.occupy(video);
    timers.once(LONGEST_AD_MS, this._forgetCurrentVideo, this);
  }

  /** Lets the player start another video soon after this one has closed, even if its result never arrives. */
  private _unblockVideosSoon(video: VideoRequest): void {
    if (this._currentVideo === video) timers.once(UNBLOCK_VIDEOS_AFTER_MS, this._forgetCurrentVideo, this);
  }

  private _forgetCurrentVideo(): void {
    this._currentVideo = undefined;
    timers.clear(this._forgetCurrentVideo, this);
  }

  private _onAdTapped(): void {
    const fields = GameDataMgr.Inst;
    if (!QJCommonMgr.isClickVideo)
      fields.setDailyFBDownloadPlayOtherGame(fields.getDailyFBDownloadPlayOtherGame() + 1);
    QJCommonMgr.isClickVideo = true;
  }

  private _onWatched(video: VideoRequest, countsTowardsCap: boolean): void {
    const fields = GameDataMgr.Inst;
    const { tovik } = qj_common;
    fields.addEndVideoCount();
    this.resetForceVideoCount();
    if (fields.endVideoCount % 2 === 1) tovik.reportEvent(ReportDef.EVENT_VIDEO_COUNT, fields.endVideoCount);

    if (countsTowardsCap && this._isVideoCapReached) trace('视频次数超了');
    else this.videoSuccess(video, countsTowardsCap);

    if (record().level >= GameDef.OpenActiveLevel) {
      fields.addLowFiveBlessCarPartVideo();
      fields.addHighFiveBlessCarPartVideo();
      ActiveMgr.Inst.getFiveBlessCarPart(ActiveFrom.Video);
    }
    EventMgr.Inst.SendEvent(EventDef.UI_VIDEO_SUCCESS);
    if (fields.getDailyPlayVideoCount() === 10) tovik.reportEvent(ReportDef.EVENT_Video_Daily_count10);
    if (fields.getDailyPlayVideoCount() === 20) tovik.reportEvent(ReportDef.EVENT_Video_Daily_count20);
  }

  /** Pays the reward and then reports the video, so that the player doesn't have to wait for the backend. */
  videoSuccess({ watched, end, base, reportEnd }: VideoRequest, isCapped: boolean): void {
    if (watched) callSafely(watched);
    if (reportEnd) reportEnd();
    else reportWatchedVideo(end, base);
    const fields = GameDataMgr.Inst;
    fields.setDailyPlayVideoCount(fields.getDailyPlayVideoCount() + 1);
    fields.setDailyFBPlayVideoCount(fields.getDailyFBPlayVideoCount() + 1);
    if (isCapped) fields.setDailyVideoCountByLimit(fields.getDailyVideoCountByLimit() + 1);
  }

  getVideo_times_max(): number {
    return readSwitchNumber('video_times') ?? UNLIMITED_VIDEOS;
  }

  showInterstitial(occasion: OpenInterstitialType): Promise<void> {
    return this._interstitials.show(occasion);
  }

  chapingRetaConfig(): Promise<InterstitialRate[]> {
    return this._interstitials.rates();
  }

  ad_lateConfig(): InterstitialGate {
    return this._interstitials.gate;
  }

  getForceVideoTime(tag: number | string): number {
    return readOffersBeforeForcedVideo(qj_common.config.getText('forceVideoConfig'), tag);
  }

  /** Starts the video of an offer without a tap, if the player has ignored enough offers before. */
  async checkForceShowVideo(startVideo: () => void, countsThisOffer = true): Promise<void> {
    const tag = await qj_common.tovik.getADTag().catch(() => undefined);
    const allowed = tag === undefined ? 0 : this.getForceVideoTime(tag);
    if (allowed === 0) return;
    if (GameDataMgr.Inst.getCurForceVideoFuncCount() >= allowed) {
      callSafely(startVideo);
      this.resetForceVideoCount();
    } else if (countsThisOffer) this.addForceVideoCount();
  }

  addForceVideoCount(): void {
    GameDataMgr.Inst.setCurForceVideoFuncCount(GameDataMgr.Inst.getCurForceVideoFuncCount() + 1);
  }

  resetForceVideoCount(): void {
    GameDataMgr.Inst.setCurForceVideoFuncCount(0);
  }

  isShowBox(): boolean {
    return readSwitchNumber('treasurebox') === 1;
  }

  noticeInfo(): string {
    return qj_common.config.getText('notice_content') ?? '';
  }

  noticeReward(): NoticeReward | undefined {
    return readNoticeReward(qj_common.config.getText('notice_reward'));
  }

  noticeShow(): number {
    return readSwitchNumber('notice_open') ?? 0;
  }

  noticeVersion(): string {
    return qj_common.config.getText('notice_version') ?? '0.0.1';
  }

  playGetCoinMisleadVideo(): void {
    if (switches.misleadVideoFlag) speakOverMusic(SoundDef.getCoinVideoSoundUrl());
  }

  playGetRedBagMisleadVideo(): void {
    if (switches.misleadVideoFlag) speakOverMusic(SoundDef.getRedBagVideoSoundUrl());
  }

  playButton(): void {
    qj_common.sound.playSound(SoundDef.BTN2);
  }
}

function speakOverMusic(url: string): void {
  qj_common.sound.setMusicVolume(MUSIC_VOLUME_DURING_SPEECH);
  sound.playEffect(url, { done: () => qj_common.sound.setMusicVolume(1) });
}
