import { fui_redBagInRain } from '../view/fui/game.ts';
import { Entity, EntityNameDef } from './Entity.ts';

/** A falling packet in the red-packet rain. The scene moves the packet and handles taps on it. */
export class RedBagInRain extends Entity {
  readonly entityName = EntityNameDef.RedBagInRain;

  Init(): void {
    this.showCentred(fui_redBagInRain.createInstance());
  }
}
