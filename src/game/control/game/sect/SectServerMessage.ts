import type { Reply } from '../../../model/netvo/reply.ts';
import { copyNumbers } from '../../../model/netvo/reply.ts';

export enum UpState {
  tooFewPoints = 0,
  mayAdvance = 1,
  highestPost = 2,
}

/** The player's sect data from the backend. These are the default values until the first reply. */
export class SectServerMessage {
  error = 0;
  /** The player's rank (post) in the sect. This is the `id` of a row in the table `SectAdvanced`. */
  SectLevel = 1;
  /** The player's contribution to the sect, and how much of it the next rank requires. */
  SectPoint = 0;
  LevelUpSectPoint = 50;
  UpState = UpState.tooFewPoints;
  /** 0 (not 1) if the player can withdraw the cash for reaching a new rank. */
  CanDraw = 1;
  /** The cash for the new rank, in cents. */
  DrawMoney = 0;
  /** How many visits and plunders the player has made today. */
  VisitCount = 0;
  RavenCount = 0;
  /** The yuan in the player's red packet for watching videos in the sect's windows. */
  WorthyMoney = 0;
  /** 1 if this red packet is full and can be withdrawn. */
  WorthyDrawState = -1;

  /** Reads a reply. Values that the reply doesn't contain stay the same. */
  static of(reply: Reply, known = new SectServerMessage()): SectServerMessage {
    return copyNumbers(Object.assign(new SectServerMessage(), known), reply);
  }
}
