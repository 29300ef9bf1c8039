import settings from '#settings';
import { encodeQueryValue } from '../../../engine/index.ts';
import { Account } from './Account.ts';
import { EngineUtility } from './EngineUtility.ts';
import { Env } from './Env.ts';
import { fieldsOf, isPresent, sameValue, textOf } from './fields.ts';
import { downloadAndStoreList, loadOnce, storedList } from './gameFiles.ts';
import { Hack } from './Hack.ts';
import { log, print } from './log.ts';
import { composeSharePicture } from './platform/composeSharePicture.ts';
import { Platform } from './platform/Platform.ts';
import { gameLogUrl, get, report, waitForAccount } from './requests.ts';
import type { Fields, ShareConfigEntry, ShareInfo, ShareRequest } from './types.ts';
import { getQueryString, httpBuildQuery } from './utils/query.ts';
import { checkAbroadCity, findListedRegion } from './utils/region.ts';
import { tableAlgorithm } from './utils/tableAlgorithm.ts';
import { checkMultiOpenTimesLimit, now } from './utils/time.ts';

type Id = string | number;

/**
 * A share request with its final title and picture. `imageId` is the id of the configured entry that provided them, or 0 if the
 * request has kept its own.
 */
interface FilledShare extends ShareRequest {
  title: string;
  prefix: string;
  imageId: Id;
  text?: string;
}

const LIST_KEY = 'shareInfoList';
const fetchShareList = loadOnce(async () => {
  const kept = storedList<ShareConfigEntry>(LIST_KEY);
  Share.shareInfoList = kept ?? [];
  const fresh = await downloadAndStoreList<ShareConfigEntry>('share.json', LIST_KEY, '加载分享配置');
  Share.shareInfoList = fresh ?? Share.shareInfoList;
  return fresh ?? kept;
});

const shareId = (serial?: Id) => `share_${Env.gameId}_${serial}`;
const landingPage = () => Env.shareUrl || Env.landingPageServer;
const shareService = () => Env.wxpublicUrl || settings.sdk.shareServer;
const isOnAndroid = () => Platform.instance.getSystem().platform.toLowerCase() === 'android';
const isIllegal = (entry: ShareConfigEntry) => sameValue(entry.illegal, 1);
const entries = () => (Array.isArray(Share.shareInfoList) ? Share.shareInfoList : []);

/** Inserts the nickname through a function. In a plain replacement text, a "$" in the nickname would have a special meaning. */
const withNickname = (text = '', nickName?: string) =>
  nickName ? text.replace('{nickname}', () => nickName) : text;

/**
 * Returns a short code that identifies the player who shares. The title of the share starts with it, if the server's settings
 * say so.
 */
function titlePrefix(): string {
  const { sid } = Account.getAccount();
  if (!sid || !sameValue(Env.openLevelData?.sdkShareFrontWordOnOff, 1)) return '';
  const coded = EngineUtility.EncodeNumberToUtf8Character(Number.parseInt(sid.slice(0, 7), 10));
  const prefix = `[${coded}@你,${sid.slice(7)}]`;
  log('分享前缀', prefix);
  return prefix;
}

function fillFromEntry(
  entry: ShareConfigEntry,
  { nickName, scoreValue: _, ...share }: FilledShare,
  kind: string,
): FilledShare {
  const title = share.prefix + withNickname(entry.text, nickName);
  const filled = { ...share, title, image: entry.image, imageId: entry.id, text: entry.content };
  log(`生成${kind}分享内容成功`, filled);
  return filled;
}

function drawSuitableEntry(request: ShareRequest): ShareConfigEntry | undefined {
  if (!entries().length) {
    log('获取随机分享信息失败，使用默认分享信息');
    return undefined;
  }
  const usableFor = (version?: string) =>
    entries().filter(entry => textOf(entry.version) === textOf(version) && Share.checkFilter(entry, request));
  const own = usableFor(request.version);
  const candidates = own.length || !request.version ? own : usableFor(undefined);
  if (!candidates.length) log('随机分享被完全过滤，使用默认分享信息');
  return tableAlgorithm(candidates, 'table');
}

