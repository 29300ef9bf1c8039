import { DRAWN, FRIEND_STAGES, type FriendStage } from '../../def/friendStages.ts';
import { numberOf } from './numberOf.ts';

const VISITOR = '游客       ';

/** A friend whom the player has invited. */
export interface DiscipleData {
  openId: string;
  nickName: string;
  /** URI-encoded. */
  avatarUrl: string;
  UserLevel: number;
  /** His cash-outs. */
  RMDrawTimes: number;
  CreateTime: number;
  /** The first of his rewards that is not drawn; none when all are. */
  stage?: FriendStage;
}

export function readDisciple(entry: Record<string, unknown>): DiscipleData {
  const name = String(entry.nickName ?? 'null');
  return {
    openId: String(entry.openId ?? ''),
    nickName: name === 'null' ? VISITOR : name,
    avatarUrl: String(entry.avatarUrl ?? ''),
    UserLevel: numberOf(entry.UserLevel) ?? 0,
    RMDrawTimes: numberOf(entry.RMDrawTimes) ?? 0,
    // Without one the backend alone knows whether the account is old enough.
    CreateTime: numberOf(entry.CreateTime) ?? 0,
    stage: FRIEND_STAGES.find(({ tag }) => numberOf(entry[tag]) !== DRAWN),
  };
}
