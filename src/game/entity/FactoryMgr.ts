/*
 * Creates entities and keeps a separate pool for each kind. A request first looks for a waiting
 * entity that isn't loading, and builds a new one if there is none. A new entity doesn't enter its
 * pool until it is returned, so one that is never returned is never used again.
 */
import { Car } from './Car.ts';
import { DropBase } from './DropBase.ts';
import { type Entity, EntityNameDef } from './Entity.ts';
import { Hero } from './Hero.ts';
import { RedBagInRain } from './RedBagInRain.ts';

const CLASSES = { Car, Hero, DropBase, RedBagInRain } satisfies Record<EntityNameDef, new () => Entity>;

type EntityOf<Name extends EntityNameDef> = InstanceType<(typeof CLASSES)[Name]>;

/** Keeps unused entities in pools. Call `Reset` on every entity that you take from here. */
export class FactoryMgr {
  private static _inst: FactoryMgr | undefined;

  static get Inst(): FactoryMgr {
    FactoryMgr._inst ??= new FactoryMgr();
    return FactoryMgr._inst;
  }

  /**
   * Sets, not lists: an entity that is returned twice still has one entry, so two callers can't
   * get it.
   */
  private readonly _instPool = new Map<EntityNameDef, Set<Entity>>();

  GetCar(): Car {
    return this.getOneFromPool(EntityNameDef.Car);
  }

  GetHero(): Hero {
    return this.getOneFromPool(EntityNameDef.Hero);
  }

  GetDropBase(): DropBase {
    return this.getOneFromPool(EntityNameDef.DropBase);
  }

  GetRedBagInRain(): RedBagInRain {
    return this.getOneFromPool(EntityNameDef.RedBagInRain);
  }

  /**
   * Takes the first entity that isn't loading, in the order in which they were returned. Those
   * that are loading stay in the pool for a later request.
   */
  getOneFromPool<Name extends EntityNameDef>(name: Name): EntityOf<Name> {
    const pool = this._poolOf(name);
    const free = [...pool].find(entity => !entity.isLoading);
    if (!free) return this.createOne(name);
    pool.delete(free);
    return free as EntityOf<Name>;
  }

  createOne<Name extends EntityNameDef>(name: Name): EntityOf<Name> {
    const entity = new CLASSES[name]();
    entity.Init();
    return entity as EntityOf<Name>;
  }

  /** Puts an entity back into its pool. Remove the entity from its parent before, and call `Dispose` afterwards. */
  ReturnToPool(entity: Entity): void {
    this._poolOf(entity.GetEntityName()).add(entity);
  }

  private _poolOf(name: EntityNameDef): Set<Entity> {
    if (!this._instPool.has(name)) this._instPool.set(name, new Set());
    return this._instPool.get(name)!;
  }
}
