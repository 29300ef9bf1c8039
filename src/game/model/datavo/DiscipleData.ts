import { qj_common } from '../../../com/index.ts';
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
    CreateTime: numberOf(entry.CreateTime) ?? qj_common.servertime.now,
    stage: FRIEND_STAGES.find(({ tag }) => numberOf(entry[tag]) !== DRAWN),
  };
}
