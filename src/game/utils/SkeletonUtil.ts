import { browser, callSafely, Skeleton, SkeletonTemplate } from '../../engine/index.ts';

/** Caches skeleton data for the mini-games, which load it before it is needed. */
export class SkeletonUtil {
  private static readonly _templetDic = new Map<string, SkeletonTemplate>();

  static loadTemplet(url: string, onDone?: () => void): void {
    if (SkeletonUtil._templetDic.has(url)) {
      onDone?.();
      return;
    }
    SkeletonTemplate.load(url).then(
      template => {
        SkeletonUtil._templetDic.set(url, template);
        if (onDone) callSafely(onDone);
      },
      () => browser.alert(`load templet:${url}error!`),
    );
  }

  static getSkeleton(url: string, index = 0): Skeleton | undefined {
    const template = SkeletonUtil._templetDic.get(url);
    if (!template) browser.alert(`Templet is not loaded, skin = ${url}`);
    return template && new Skeleton(template, index);
  }

  static destroySkeleton(skeleton?: Skeleton | null): void {
    skeleton?.destroy();
  }
}
