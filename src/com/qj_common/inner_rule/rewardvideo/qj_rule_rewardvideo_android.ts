import { clock } from '../../../../engine/index.ts';
import { qj_common_def_event } from '../../inner_event/qj_common_def_event.ts';
import { qj_common_def_report as report } from '../../inner_tovik/qj_common_def_report.ts';
import { trace } from '../../inner_utils/trace.ts';
import type { Framework } from '../../qj_common.ts';
import { AdRule, type Attempt } from '../AdRule.ts';
import { type AdIdEntry, type AdRequest, parseIdList } from '../adRequest.ts';
import { VideoRequests } from '../VideoRequests.ts';

type IdList = readonly AdIdEntry[];

/** How long to wait for the player's ad tag, the code that selects a list of videos. After that, the default list is used. */
const AD_TAG_TIMEOUT_MS = 2000;

/**
 * Shows rewarded videos. The list of ad ids depends on the request's `idgroup` and on the ad tag, a code that our service
 * assigns to each player.
 */
export class qj_rule_rewardvideo_android extends AdRule {
  private readonly _requests = new VideoRequests({ replacesFailed: true });
  private _defaultlist?: IdList;
  private _preloadidgrouplist: number[] = [];
  private _isPreloadPending = false;
  /**
   * Collects the lists of ad ids from all preloads. Each new preload loads one more video from every list in this collection.
   */
  private readonly _allpreloadlist: IdList[] = [];
  /**
   * Ad ids that were loaded or shown since the start. The host keeps their videos ready by itself, so don't preload them again.
   */
  private readonly _initloadmap = new Set<string>();

  constructor(common: Framework, logTag = 'qj_rule_rewardvideo_android') {
    super(common, logTag);
    this._defaultlist = common.config.getRewardVedioIdList();
    common.event.on(qj_common_def_event.EVT_TOVIK_OPXCONFIG_OK, this, this._onConfiguration);
  }

  /** Preloads one video of each group, and one of the default list. */
  preload(groups: number[] = []): void {
    this._isPreloadPending = true;
    this._preloadidgrouplist = groups;
    void this._toPreLoad();
  }

  async show(request: AdRequest): Promise<void> {
    this.common.tovik.reportEvent(report.EVENT_VIDEO_CLICK, request.idgroup ?? '', request.serial ?? '');
    const key = await this._listKeyFor(request);
    this.showFirstAccepted(
      _mergeList(this.common.config.getRewardVedioIdList(key), this._defaultlist),
      request,
    );
  }

  protected showOnHost(request: AdRequest, attempt: Attempt): void {
    this._initloadmap.add(attempt.entry.code);
    this.common.platform.showRewardedVideoAd(this._requests.replaceHostRequest(request, attempt));
  }

  protected listsToPreload(tag: number | string): IdList[] {
    const lists: IdList[] = [];
    for (const group of this._preloadidgrouplist) {
      const key = groupKey(group, tag);
      const text = this.common.config.getText(key);
      if (!text) continue;
      const list = parseIdList(text);
      if (!list) {
        trace(this.logTag, '::_toPreLoad->error: JSON解析出错');
        return lists;
      }
      trace(this.logTag, '::_toPreLoad->idname: ', key, ' list: ', text);
      lists.push(list);
    }
    return [...lists, this._defaultlist ?? []];
  }

  private _onConfiguration(): void {
    this._defaultlist = this.common.config.getRewardVedioIdList();
    if (this._isPreloadPending) void this._toPreLoad();
  }

  /** Returns the configuration key of the video list, or undefined if the player's ad tag doesn't arrive in time. */
  private async _listKeyFor({ idgroup, serial }: AdRequest): Promise<string | undefined> {
    const { tovik } = this.common;
    const tooLate = clock.wait(AD_TAG_TIMEOUT_MS).then(() => undefined);
    const tag = await Promise.race([tovik.getADTag().catch(() => undefined), tooLate]);
    if (tag === undefined) {
      tovik.reportEvent(report.REPORT_ADTAG_ERROR, serial ?? '', idgroup);
      return undefined;
    }
    const key = groupKey(idgroup ?? 'none', tag);
    trace(this.logTag, '::idname->', key);
    tovik.reportEvent(report.REPORT_ADTAG_SUCESS, tag, key);
    return key;
  }

  private async _toPreLoad(): Promise<void> {
    if (!this.common.config.OPXConfig) return;
    const tag = await this.common.tovik
      .getADTag()
      .catch(reason => trace(this.logTag, '::_toPreLoad->error: Tag获取错误', reason));
    if (!tag) return;
    this._allpreloadlist.push(...this.listsToPreload(tag).filter(list => list.length > 0));
    for (const [index, list] of [...this._allpreloadlist].entries()) {
      this._isPreloadPending = false;
      trace(
        this.logTag,
        index === 0 ? '::_toPreLoad->开始加载:' : '::_checkAllPreLoadOver->加载下一个组:',
        index,
      );
      await this._loadOneOf(list);
    }
  }

  private async _loadOneOf(list: IdList): Promise<void> {
    for (const entry of list) {
      if (!this.isChannelAllowed(entry)) continue;
      if (this._initloadmap.has(entry.code))
        trace(this.logTag, '::_loadNext->已经加载过,不再加载', entry.code);
      else if (await this._load(entry)) return;
    }
  }

  private _load({ code, channel }: AdIdEntry): Promise<boolean> {
    this._initloadmap.add(code);
    return new Promise(resolve => {
      const outcomes = { loadsuccess: () => resolve(true), loadfail: () => resolve(false) };
      this.common.platform.loadRewardVideoAd({ code, channel, ...outcomes });
    });
  }
}

function groupKey(group: number | string, tag: number | string): string {
  return `rewardads_${group}_${tag}`;
}

/** Joins two lists. If an ad id occurs several times, keeps only the last entry with that id. */
function _mergeList(first: IdList = [], second: IdList = []): IdList {
  if (first === second) return first;
  const all = [...first, ...second];
  return all.filter((entry, index) => !all.slice(index + 1).some(later => later.code === entry.code));
}
