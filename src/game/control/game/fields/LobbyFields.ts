import { EShakeRewardType } from '../../../def/EShakeRewardType.ts';
import { EventDef } from '../../../def/EventDef.ts';
import { GameDef } from '../../../def/GameDef.ts';
import { shuffled } from '../../../utils/chance.ts';
import { ConfigMgr } from '../../ConfigMgr.ts';
import { record, store } from '../save/access.ts';

/** The timer of the random red packet gets this value when the packet is ready. All waiting times are shorter. */
const READY_PACKET_TIMER_VALUE = 9999;
const STORE_EVERY_SECONDS = 10;

/**
 * Changes the save record's fields for the lobby: background, shakes, airdrops, red packets, guides, promoted games and the
 * player's sect.
 */
export class LobbyFields {
  get BgLevel(): number {
    record().bgLevel ||= 1;
    return record().bgLevel;
  }

  set BgLevel(stage: number) {
    record().bgLevel = stage;
    store(EventDef.SCENEBGLEVEL_CHANGE);
  }

  get isAirDropAdByClick(): boolean {
    return record().isAirDropAdByClick;
  }

  set isAirDropAdByClick(asksForVideo: boolean) {
    record().isAirDropAdByClick = asksForVideo;
    store();
  }

  /** Picks today's rewards for shaking the phone, in random order. */
  setDailyShakeValue(): void {
    const counts = ConfigMgr.Inst.GetLevelConfigByLevel(record().level)?.shake_reward ?? [];
    const plan = counts.flatMap((count, kind) => Array<EShakeRewardType>(count).fill(kind));
    record().dailyShakeValue = shuffled(plan);
    store();
  }

  /** Returns the reward for the next time that the player shakes the phone. */
  getNowDailyShakeValue(): EShakeRewardType {
    const data = record();
    if (!data.dailyShakeValue) this.setDailyShakeValue();
    return data.dailyShakeValue?.[data.dailyShakeCount] ?? EShakeRewardType.InsertScreen;
  }

  /** Adds a second to the timer of the random red packet, which is ready after `waitSeconds`. */
  countRandomRedBagSecond(waitSeconds: number): void {
    const data = record();
    if (data.randomRedBagTimer_s === READY_PACKET_TIMER_VALUE) return;
    const isRipe = data.randomRedBagTimer_s > waitSeconds;
    data.randomRedBagTimer_s = isRipe ? READY_PACKET_TIMER_VALUE : data.randomRedBagTimer_s + 1;
    if (isRipe || data.randomRedBagTimer_s % STORE_EVERY_SECONDS === 0) store();
  }

  removeRandomRedBag(): void {
    record().randomRedBagTimer_s = 0;
    record().randomRedBagValue = 0;
    store();
  }

  markGuideStep(step: number): void {
    record().guidelist[step] = 1;
    store();
  }

  addFunctionOpen_hasGuideList(functionId: number): void {
    record().functionOpen_hasGuideList.push(functionId);
    store(EventDef.Game_FunctionOpen_hasGuideList_Change);
  }

  get downloadGameCount(): number {
    return record().downloadGameCount;
  }

  addDownloadGameCount(): void {
    record().downloadGameCount++;
    store();
  }

  /**
   * Subtracts the number of downloaded games that a red packet costs. The caller must check that the player has downloaded
   * enough.
   */
  consumeDownloadGameCount(): void {
    record().downloadGameCount -= GameDef.DownLoad_ByGetRedBag_OtherGameCount;
    store();
  }

  get downloadGameList(): readonly string[] {
    return record().downloadGamePkgList ?? [];
  }

  addDownloadGameList(appId: string): void {
    record().downloadGamePkgList = [...this.downloadGameList, appId];
    store();
  }

  get openDownloads(): readonly string[] {
    return record().openDownloads ?? [];
  }

  addOpenDownload(appId: string): void {
    record().openDownloads = [...new Set([...this.openDownloads, appId])];
    store();
  }

  /** Counts a finished download toward the red packet for downloads. Each game counts only once. */
  countDownload(appId: string): void {
    const { openDownloads } = this;
    if (!openDownloads.includes(appId)) return;
    record().openDownloads = openDownloads.filter(other => other !== appId);
    store();
    if (this.downloadGameList.includes(appId)) return;
    this.addDownloadGameList(appId);
    this.addDownloadGameCount();
  }

  /** Saves which sect the player belongs to. 0 means none. */
  setSect_belong(sectId: number): void {
    record().sect_belong = sectId;
    store(EventDef.Game_Sect_IdChange);
  }
}
