import { FRIEND_STAGES, type FriendStage, PAID_TAG } from '../../def/friendStages.ts';
import { shown } from '../netvo/reply.ts';
import { nameOf } from './nameOf.ts';
import { numberOf } from './numberOf.ts';

const VISITOR_NAME = '游客       ';

/** A friend whom the player has invited. */
export interface DiscipleData {
  openId: string;
  nickName: string;
  /** URI-encoded. */
  avatarUrl: string;
  UserLevel: number;
  /** His cash-outs. */
  RMDrawTimes: number;
  /** Whether a reward was drawn, by its `cashId`. Undefined where the entry doesn't say. */
  drawn: Record<number, boolean | undefined>;
  /** The first of his rewards that is not drawn; none when all are. */
  stage?: FriendStage;
}

export function readDisciple(entry: Record<string, unknown>): DiscipleData {
  const drawn = Object.fromEntries(
    FRIEND_STAGES.map(({ cashId, tag }) => [cashId, shown(entry[tag], state => state === PAID_TAG)]),
  );
  return {
    openId: String(entry.openId ?? ''),
    nickName: nameOf(entry.nickName, VISITOR_NAME),
    avatarUrl: String(entry.avatarUrl ?? ''),
    UserLevel: numberOf(entry.UserLevel) ?? 0,
    RMDrawTimes: numberOf(entry.RMDrawTimes) ?? 0,
    drawn,
    stage: nextStage(drawn),
  };
}

const nextStage = (drawn: DiscipleData['drawn']) => FRIEND_STAGES.find(({ cashId }) => !drawn[cashId]);

/** The same friend after a reward was paid. */
export function withDrawn(friend: DiscipleData, { cashId }: FriendStage): DiscipleData {
  const drawn = { ...friend.drawn, [cashId]: true };
  return { ...friend, drawn, stage: nextStage(drawn) };
}
