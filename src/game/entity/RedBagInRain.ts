import { fui_redBagInRain } from '../view/fui/game.ts';
import { Entity, EntityNameDef } from './Entity.ts';

/** A falling packet of the red-packet rain. The scene moves it and listens to it. */
export class RedBagInRain extends Entity {
  readonly entityName = EntityNameDef.RedBagInRain;

  Init(): void {
    this.showCentred(fui_redBagInRain.createInstance());
  }
}
