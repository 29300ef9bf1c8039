import { buildBoxList } from './ad/boxList.ts';
import { checkClickRecord } from './ad/clickRecord.ts';
import * as conversion from './ad/conversion.ts';
import * as filters from './ad/filters.ts';
import { fetchRecommendList, fetchSuggestList } from './ad/lists.ts';
import * as rewrite from './ad/rewrite.ts';
import * as prompt from './ad/videoPrompt.ts';
import { Env } from './Env.ts';
import { sameValue, textOf } from './fields.ts';
import { Hack } from './Hack.ts';
import { log } from './log.ts';
import { isOffline, messenger } from './platform/messenger.ts';
import { Platform } from './platform/Platform.ts';
import { promotionLogUrl, report } from './requests.ts';
import type { BoxItem, BoxList, LaunchQuery, OPXConfig, ReportValue } from './types.ts';
import { tableAlgorithm } from './utils/tableAlgorithm.ts';

const NO_ENTRY_TEXT = '没有符合条件的项目';
const MAX_ITEMS_UNDER_REVIEW = 3;

interface Selection {
  /** Name of the list in log lines and error texts. */
  name: string;
  type: string;
  list: Promise<BoxItem[]>;
  /** Loads the apps that a reviewer of the game may see. Without this function, reviewers see no app of the list. */
  loadReviewSafeItems?: () => Promise<BoxItem[]>;
}

const recordClick = (item: BoxItem) => checkClickRecord(Number(item.adid), true);

async function limitForReview(
  items: BoxItem[],
  { name, loadReviewSafeItems }: Selection,
): Promise<BoxItem[]> {
  if (!loadReviewSafeItems) {
    const reason = `审核状态下,屏蔽${name}.`;
    log(reason);
    throw reason;
  }
  const reviewSafeItems = await loadReviewSafeItems();
  if (!Array.isArray(reviewSafeItems)) return items;
  return items
    .filter(item => reviewSafeItems.some(other => sameValue(other?.aid, item.aid)))
    .sort((a, b) => Number(a.aid) - Number(b.aid))
    .slice(0, MAX_ITEMS_UNDER_REVIEW);
}

/** Returns the promoted apps that this player can see, with complete addresses. Rejects with a text if there are none. */
async function selectItems(selection: Selection, score: number): Promise<BoxItem[]> {
  const { name, type, list, loadReviewSafeItems } = selection;
  const { items, config } = await Promise.all([list, Hack.getOpenLevel(''), Ad.loadFilterData()])
    .then(([entries, config, player]) => {
      const passed = filters.dataFilter(entries, player, config, type);
      return { items: rewrite.dataFixPip(passed, player.gender, player.userValue), config };
    })
    .catch((error: unknown) => {
      log(`获取${name}出错`, error);
      throw `获取${name}出错`;
    });
  if (!items.length) {
    if (!loadReviewSafeItems) log(`没有符合条件的${name}.`);
    throw NO_ENTRY_TEXT;
  }
  return rewrite.dataFixCacheRes(
    filters.checkLimit(config, score) ? await limitForReview(items, selection) : items,
  );
}

async function selectAndReportList(
  selection: Selection,
  all: boolean,
  count: number,
  score: number,
): Promise<BoxItem[]> {
  const items = await selectItems(selection, score);
  const shown = (all ? items : tableAlgorithm(items, 'table', false)).slice(0, count || undefined);
  Ad.reportShowBat(shown);
  return shown;
}

async function drawAndReportOne(selection: Selection, score: number): Promise<BoxItem | undefined> {
  const drawn = tableAlgorithm(await selectItems(selection, score), 'table');
  if (drawn) Ad.reportShow(drawn);
  return drawn;
}

const bannerSelection = (): Selection => ({
  name: 'banner广告',
  type: 'mp_banner',
  list: Ad.loadSuggestData(),
});

function reportLink(task: string, action: string, item: BoxItem, clickType: ReportValue): void {
  report({
    task,
    url: promotionLogUrl(action),
    params: () => ({ link_to_game_id: item.aid, link_ad_id: item.adid || item.id, param1: clickType }),
    onReply: (_reply, params) => log(`${task}成功`, item.title, params),
  });
}

