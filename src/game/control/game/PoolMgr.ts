import { trace } from '../../../com/index.ts';
import { pools, Skeleton, SkeletonTemplate } from '../../../engine/index.ts';
import { LoadDef } from '../../def/LoadDef.ts';

const PLAYBACK_RATE = 1.2;

/**
 * Reuses the animation objects of one effect. Loads the effect file in advance, so that the animation can start without a
 * delay.
 */
class EffectPool {
  private _template?: SkeletonTemplate;

  constructor(
    private readonly _url: string,
    private readonly _name: string,
  ) {}

  async load(): Promise<void> {
    try {
      this._template = await SkeletonTemplate.load(this._url);
    } catch {
      trace(`error ${this._name} load`);
    }
  }

  take(): Skeleton | undefined {
    if (!this._template) return undefined;
    const skeleton = pools.takeFree<Skeleton>(this._url) ?? new Skeleton(this._template);
    skeleton.rate = PLAYBACK_RATE;
    return skeleton;
  }

  give(skeleton?: Skeleton): void {
    if (!skeleton) return;
    skeleton.stop();
    pools.give(this._url, skeleton);
  }
}

/**
 * Provides three frequent effects: the flash and the coins of a tap, and the burst of a red packet. The getters return
 * undefined until the effect's file has loaded.
 */
export class PoolMgr {
  private static _inst: PoolMgr | undefined;

  static get Inst(): PoolMgr {
    PoolMgr._inst ??= new PoolMgr();
    return PoolMgr._inst;
  }

  private readonly _click = new EffectPool(LoadDef.Sk_dianjijiaqiang, '_clickSkeTemplet');
  private readonly _clickMoney = new EffectPool(LoadDef.Sk_dianjimaoqian, '_clickMoneytemplet');
  private readonly _redBagBoom = new EffectPool(LoadDef.Sk_zha, '_redBagBoomtemplet');

  InitClickSke(): void {
    void this._click.load();
  }

  getClickSke(): Skeleton | undefined {
    const skeleton = this._click.take();
    skeleton?.scale.set(1);
    return skeleton;
  }

  returnClickSke(skeleton?: Skeleton): void {
    this._click.give(skeleton?.offAll());
  }

  InitClickMoneySke(): void {
    void this._clickMoney.load();
  }

  getClickMoneySke(): Skeleton | undefined {
    return this._clickMoney.take();
  }

  returnClickMoneySke(skeleton?: Skeleton): void {
    this._clickMoney.give(skeleton);
  }

  InitRedBagBoomSke(): void {
    void this._redBagBoom.load();
  }

  getRedBagBoomSke(): Skeleton | undefined {
    return this._redBagBoom.take();
  }

  returnRedBagBoomSke(skeleton?: Skeleton): void {
    this._redBagBoom.give(skeleton);
  }
}
