import { FRIEND_STAGES, type FriendStage, PAID_TAG } from '../../def/friendStages.ts';
import { testNumber } from '../netvo/reply.ts';
import { nameOf } from './nameOf.ts';
import { numberOf } from './numberOf.ts';

const VISITOR_NAME = '游客       ';

/** A friend whom the player has invited. */
export interface DiscipleData {
  openId: string;
  nickName: string;
  /** The URI-encoded address of the friend's picture. */
  avatarUrl: string;
  UserLevel: number;
  /** How many withdrawals the friend has made. */
  RMDrawTimes: number;
  /** Whether the player has withdrawn each reward for this friend, by `cashId`. Undefined if the backend hasn't sent it. */
  drawn: Record<number, boolean | undefined>;
  /** The next reward for this friend. Undefined if all rewards were withdrawn. */
  stage?: FriendStage;
}

export function readDisciple(entry: Record<string, unknown>): DiscipleData {
  const drawn = Object.fromEntries(
    FRIEND_STAGES.map(({ cashId, tag }) => [cashId, testNumber(entry[tag], state => state === PAID_TAG)]),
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

export function withDrawn(friend: DiscipleData, { cashId }: FriendStage): DiscipleData {
  const drawn = { ...friend.drawn, [cashId]: true };
  return { ...friend, drawn, stage: nextStage(drawn) };
}
