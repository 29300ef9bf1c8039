import { trace } from '../../../com/index.ts';
import { pools, Skeleton, SkeletonTemplate } from '../../../engine/index.ts';
import { LoadDef } from '../../def/LoadDef.ts';

const RATE = 1.2;

/** One effect that is played so often that no tap may wait for its file. */
class EffectPool {
  private template?: SkeletonTemplate;

  constructor(
    private readonly url: string,
    private readonly name: string,
  ) {}

  async load(): Promise<void> {
    try {
      this.template = await SkeletonTemplate.load(this.url);
    } catch {
      trace(`error ${this.name} load`);
    }
  }

  take(): Skeleton | undefined {
    if (!this.template) return undefined;
    const skeleton = pools.takeFree<Skeleton>(this.url) ?? new Skeleton(this.template);
    skeleton.rate = RATE;
    return skeleton;
  }

  give(skeleton?: Skeleton): void {
    if (!skeleton) return;
    skeleton.stop();
    pools.give(this.url, skeleton);
  }
}

/** The tap flash, the coins of a tap and the burst of a red packet. Before its file is in, an effect gives no player. */
export class PoolMgr {
  private static _inst: PoolMgr | undefined;

  static get Inst(): PoolMgr {
    PoolMgr._inst ??= new PoolMgr();
    return PoolMgr._inst;
  }

  private readonly click = new EffectPool(LoadDef.Sk_dianjijiaqiang, '_clickSkeTemplet');
  private readonly clickMoney = new EffectPool(LoadDef.Sk_dianjimaoqian, '_clickMoneytemplet');
  private readonly redBagBoom = new EffectPool(LoadDef.Sk_zha, '_redBagBoomtemplet');

  InitClickSke(): void {
    this.click.load();
  }

  getClickSke(): Skeleton | undefined {
    const skeleton = this.click.take();
    skeleton?.scale.set(1);
    return skeleton;
  }

  returnClickSke(skeleton?: Skeleton): void {
    this.click.give(skeleton?.offAll());
  }

  InitClickMoneySke(): void {
    this.clickMoney.load();
  }

  getClickMoneySke(): Skeleton | undefined {
    return this.clickMoney.take();
  }

  returnClickMoneySke(skeleton?: Skeleton): void {
    this.clickMoney.give(skeleton);
  }

  InitRedBagBoomSke(): void {
    this.redBagBoom.load();
  }

  getRedBagBoomSke(): Skeleton | undefined {
    return this.redBagBoom.take();
  }

  returnRedBagBoomSke(skeleton?: Skeleton): void {
    this.redBagBoom.give(skeleton);
  }
}
