/*
 * Answers the game's questions about its configuration. `_setOPXConfig` stores the server's record
 * and announces it; the getters convert its texts on each read, so a new record takes effect at
 * once and no converted value can become stale. Most of them go through `getText`, which decides
 * what counts as missing, and then through a helper for numbers, lists, weighted texts or ad ids.
 * Some answers also depend on the server time, the account, the last share or the city check of
 * `tovik`.
 */
import { type OPXConfig, tovik } from '../../../libs/other/tovik/index.ts';
import { MathUtils } from '../../qj_utils/MathUtils.ts';
import { qj_common_def_event } from '../inner_event/qj_common_def_event.ts';
import { type AdIdEntry, parseIdList } from '../inner_rule/adRequest.ts';
import { traceError } from '../inner_utils/trace.ts';
import type { Framework } from '../qj_common.ts';
import { qj_common_def_config as defaults } from './qj_common_def_config.ts';
import { drawSharePoints } from './sharePoints.ts';

const DAY = 86_400_000;

type IdList = readonly AdIdEntry[] | undefined;

/** Holds the game's ids and the settings that our server sends (`OPXConfig`). Missing settings get default values. */
export class qj_common_config {
  gameid: number | string = 0;
  gamePath = '';
  defaultShareImage?: string = '';
  defaultShareTitle?: string = '';
  /** The settings from our server. Undefined until the first request for them has ended. If it failed, only `level` is set. */
  OPXConfig?: OPXConfig;

  constructor(private readonly _common: Framework) {}

  _init(
    gameid: number | string,
    gamePath: string,
    shareImage?: string | null,
    shareTitle?: string | null,
  ): void {
    this.gameid = gameid;
    this.gamePath = gamePath;
    this.defaultShareImage = shareImage ?? undefined;
    this.defaultShareTitle = shareTitle ?? undefined;
  }

  /**
   * Stores the record before it sends the event, so listeners that read a setting already get the
   * new values.
   */
  _setOPXConfig(record: OPXConfig): void {
    this.OPXConfig = record;
    this._common.event.event(qj_common_def_event.EVT_TOVIK_OPXCONFIG_OK, record);
  }

  /**
   * An empty text, null and the number 0 all count as missing, so the caller's default applies.
   * The text "0" is kept, which lets the server switch a setting off.
   */
  getText(key: string): string | undefined {
    const value = this.OPXConfig?.[key];
    return value ? String(value) : undefined;
  }

  /** Whether sensitive features, such as sharing, are allowed. */
  get safe(): boolean {
    // True while there is no record or the record has no status. Once a status is set, only the
    // text "2" as level allows these features: status "1" with level "1" gives false.
    return this.OPXConfig?.status == null || this.OPXConfig.level === '2';
  }

  get isStrongFission(): boolean {
    return tovik.Hack.isStrongFission();
  }

  get csrewards_energy(): number {
    return this._getNumber('csrewards_energy', 0);
  }

  getSharePoint(key = 'default'): number[] {
    // The first key with an entry in the table wins. For an inactive player, `inactive` therefore
    // comes even before the settings of the requested feature.
    const keys = this._hasNotSharedForLong ? ['inactive', key, 'default'] : [key, 'default'];
    return drawSharePoints(this.getText('sharepoint'), keys);
  }

  get sharepoint_advancetype(): number {
    return this._getNumber('sharepoint_advancetype', 0);
  }

  get exportorbanner(): boolean {
    // A missing setting counts as 1, so the answer is true by default.
    return this._getNumber('bannerorzfexport', 1) === 1;
  }

  get forceshare_tipstype(): number {
    return this._getNumber('forceshare_tipstype', 1);
  }

  get videoclose_tipstype(): number {
    return this._getNumber('videoclose_tipstype', 0);
  }

  /** Whether the dialog after a failed share hides its cancel button, so that the player has to share again. */
  get forceShare(): boolean {
    // A city with a share limit must not force anybody to share, whatever the hour.
    if (this.forceshare_tipstype !== 1 || this.shareLimitByCity) return false;
    const hour = new Date(this._common.servertime.now).getHours();
    // Each range has the form `from_to` in hours, with `to` excluded: `22_24` covers 22:00 to
    // 23:59. A range can't cross midnight, so `22_6` matches no hour and has to be written as
    // `22_24,0_6`. The length check drops the blank entry that a missing setting produces.
    return !this._getList('forceshare_closetime')
      .map(range => range.split('_').map(Number))
      .some(range => range.length === 2 && range[0] <= hour && hour < range[1]);
  }

  get sharetime_success(): number {
    return this._getNumber('sharetime_success', 3000);
  }

  get sharetime_success_android(): number {
    // The Android settings fall back to the general ones, and those to the fixed default. With
    // only `sharetime_success` set to "500", Android gets 500 too.
    return this._getNumber('sharetime_success_android', this.sharetime_success);
  }

  get sharefail_chance(): number {
    return this._getNumber('sharefail_chance', 0.3);
  }

  get sharefail_chance_android(): number {
    return this._getNumber('sharefail_chance_android', this.sharefail_chance);
  }

  get first_sharefail(): boolean {
    return this._getNumber('first_sharefail', 1) === 1;
  }

