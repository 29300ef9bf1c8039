/** Data from outside. Check its fields before use. */
export type Fields = Record<string, unknown>;

/** A value in an analytics report. `null` is sent as the text "null". */
export type ReportValue = string | number | null;

export type {
  HideOptions,
  LaunchOptions,
  LaunchQuery,
} from '../../../engine/platform/messenger/MiniGameHost.ts';

export interface AccountRecord {
  openid: string;
  unionid?: string;
  /** A short id: seven digits of the creation time, then the last four characters of the openid. */
  sid?: string;
  createTime?: number;
  /** The time of the login before the current one. */
  lastLoginTime?: number;
  /** When the player last shared, in seconds. Other times are in ms. */
  shareTime?: number;
  sourceId?: string;
  sourceType?: string;
  sourceOpenId?: string;
  anonymous_openid?: string;
}

export interface HostUserInfo {
  nickName: string;
  avatarUrl: string;
  gender: number;
}

/** The game's settings from our server (the configuration). If they couldn't be loaded, only `level` is set. */
export interface OPXConfig {
  /**
   * How much the game restricts features like sharing and cash. "0": the most, during an app review and in some regions. "1":
   * less, at some hours. "2": the least.
   */
  level: '0' | '1' | '2';
  ipArea?: { country: string; province: string; city: string };
  ipAddr?: string;
  [key: string]: unknown;
}

type Numeric = number | string;

/** A promoted app, as the downloaded lists describe it. */
export interface BoxItem {
  /** The `gameId` of the promoted app. */
  aid?: Numeric;
  /** Id of the ad that promotes the app. */
  adid?: Numeric;
  id?: Numeric;
  appid?: string;
  title?: string;
  description?: string;
  page?: string;
  icon?: string;
  image?: string;
  banner?: string;
  ad_image?: string;
  atlas_photo?: string;
  atlas_config?: string;
  title_bg?: string;
  is_bold?: Numeric;
  download_url?: string;
  category?: Numeric;
  /** How likely the app is to be picked, relative to the others. */
  table?: Numeric;
  platform?: string;
  sex?: Numeric;
  uservalue?: Numeric;
  city_show?: string;
  city_hide?: string;
  openTimes?: string;
  only_seven_day_show?: Numeric;
  audi?: Numeric;
  start_time?: Numeric;
  end_time?: Numeric;
  plan_number?: Numeric;
  clicked?: boolean;
}

export interface BoxList {
  category: { category: Numeric; children?: BoxItem[] }[];
  data: BoxItem[];
}

export interface ShareRequest {
  /** Tells analytics where in the game the player shared. */
  serial?: Numeric;
  params?: Fields;
  title?: string;
  image?: string;
  /**
   * Id of the configured share entry to use. 0 uses the request's own title and picture. If undefined, a random entry is used.
   */
  imageId?: Numeric;
  nickName?: string;
  scoreValue?: number;
  version?: string;
  path?: string;
  /** A local picture to share. Only `BricksPlatform` supports this. */
  localPicPath?: string;
}

export interface ShareInfo {
  title: string;
  imageUrl?: string;
  prefix: string;
  text: string;
  query: string;
  url: string;
  qrcodeUrl?: string;
}

export interface ShareConfigEntry {
  id: Numeric;
  text?: string;
  content?: string;
  image?: string;
  table?: Numeric;
  illegal?: Numeric;
  /** The entry is used only if the player's score is at least this high. */
  number?: Numeric;
  openTimes?: string;
  /** The entry isn't used in these cities and provinces. */
  city?: string;
  version?: string;
}
