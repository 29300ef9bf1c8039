// The differences between the three cash games: pinball, turtle tower and cattle lasso.
import { qj_common } from '../../../../com/index.ts';
import { EnumRedBagChangeType } from '../../../def/EnumRedBagChangeType.ts';
import { EventDef } from '../../../def/EventDef.ts';
import { ExtraRedType } from '../../../def/ExtraRedType.ts';
import { ReportDef } from '../../../def/ReportDef.ts';
import { VideoParma } from '../../../def/VideoParma.ts';
import type { CSBaseNetVO } from '../../../model/netvo/CSBaseNetVO.ts';
import {
  CSCattleDrawNetVO,
  CSCattleNetVO,
  CSPelletDrawNetVO,
  CSPelletNetVO,
  CSTortoiseDrawNetVO,
  CSTortoiseNetVO,
} from '../../../model/netvo/miniGames.ts';
import type { GameEvent } from '../../event/EventMgr.ts';
import type { MiniGameServerMessage } from './MiniGameServerMessage.ts';

/** What a withdrawal request asks for. The backend expects these ids. */
export enum CashId {
  prize = 1,
  milestone = 2,
  extraPacket = 3,
}

export interface CashGameTerms {
  kind: ExtraRedType;
  changeEvent: GameEvent;
  initialState: Partial<MiniGameServerMessage>;
  stateRequest(type: number): CSBaseNetVO;
  drawRequest(cashId: CashId): CSBaseNetVO;
  video: { parma: VideoParma; dailyCounter?: 'DailyCattleVideoCount' | 'DailyHoodleVideoCount' };
  exchange: { type: number; change: EnumRedBagChangeType; report?: number };
  milestone: {
    /** If true, the milestone can't be claimed while its prize is 0. */
    needsPrize: boolean;
    /**
     * For players who must bind an account first. If true, a window asks them to do so, and they must tap again to claim the
     * prize. If false, the withdrawal continues by itself after the binding.
     */
    needsNewTapAfterBinding?: boolean;
    /** A toast for players who have already claimed today's prize. */
    takenText?: string;
    reportOfClaim?: number;
    reportOfPayout?: number;
  };
  extraPacket: { title: string; refusedText: string; reportOfDraw?: number };
}

export const CATTLE: CashGameTerms = {
  kind: ExtraRedType.Cattle,
  changeEvent: EventDef.Game_Cattle_ServerMessageChange,
  initialState: { topCashTag: 0 },
  stateRequest: CSCattleNetVO.creat,
  drawRequest: CSCattleDrawNetVO.creat,
  video: { parma: VideoParma.Cattle, dailyCounter: 'DailyCattleVideoCount' },
  exchange: { type: 3, change: EnumRedBagChangeType.cattleChangeTime },
  milestone: {
    needsPrize: true,
    takenText: '今日领取次数已达上限，请明日再来',
    reportOfClaim: ReportDef.EVENT_CATTLE_GETVIDEOCASH,
  },
  extraPacket: {
    title: '恭喜获得套牛红包',
    refusedText: '提现次数已达上限，请稍后再试',
    reportOfDraw: ReportDef.EVENT_CATTLE_PROGCASH,
  },
};

export const PINBALL: CashGameTerms = {
  kind: ExtraRedType.Tanqiu,
  changeEvent: EventDef.Game_Hoodle_ServerMessageChange,
  initialState: { index: 1, value: 1 },
  stateRequest: CSPelletNetVO.creat,
  drawRequest: CSPelletDrawNetVO.creat,
  video: { parma: VideoParma.Hoodle, dailyCounter: 'DailyHoodleVideoCount' },
  exchange: { type: 2, change: EnumRedBagChangeType.hoodleChangeTime },
  milestone: {
    needsPrize: false,
    needsNewTapAfterBinding: true,
    reportOfPayout: ReportDef.EVENT_HOODLE_GETVIDEOCASH,
  },
  extraPacket: { title: '恭喜获得弹球红包', refusedText: '提现失败' },
};

export const TURTLE: CashGameTerms = {
  kind: ExtraRedType.Diewugui,
  changeEvent: EventDef.Game_Turtle_ServerMessageChange,
  initialState: { rewardType: 1, index: 1 },
  stateRequest: CSTortoiseNetVO.creat,
  drawRequest: CSTortoiseDrawNetVO.creat,
  video: { parma: VideoParma.Turtle },
  exchange: {
    type: 2,
    change: EnumRedBagChangeType.turtleChangeTime,
    report: ReportDef.EVENT_TURTLE_REDDEALCOUNT,
  },
  milestone: { needsPrize: true, reportOfPayout: ReportDef.EVENT_TURTLE_GETVIDEOCASH },
  extraPacket: { title: '恭喜获得叠乌龟红包', refusedText: '提现失败' },
};

export function reportIfDefined(id: number | undefined, value?: string): void {
  if (id) qj_common.tovik.reportEvent(id, value);
}