  get sharefail_toasttips(): string {
    if (!this.safe || !this.isStrongFission) return '';
    return this._pickWeightedText('sharefail_toasttips') ?? '分享失败，请分享到不同群';
  }

  get sharefail_modaltips(): string {
    // The default is returned as it stands and is not parsed as a weighted list, so its comma
    // stays part of the message.
    return this._pickWeightedText('sharefail_modaltips') ?? '分享失败,请重新尝试';
  }

  get sharefail_modaltips_android(): string {
    return this._pickWeightedText('sharefail_modaltips_android') ?? this.sharefail_modaltips;
  }

  get sharefail_secondui(): string {
    return this._pickWeightedText('sharefail_secondui') ?? this.sharefail_modaltips;
  }

  get gm_state(): number {
    return this._getNumber('gm_state', 0);
  }

  get gm_whitelist(): string[] {
    return this._getList('gm_whitelist');
  }

  /**
   * Whether this player can open the developer panel. `gm_whitelist` holds openids if `gm_state` is 1, and short ids if it is
   * 2.
   */
  get gm_open(): boolean {
    const { openid, shortid } = this._common.tovik;
    // Any other `gm_state`, including the default 0, finds no id here and closes the panel to
    // everybody.
    const ownId = { 1: openid, 2: shortid }[this.gm_state];
    // The check for an id comes first because a missing whitelist is a list with one empty text,
    // which an empty id would match.
    return !!ownId && this.gm_whitelist.includes(ownId);
  }

  get shareLimitByCity(): boolean {
    return !!this.OPXConfig && tovik.Hack.checkShareCityLimit(this.OPXConfig);
  }

  get onlyVideoByCity(): boolean {
    return !!this.OPXConfig && tovik.Hack.checkCityLimit(this.OPXConfig, 'shareshutdowncity');
  }

  getGameFuncOpen(name: string): number {
    // Entries look like `usehyad:0,usehyadlv:30`. The whole name before the colon must match, and
    // the first match counts. A feature that is not listed is open, with the value 1.
    const item = this._getList('gamefuncopen')
      .map(item => item.split(':'))
      .find(([itemName]) => itemName === name);
    return item ? Number(item[1]) : 1;
  }

  getRewardVedioIdList(key?: string): IdList {
    return this._getIdList(
      key && this.getText(key) ? key : 'rewardads',
      defaults.DEFAULT_PFCONFIG_REWARDSADS,
    );
  }

  getFullVideoIdList(): IdList {
    return this._getIdList('fullads', defaults.DEFAULT_PFCONFIG_FULLADS);
  }

  getBannerIdList(): IdList {
    return this._getIdList('bannerads', defaults.DEFAULT_PFCONFIG_BANNERADS);
  }

  getInterstitialIdList(): IdList {
    return this._getIdList('interstitialads', defaults.DEFAULT_PFCONFIG_INTERSTITIALADS);
  }

  getExpressIdList(): IdList {
    return this._getIdList('expressads', defaults.DEFAULT_PFCONFIG_EXPRESSADS);
  }

  /** Whether the player registered some days ago and hasn't shared for a long time. */
  private get _hasNotSharedForLong(): boolean {
    const { loginTime } = this._common.servertime;
    const createTime = this._common.tovik.account?.createTime;
    const accountDays = this._getNumber('createTimeInterval', 5);
    const shareDays = this._getNumber('lastShareTimeInterval', 300);
    // Without a login time or a creation time, nobody counts as inactive. Setting either number of
    // days to "0" turns the rule off.
    if (!loginTime || !createTime || !accountDays || !shareDays) return false;
    // Converted from seconds to milliseconds, the unit of the other times.
    const lastShare = this._common.rule_shareorvideo.lastTrueShareTime * 1000;
    // Both limits must be exceeded. With the defaults of 5 and 300 days, an account of 10 days
    // whose last share was 400 days ago counts, but an account of exactly 5 days doesn't.
    return loginTime - createTime > accountDays * DAY && loginTime - lastShare > shareDays * DAY;
  }

  private _getNumber(key: string, fallback: number): number {
    // The fallback replaces only a missing text. A text that isn't a number gives NaN.
    return Number(this.getText(key) ?? fallback);
  }

  private _getList(key: string): string[] {
    // A missing setting gives a list with one empty text, not an empty list, so callers have to
    // cope with a blank entry.
    return (this.getText(key) ?? '').split(',');
  }

  /**
   * Picks anew on each call, so two reads of the same setting can give different texts. Undefined
   * if the setting is missing, which lets callers chain their defaults with `??`.
   */
  private _pickWeightedText(key: string): string | undefined {
    const weightedTexts = this.getText(key);
    return weightedTexts && MathUtils.getRDFromStr_1(weightedTexts);
  }

  private _getIdList(key: string, fallback: IdList): IdList {
    const text = this.getText(key);
    if (!text) return fallback;
    const list = parseIdList(text);
    if (!list) traceError('qj_common_config::idList->Json解析错误 ', key, ': ', text);
    // A list that can't be parsed is logged and replaced, so a typing error on the server doesn't
    // leave the game without ads. The result is still undefined if no default has been set.
    return list ?? fallback;
  }
}
