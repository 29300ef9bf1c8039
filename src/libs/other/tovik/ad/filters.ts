import settings from '#settings';
import { Account } from '../Account.ts';
import { sameValue } from '../fields.ts';
import { Hack } from '../Hack.ts';
import { log } from '../log.ts';
import type { BoxItem, OPXConfig } from '../types.ts';
import { checkAbroadCity, findListedRegion, isInRestrictedRegion } from '../utils/region.ts';
import { checkMultiOpenTimesLimit, currentHour } from '../utils/time.ts';

const BOTH_SEXES = 3;
const DEFAULT_CATEGORIES = [0, 1, 2, 3, 4];
const CATEGORY_OF_TYPE = new Map([
  ['icon', 2],
  ['banner', 2],
  ['video', 3],
  ['excitation', 12],
  ['mp_banner', 13],
  ['esa', 14],
]);

export interface FilterData {
  os: string;
  /** -1 if the host doesn't tell the player's gender. */
  gender: number;
  userValue: number;
}

export function fitsOsAndGender(
  { platform, sex }: BoxItem,
  { os, gender }: Omit<FilterData, 'userValue'>,
): boolean {
  if (platform && os && platform !== os && os !== 'devtools') return false;
  return !sex || sameValue(sex, BOTH_SEXES) || sameValue(sex, gender);
}

/** Promoted apps that are still under review are visible only from one configured IP address. */
export function isVisibleDespiteReview({ audi }: BoxItem, config: OPXConfig): boolean {
  return !sameValue(audi, 2) || config.ipAddr === settings.sdk.reviewExemptAddress;
}

export function checkCityInvisible(config: OPXConfig, hiddenIn?: string): boolean {
  return isInRestrictedRegion(config, hiddenIn);
}

export function checkCityVisible(config: OPXConfig, shownIn?: string): boolean {
  if (!shownIn || shownIn === 'all') return !checkAbroadCity(config);
  return findListedRegion(config, shownIn) !== undefined;
}

export function checkOnlySevenDayUserVisible(config: OPXConfig, onlyFirstWeek?: string | number): boolean {
  if (sameValue(onlyFirstWeek, 1)) return Account.is7DayUser();
  return !(sameValue(config.force_only_seven_day_show, 1) && Account.is7DayUser());
}

/**
 * Returns the reason why the app is hidden at this place or time, or for this player. Returns undefined if the app is visible.
 */
function reasonToHide(item: BoxItem, config: OPXConfig): string | undefined {
  const { city_hide = '', city_show = '', openTimes, only_seven_day_show } = item;
  if (checkCityInvisible(config, city_hide)) return `广告屏蔽城市过滤：${city_hide}`;
  if (!checkCityVisible(config, city_show)) return `广告可见城市过滤：${city_show}`;
  if (!checkMultiOpenTimesLimit(item)) return `广告开放时段过滤：${openTimes}`;
  if (checkOnlySevenDayUserVisible(config, only_seven_day_show)) return undefined;
  const forced = config.force_only_seven_day_show;
  return `广告仅7日用户可见过滤：only_seven_day_show:${only_seven_day_show} ; force_only_seven_day_show:${forced}`;
}

function isOfType({ category }: BoxItem, type: string): boolean {
  if (!type) return DEFAULT_CATEGORIES.some(general => sameValue(category, general));
  return !CATEGORY_OF_TYPE.has(type) || category === CATEGORY_OF_TYPE.get(type);
}

/** Returns the apps of one type that this player can see now. */
export function dataFilter(list: BoxItem[], player: FilterData, config: OPXConfig, type = ''): BoxItem[] {
  return list.filter(item => {
    if (!fitsOsAndGender(item, player) || !isVisibleDespiteReview(item, config)) return false;
    const objection = reasonToHide(item, config);
    if (objection) log(objection, ' ; 被过滤广告id:', item.adid);
    return !objection && isOfType(item, type);
  });
}

/**
 * Whether the player could be a reviewer of the game, who may see only a few promoted apps. Reviewers are recognised by the
 * hour, their region and a low score.
 */
export function checkLimit(config: OPXConfig, score: number): boolean {
  const holds =
    Hack.checkAdTimeLimit(config) && Hack.checkAdCityLimit(config) && Hack.checkAdScoreLimit(config, score);
  log('审查时段', config.link_time, '审查城市', config.link_city, '审查分值', config.link_enable_level);
  log('当前时段', currentHour(), '当前城市', config.ipArea?.city, '当前分值', score);
  log('审查结果', holds);
  return holds;
}