async function rejectWhenOffline(): Promise<void> {
  const host = messenger();
  if (!host || !(await isOffline())) return;
  host.showToast?.({ title: '网络已断开，无法跳转...', icon: 'none' });
  return Promise.reject();
}

async function openAndCheckFirstClick(item: BoxItem, clickType: ReportValue): Promise<boolean> {
  await rejectWhenOffline();
  Ad.reportClick(item, clickType);
  await Platform.instance.launchTo(item);
  return recordClick(item);
}

/** Loads, filters and opens the apps that we promote inside the game. */
export class Ad {
  static userValue = 0;
  static crrentTimeout = 0;
  private static _boxList?: BoxList;

  static loadAdData(): void {
    void Ad.loadRecommendData();
    void Ad.loadSuggestData();
  }

  /** Loads the apps for the floating icons. */
  static loadRecommendData(): Promise<BoxItem[]> {
    return fetchRecommendList();
  }

  /** Loads the promoted apps for all places except the floating icons. */
  static loadSuggestData(): Promise<BoxItem[]> {
    return fetchSuggestList();
  }

  static async loadFilterData(): Promise<filters.FilterData> {
    const host = Platform.instance;
    const gender = await host.getUserInfo().then(
      user => Number(user.gender),
      () => -1,
    );
    return { os: host.getSystem().platform, gender, userValue: Ad.userValue };
  }

  static updateUserValue(value: number): void {
    if (value > Ad.userValue) Ad.userValue = value;
  }

  /** If `all` is false, shuffles the apps by weight. `count` 0 means no limit. */
  static getSuggestList(all = true, count = 0, score = 0, type = ''): Promise<BoxItem[]> {
    const selection = {
      name: '推荐列表',
      type,
      list: Ad.loadSuggestData(),
      loadReviewSafeItems: Ad.loadRecommendData,
    };
    return selectAndReportList(selection, all, count, score);
  }

  static getExcitationList(all = true, count = 0, score = 0): Promise<BoxItem[]> {
    return Ad.getSuggestList(all, count, score, 'excitation');
  }

  static getBannerInfoList(all = true, count = 0, score = 0): Promise<BoxItem[]> {
    return selectAndReportList(bannerSelection(), all, count, score);
  }

  static getESADList(all = true, count = 0, score = 0): Promise<BoxItem[]> {
    return selectAndReportList(
      { name: '电商广告', type: 'esa', list: Ad.loadSuggestData() },
      all,
      count,
      score,
    );
  }

  static getRecommendInfo(score = 0): Promise<BoxItem | undefined> {
    const selection = {
      name: '浮标广告',
      type: 'icon',
      list: Ad.loadRecommendData(),
      loadReviewSafeItems: Ad.loadSuggestData,
    };
    return drawAndReportOne(selection, score);
  }

  static getBannerInfo(score = 0): Promise<BoxItem | undefined> {
    return drawAndReportOne(bannerSelection(), score);
  }

  /**
   * Returns the catalogue of promoted apps (the box), which is loaded once per start. While this version is under review, the
   * catalogue contains only the apps in `appIds`.
   */
  static async getBoxDataList(
    codeVer = '',
    gender = -1,
    userValue = 0,
    appIds: string[] = [],
  ): Promise<BoxList> {
    if (Ad._boxList) return Ad._boxList;
    const box = await buildBoxList(codeVer, gender, userValue, appIds);
    Ad._boxList = box;
    Ad.reportShowBat(box.data);
    return box;
  }

  static checkLimit(config: OPXConfig, score: number): boolean {
    return filters.checkLimit(config, score);
  }

  static dataFilter(list: BoxItem[], player: filters.FilterData, config: OPXConfig, type = ''): BoxItem[] {
    return filters.dataFilter(list, player, config, type);
  }

  static checkCityVisible(config: OPXConfig, shownIn?: string): boolean {
    return filters.checkCityVisible(config, shownIn);
  }

  static checkCityInvisible(config: OPXConfig, hiddenIn?: string): boolean {
    return filters.checkCityInvisible(config, hiddenIn);
  }

  static checkOnlySevenDayUserVisible(config: OPXConfig, onlyFirstWeek?: string): boolean {
    return filters.checkOnlySevenDayUserVisible(config, onlyFirstWeek);
  }