function reasonToReject(entry: ShareConfigEntry, { scoreValue = 0 }: ShareRequest): string | undefined {
  if (isIllegal(entry) && !Hack.isStrongFission()) return '非强烈变用户，该分享图被过滤';
  if (Number(entry.number) > scoreValue) return '未对当前玩家开放';
  if (!checkMultiOpenTimesLimit(entry)) return `当前时段未开放 , 开放时段：${entry.openTimes}`;
  const config = Hack.appStatus;
  if (!config) {
    log('审核状态未就绪则开放');
    return undefined;
  }
  if (isIllegal(entry) && config.level === '0') return '不符合审核要求，被过滤';
  if (!entry.city) return undefined;
  if (checkAbroadCity(config)) return '仅限中国大陆地区使用';
  const region = findListedRegion(config, entry.city);
  return region && `未对${region}地区用户开放`;
}

function prepareShare(request: ShareRequest, platform: string): { info: ShareInfo; reportOut(): void } {
  log('获得app分享信息,sharePlatform=', platform);
  if (!platform) log('获得app分享信息,请传入分享平台标识');
  const { title, image, prefix, text = '', serial, params, imageId } = Share.genShareInfo(request);
  const query = Share.getShareQuery(serial, params, imageId);
  return {
    info: {
      title,
      // The messenger refuses a share whose `imageUrl` is undefined.
      ...(isPresent(image) && { imageUrl: image }),
      prefix,
      text,
      query,
      url: `${landingPage()}?${query}&spt=${platform}`,
    },
    reportOut: () =>
      Share.reportShareOut(serial, String(imageId), '', '', getQueryString(query, 'sharetime'), platform),
  };
}

function logShareInfo(info: ShareInfo): ShareInfo {
  log('获得分享信息', info);
  return info;
}

/** Creates the title, the picture and the link for a share. The link leads back into the game. */
export class Share {
  static shareInfoList: ShareConfigEntry[] = [];
  /** Identifies the last shared picture for `checkValidShare`. 0 if there is none. */
  static ran = 0;

  /** Loads the configured share texts once per start. Until then, and if that fails, the stored copy is used. */
  static loadShareInfoList(): Promise<ShareConfigEntry[]> {
    return fetchShareList();
  }

  static async getShareImage(id: Id): Promise<ShareConfigEntry> {
    await Share.loadShareInfoList();
    const entry = entries().find(candidate => sameValue(candidate.id, id));
    if (!entry) throw `未找到指定分享图：${id}`;
    return entry;
  }

  /**
   * Picks a configured share entry at random by weight, and inserts the nickname. This changes the entry in `shareInfoList`.
   */
  static getShareInfo(nickName?: string): ShareConfigEntry | undefined {
    if (!entries().length) {
      log('分享配置未就绪，返回空');
      void Share.loadShareInfoList();
      return undefined;
    }
    const isProtected = Hack.appStatus?.level === '0';
    const entry = tableAlgorithm(
      entries().filter(candidate => !(isProtected && isIllegal(candidate))),
      'table',
    );
    if (!entry) return undefined;
    entry.text = withNickname(entry.text, nickName);
    log('获取随机分享内容成功', entry);
    return entry;
  }

  /**
   * Returns a copy of the request with the title and picture of the configured entry `imageId`. If there is no such entry, uses
   * a random one. If none is suitable, or `imageId` is 0, keeps the request's own title and picture.
   */
  static genShareInfo(request: ShareRequest): FilledShare {
    const prefix = titlePrefix();
    const own = { ...request, prefix, title: prefix + (request.title ?? ''), imageId: 0 };
    if (sameValue(request.imageId, 0)) {
      log('指定imageId == 0，则使用默认分享信息');
      return own;
    }
    const named = entries().find(entry => sameValue(entry.id, request.imageId));
    if (named) return fillFromEntry(named, own, '固定');
    const drawn = drawSuitableEntry(request);
    return drawn ? fillFromEntry(drawn, own, '随机') : own;
  }

  static checkFilter(entry: ShareConfigEntry, request: ShareRequest): boolean {
    const objection = reasonToReject(entry, request);
    if (objection) log('分享图', entry.id, objection);
    return !objection;
  }

  static genShareImage(backgroundUrl: string, innerUrl: string): Promise<string> {
    return composeSharePicture(backgroundUrl, innerUrl);
  }

