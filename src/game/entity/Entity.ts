import { Node } from '../../engine/index.ts';
import type { Component } from '../../ui/index.ts';

/** The kinds of entities. Each kind has its own pool. */
export enum EntityNameDef {
  RedBagInRain = 'RedBagInRain',
  DropBase = 'DropBase',
  Car = 'Car',
  Hero = 'Hero',
}

/**
 * An object on the stage that is kept in a pool and used again. Each subclass has its own `Reset`, which prepares it for the
 * next use.
 */
export abstract class Entity extends Node {
  abstract readonly entityName: EntityNameDef;
  /** True while the entity loads its picture. Meanwhile, the pool doesn't hand out this entity. */
  isLoading = false;

  /** Runs once, right after the constructor. */
  abstract Init(): void;

  /** Runs when the entity returns to its pool. */
  Dispose(): void {}

  GetEntityName(): EntityNameDef {
    return this.entityName;
  }

  /** Shows the UI component, with its centre at the entity's position. */
  protected showCentred(view: Component): void {
    this.addChild(view.displayObject);
    this.setSize(view.width, view.height);
    this.pivot.set(view.width / 2, view.height / 2);
  }
}
