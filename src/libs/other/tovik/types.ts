/** A record from outside whose fields are still to be checked. */
export type Fields = Record<string, unknown>;

/** A value of a report. A null is sent as the text "null". */
export type ReportValue = string | number | null;

export type {
  HideOptions,
  LaunchOptions,
  LaunchQuery,
} from '../../../engine/platform/messenger/MiniGameHost.ts';

export interface AccountRecord {
  openid: string;
  unionid?: string;
  /** Seven digits of the creation time and the end of the openid. */
  sid?: string;
  createTime?: number;
  /** The login before this one. */
  lastLoginTime?: number;
  /** In seconds, unlike the other times. */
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

/** The operations configuration. Without one, only `level` is there. */
export interface OPXConfig {
  /** "0" strongest protection, "1" protected hours, "2" low protection. */
  level: '0' | '1' | '2';
  ipArea?: { country: string; province: string; city: string };
  ipAddr?: string;
  [key: string]: unknown;
}

type Numeric = number | string;

/** One promoted app, as the list files carry it. */
export interface BoxItem {
  /** The promoted game. */
  aid?: Numeric;
  /** This promotion of it. */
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
  /** The weight in a draw. */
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
  /** The caller's number for the place where the player shared. */
  serial?: Numeric;
  params?: Fields;
  title?: string;
  image?: string;
  /** The configured entry to use. 0 keeps the request's own title and picture; left out, one is drawn. */
  imageId?: Numeric;
  nickName?: string;
  scoreValue?: number;
  version?: string;
  path?: string;
  /** Only the bricks host shares a picture from its own files. */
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
  /** The lowest score that may use the entry. */
  number?: Numeric;
  openTimes?: string;
  /** Where the entry is not used. */
  city?: string;
  version?: string;
}