  static dataFixPip(list: BoxItem[], gender: number, userValue: number): BoxItem[] {
    return rewrite.dataFixPip(list, gender, userValue);
  }

  static dataFixCacheRes(list: BoxItem[]): Promise<BoxItem[]> {
    return rewrite.dataFixCacheRes(list);
  }

  static reportShowBat(list: BoxItem[]): void {
    const joined = (read: (item: BoxItem) => unknown) => list.map(item => textOf(read(item))).join(',');
    const shown = {
      show_game_id: joined(item => item.aid),
      show_ad_id: joined(item => item.adid || item.id),
      param1: joined(item => item.category),
    };
    report({
      task: '上报展示日志',
      url: promotionLogUrl('showEvent2'),
      params: () => shown,
      onReply: (_reply, params) => log('批量上报展示事件成功', '共', list.length, '条数据', params),
    });
  }

  static reportShow(item: BoxItem): void {
    Ad.reportShowBat([item]);
  }

  static reportClick(item: BoxItem, clickType: ReportValue = 0): void {
    reportLink('上报点击事件', 'linkEvent', item, clickType);
  }

  static reportAppClick(item: BoxItem | undefined, clickType: ReportValue = 0): void {
    if (!item) {
      log('上报App点击事件失败,请传入app数据');
      return;
    }
    recordClick(item);
    Platform.instance.setSkipParams(item);
    reportLink('上报App点击事件', 'linkEvent', item, clickType);
  }

  static reportSkipEvent(item: BoxItem, clickType: ReportValue = 0): void {
    reportLink('上报App跳转事件', 'skipEvent', item, clickType);
  }

  /**
   * Opens a promoted app. Returns whether the app was clicked for the first time. With `wait`, a click counts only if the app
   * has opened.
   */
  static click(item: BoxItem, clickType?: ReportValue, wait?: false): boolean;
  static click(item: BoxItem, clickType: ReportValue, wait: true): Promise<boolean>;
  static click(item: BoxItem, clickType: ReportValue = 0, wait = false): boolean | Promise<boolean> {
    const opening = openAndCheckFirstClick(item, clickType);
    if (wait) return opening;
    opening.catch(() => {});
    return recordClick(item);
  }

  static clickSync(
    item: BoxItem,
    clickType: ReportValue = 0,
    done?: (opened: boolean, isFirst: boolean) => void,
  ): boolean {
    const isFirst = recordClick(item);
    const finish = (opened: boolean) => done?.(opened, isFirst);
    const launch = () => {
      Ad.reportClick(item, clickType);
      Platform.instance.launchToSync(item, finish);
    };
    if (messenger()) rejectWhenOffline().then(launch, () => finish(false));
    else launch();
    return isFirst;
  }

  static checkClickRecord(adid: number, record = false): boolean {
    return checkClickRecord(adid, record);
  }

  static trackAdConversion(query: LaunchQuery, extra?: string): void {
    conversion.trackAdConversion(query, extra);
  }

  static checkSecondaryRetention(time: number): boolean {
    return conversion.checkSecondaryRetention(time);
  }

  /** Shows a prompt over the running rewarded video after `delay` seconds, if the configuration and chance allow it. */
  static showRewardedVideoAdDialog(content = prompt.DEFAULT_PROMPT, delay = 5): void {
    Env.isClickRewardedVideoAdDialogOk = false;
    Env.isRewardedVideoAdDialogShow = false;
    Env.isRewardedVideoAd2Back = false;
    void Hack.getOpenLevel('').then(config => {
      if (!prompt.isPromptAllowed(config)) return;
      Ad.crrentTimeout = Platform.instance.setTimeout(() => prompt.showPrompt(content), delay * 1000);
    });
  }

  /** Call this when the video ends. Returns whether the player answered the prompt and then left for the advertised app. */
  static getRewardedVideoAdClickStatus(): boolean {
    Platform.instance.clearTimeout(Ad.crrentTimeout);
    const answered = Env.isClickRewardedVideoAdDialogOk;
    Env.isRewardedVideoAdDialogShow = false;
    Env.isClickRewardedVideoAdDialogOk = false;
    return answered && Env.isRewardedVideoAd2Back;
  }

  static checkVideoAdShowByHitProb(config: OPXConfig): boolean {
    return prompt.checkVideoAdShowByHitProb(config);
  }
}
