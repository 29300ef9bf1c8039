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
import { AdScreen, LONGEST_AD_MS } from './shared/AdScreen.ts';
import { Interstitials } from './shared/Interstitials.ts';
import {
  type InterstitialGate,
  type InterstitialRate,
  type NoticeReward,
  readForcedVideoCount,
  readNoticeReward,
  readSwitchNumber,
} from './shared/switchboard.ts';
import { reportVideoEnd, reportVideoStart, type VideoEnd } from './shared/videoReports.ts';
import { switches } from './state/Switches.ts';

export { OpenInterstitialType };

/** What to do on one outcome of a video. The method is called without an owner: give an arrow function. */
interface VideoHandler {
  method: (param?: unknown) => void;
  param?: unknown;
}

/** A rewarded video that a feature asks for. */
export interface VideoRequest {
  /** The feature's `ReportDef` id. */
  id: number;
  /** The one outcome that pays. */
  watched?(): void;
  skipped?(): void;
  /** There was no ad. */
  failed?(): void;
  end?: VideoEnd;
  /** In place of the usual report, for a feature that keeps account of the video itself. */
  reportEnd?(): void;
  /** The service that gets its reports, by default the game's backend. */
  base?: string;
  /** Whether the daily cap counts it, which it does by default. */
  isCapped?: boolean;
}

/** The second tap of a double one comes sooner. */
const DOUBLE_TAP_MS = 500;
/** For a reward that comes after the video has closed. One that comes later still counts. */
const LATE_REWARD_WAIT_MS = 3000;
const UNLIMITED_VIDEOS = 99_999;
const VOICE_MUSIC_VOLUME = 0.1;

/** The one gateway to rewarded videos. Interstitials and the game's clock have homes of their own, and names here. */
export class QJCommonMgr {
  private static _inst: QJCommonMgr | undefined;

  static get Inst(): QJCommonMgr {
    QJCommonMgr._inst ??= new QJCommonMgr();
    return QJCommonMgr._inst;
  }

  /** Whether the player tapped the ad of the video asked for last. Read it first thing on success. */
  static isClickVideo = false;

  /** The video that was asked for and is not over. */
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

  /** Whether the player may ask for a video. If one is on its way, he reads so. */
  passesVideoGate(): boolean {
    if (this._currentVideo && clock.now - this._requestedAt > DOUBLE_TAP_MS)
      Notice.show('上一个视频还未结束，请稍候');
    return !this._currentVideo;
  }

  /** The old way to ask, with a place for each value. */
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
    if (!this.passesVideoGate()) return;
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

  /** Only when he `mayAsk`. At the daily cap the player reads so, and no outcome follows. */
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
    this._trackVideo(video);
    reportVideoStart(base);
    qj_common.rule_rewardad.show({
      serial: id,
      idgroup: switches.getGroupId(id) ?? undefined,
      start: () => {
        GameDataMgr.Inst.addPlayVideoCount();
        if (this._currentVideo === video) this._trackVideo(video);
      },
      click: () => this._onAdTapped(),
      end: () => this._awaitLateReward(video),
      close: () => {
        this.adScreen.release(video);
        this._awaitLateReward(video);
      },
      success: over(() => this._onWatched(video, isCapped)),
      skip: over(video.skipped),
      error: over(() => {
        this.adScreen.release(video);
        video.failed?.();
      }),
    });
  }

  private _trackVideo(video: VideoRequest): void {
    this._currentVideo = video;
    this.adScreen.occupy(video);
    timers.once(LONGEST_AD_MS, this._forgetCurrentVideo, this);
  }

  /** A video may end without a word of its reward, and the player then goes on. */
  private _awaitLateReward(video: VideoRequest): void {
    if (this._currentVideo === video) timers.once(LATE_REWARD_WAIT_MS, this._forgetCurrentVideo, this);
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

  private _onWatched(video: VideoRequest, isCapped: boolean): void {
    const fields = GameDataMgr.Inst;
    const { tovik } = qj_common;
    fields.addEndVideoCount();
    this.resetForceVideoCount();
    if (fields.endVideoCount % 2 === 1) tovik.reportEvent(ReportDef.EVENT_VIDEO_COUNT, fields.endVideoCount);

    if (isCapped && this._isVideoCapReached) trace('视频次数超了');
    else this.videoSuccess(video, isCapped);

    if (record().level >= GameDef.OpenActiveLevel) {
      fields.addLowFiveBlessCarPartVideo();
      fields.addHighFiveBlessCarPartVideo();
      ActiveMgr.Inst.getFiveBlessCarPart(ActiveFrom.Video);
    }
    EventMgr.Inst.SendEvent(EventDef.UI_VIDEO_SUCCESS);
    if (fields.getDailyPlayVideoCount() === 10) tovik.reportEvent(ReportDef.EVENT_Video_Daily_count10);
    if (fields.getDailyPlayVideoCount() === 20) tovik.reportEvent(ReportDef.EVENT_Video_Daily_count20);
  }

  /** The reward comes first: the player doesn't wait for the backend. */
  videoSuccess({ watched, end, base, reportEnd }: VideoRequest, isCapped: boolean): void {
    if (watched) callSafely(watched);
    if (reportEnd) reportEnd();
    else reportVideoEnd(end, base);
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
    return readForcedVideoCount(qj_common.config.getText('forceVideoConfig'), tag);
  }

  /** Starts an offer's video by itself when the player has passed over enough of them. */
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
  qj_common.sound.setMusicVolume(VOICE_MUSIC_VOLUME);
  sound.playEffect(url, { done: () => qj_common.sound.setMusicVolume(1) });
}