  static getShareLink(serial?: Id, path = '/pages/index/index', params?: Fields, entryId?: Id): string {
    return `${path}?${Share.getShareQuery(serial, params, entryId)}`;
  }

  /** Returns the query with which the game starts for a player who opens the share. */
  static getShareQuery(serial?: Id, params?: Fields, entryId?: Id): string {
    return httpBuildQuery({
      ...fieldsOf(params),
      type: 'share',
      shareid: shareId(serial),
      userid: Account.getOpenId(),
      sharetime: now(),
      gameid: Env.gameId,
      ...(entryId && !sameValue(entryId, 0) ? { shareinfoid: entryId } : {}),
    });
  }

  static reportShareOut(
    serial?: Id,
    pictureId = '',
    singOrGroup = '',
    param1 = '',
    param2 = '',
    channel = '',
  ): void {
    report({
      task: '上报shareOut事件',
      url: gameLogUrl('shareOut'),
      params: () => ({
        share_char_id: shareId(serial),
        share_pic_id: pictureId,
        sing_or_group: singOrGroup,
        param1,
        param2,
        channel,
      }),
    });
  }

  static share(request: ShareRequest, platform?: string | null): ShareInfo {
    const { info, reportOut } = prepareShare(request, textOf(platform));
    reportOut();
    return info;
  }

  static commonShare(request: ShareRequest, platform: string | null = 'wx'): ShareInfo {
    return logShareInfo(Share.share(request, platform));
  }

  static commonAppShare(request: ShareRequest, platform?: string): ShareInfo {
    return logShareInfo(Share.share(request, platform));
  }

  /**
   * Adds `qrcodeUrl` to the share: the address of a QR code's picture if `fetch` is true, otherwise the address that the code
   * must contain.
   */
  static async shareWithQRCode(
    request: ShareRequest,
    platform = 'wx',
    fetch = false,
    options: Fields = { scale: 4 },
  ): Promise<ShareInfo> {
    const { info, reportOut } = prepareShare(request, platform);
    const shareIn = `${shareService()}/share/in.do?${info.query}&spt=${platform}&down_url=${landingPage()}`;
    try {
      info.qrcodeUrl = fetch ? await Share.fetchQRCode(encodeQueryValue(shareIn), options) : shareIn;
    } catch (error) {
      print('share with qrcode error: ', error);
    }
    reportOut();
    return info;
  }

  static commonAppShareWithQRCode(...share: Parameters<typeof Share.shareWithQRCode>): Promise<ShareInfo> {
    return Share.shareWithQRCode(...share).then(logShareInfo);
  }

  /** Returns the address of a QR code's picture. `target` must already be percent-encoded. */
  static async fetchQRCode(target: string, options: Fields = {}): Promise<string> {
    if (!target) return '';
    const params = { ...options, url: target };
    log('fetchQRCode 参数:', params);
    try {
      const reply = await get(`${shareService()}/qrcode/create.do`, params);
      log('获取二维码response--', reply);
      if (!sameValue(fieldsOf(reply).code, 0)) throw reply;
      log('获取二维码成功');
      return textOf(fieldsOf(reply).data);
    } catch (failure) {
      log('获取二维码失败', failure);
      throw failure;
    }
  }

  /**
   * On Android, changes the picture's address so that it leads to the photo service, which records whether somebody loads the
   * picture.
   */
  static genImagePath(address: string): string {
    if (!isOnAndroid()) return address;
    Share.ran = now();
    return `${address.replace(Env.cdnServer, Env.photoServer)}?openid=${Account.getOpenId()}&ran=${Share.ran}`;
  }

  /** Whether somebody has loaded the last shared picture. Rejects if that is unknown. */
  static async checkValidShare(): Promise<boolean> {
    if (!Share.ran || !isOnAndroid()) return Promise.reject();
    const { openid } = await waitForAccount('查询');
    const reply = await get(`${Env.photoServer}/check.php`, { openid, ran: Share.ran }).catch(
      (failure: unknown) => {
        log('photo check fail:', failure);
        throw failure;
      },
    );
    return isPresent(reply) && reply !== '' ? sameValue(reply, 1) : Promise.reject();
  }
}
