import { trace, traceError } from '../../com/index.ts';
import {
  callSafely,
  type FileRequest,
  loader,
  type Node,
  Skeleton,
  SkeletonTemplate,
} from '../../engine/index.ts';
import { ConfigMgr } from '../control/ConfigMgr.ts';
import { EventMgr } from '../control/event/EventMgr.ts';
import { EventDef } from '../def/EventDef.ts';
import { LoadDef } from '../def/LoadDef.ts';

export const skeletonFiles = (url: string): FileRequest[] => [
  { url, kind: 'bytes' },
  { url: url.replace(/\.sk$/, '.png'), kind: 'image' },
];

/** Builds addresses of skeletons, creates animations, and caches skeleton data as templates. */
export class AniMgr {
  static readonly templetsDic = new Map<string, SkeletonTemplate>();

  static urlRole(level: number, extension = '.sk'): string {
    return `${LoadDef.GAME_ANI}role/${ConfigMgr.Inst.GetLevelConfigByLevel(level)?.icon}${extension}`;
  }

  static urlWife(skin: string): string {
    return AniMgr.urlSubPkg(skin, 'wife');
  }

  static urlSubPkg(name: string, folder: string): string {
    return `${LoadDef.GAME_ANI}${folder}/${name}.sk`;
  }

  static urlLeveUpAni(name: string, extension = '.sk'): string {
    return `${LoadDef.GAME_ANI}levelUpAni/${name}${extension}`;
  }

  /** Creates an animation, and adds it to `parent`. The animation stays empty until its file has loaded. */
  static createAni(
    x: number,
    y: number,
    url: string,
    parent?: Node | null,
    autoPlay = false,
    loop = true,
  ): Skeleton {
    const skeleton = new Skeleton();
    skeleton.position.set(x, y);
    parent?.addChild(skeleton);
    return skeleton.load(url, () => (autoPlay ? skeleton.play(0, { loop }) : skeleton.stop()));
  }

  static loadAni4Templet(url: string): void {
    if (AniMgr.templetsDic.has(url)) trace('[log] 已经存在此动画模板：', url);
    else void AniMgr.doloadAni(url);
  }

  static async doloadAni(url: string, onParsed?: () => void): Promise<void> {
    const arrived = await Promise.all(skeletonFiles(url).map(loadOrSendError));
    if (arrived.includes(false)) return;
    try {
      AniMgr.templetsDic.set(url, await SkeletonTemplate.load(url));
    } catch {
      trace('[log Ani] 动画模板解析失败:', url);
      return;
    }
    if (onParsed) callSafely(onParsed);
    EventMgr.Inst.SendEvent(EventDef.RES_ANIPARSED, url);
  }

  static createAniByTemplet(url: string, loadIfMissing = false, onParsed?: () => void): Skeleton | null {
    const template = AniMgr.getTemplet(url);
    if (template) return new Skeleton(template);
    if (loadIfMissing) void AniMgr.doloadAni(url, onParsed);
    return null;
  }

  static getTemplet(url: string): SkeletonTemplate | undefined {
    return AniMgr.templetsDic.get(url);
  }

  static clearAniRes(url: string, destroyTemplet = true): void {
    if (destroyTemplet) AniMgr.templetsDic.delete(url);
    for (const file of skeletonFiles(url)) loader.release(file.url);
  }
}

async function loadOrSendError(file: FileRequest): Promise<boolean> {
  try {
    await loader.load([file]);
    return true;
  } catch {
    const figure = (['role', 'wife'] as const).find(kind => file.url.includes(kind));
    if (!figure) return false;
    traceError(`AniMgr::doloadAni=>${figure}加载异常`, file.url);
    EventMgr.Inst.SendEvent(figure === 'role' ? EventDef.RES_ROLE_ERR : EventDef.RES_WIFE_ERR, file.url);
    return false;
  }
}
