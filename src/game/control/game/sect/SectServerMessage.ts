import type { Reply } from '../../../model/netvo/reply.ts';
import { copyNumbers } from '../../../model/netvo/reply.ts';

export enum UpState {
  tooFewPoints = 0,
  mayAdvance = 1,
  highestPost = 2,
}

/** What the backend knows of the player's post. These values stand until it has answered. */
export class SectServerMessage {
  error = 0;
  /** The post, a row of the table of posts. */
  SectLevel = 1;
  /** Contribution toward the next post, and how much of it that takes. */
  SectPoint = 0;
  LevelUpSectPoint = 50;
  UpState = UpState.tooFewPoints;
  /** 0: the post's reward can be drawn. */
  CanDraw = 1;
  /** That reward, in cents. */
  DrawMoney = 0;
  /** The player's own visits and plunders of today. */
  VisitCount = 0;
  RavenCount = 0;
  /** Yuan in the extra red packet. */
  WorthyMoney = 0;
  /** 1: it can be drawn. */
  WorthyDrawState = -1;

  /** What the reply leaves out stays as it was. */
  static of(reply: Reply, known = new SectServerMessage()): SectServerMessage {
    return copyNumbers(Object.assign(new SectServerMessage(), known), reply);
  }
}
