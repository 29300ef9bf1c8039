import { Node } from '../../engine/index.ts';
import type { Component } from '../../ui/index.ts';

/** The keys of the entities' pools. */
export enum EntityNameDef {
  RedBagInRain = 'RedBagInRain',
  DropBase = 'DropBase',
  Car = 'Car',
  Hero = 'Hero',
}

/** A thing on the stage that is built once and then used again and again. Each kind has its own `Reset`. */
export abstract class Entity extends Node {
  abstract readonly entityName: EntityNameDef;
  /** An entity that still loads its picture is not handed out. */
  isLoading = false;

  /** Once, right after construction. */
  abstract Init(): void;

  /** When it goes back to its pool. */
  Dispose(): void {}

  GetEntityName(): EntityNameDef {
    return this.entityName;
  }

  /** Shows the component, with its centre on the entity's position. */
  protected showCentred(view: Component): void {
    this.addChild(view.displayObject);
    this.setSize(view.width, view.height);
    this.pivot.set(view.width / 2, view.height / 2);
  }
}
