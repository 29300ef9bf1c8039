// Visit or plunder: which of them a sect is open to, and what it comes to once the player is back in the hall.
import { MathUtils } from '../../../../com/index.ts';
import { EnumInteractType } from '../../../def/EnumInteractType.ts';
import { GameDef } from '../../../def/GameDef.ts';
import { ReportDef } from '../../../def/ReportDef.ts';
import { SectOrigin } from '../../../def/SectOrigin.ts';
import { VideoParma } from '../../../def/VideoParma.ts';
import type { SectErrand } from '../../../model/datavo/entries.ts';
import { testNumber } from '../../../model/netvo/reply.ts';
import { CSSectLevelNetVO } from '../../../model/netvo/sect.ts';
import { Notice } from '../../../view/component/Notice.ts';
import { ConfigMgr } from '../../ConfigMgr.ts';
import { screens } from '../../screens.ts';
import { ViewMgr } from '../../ViewMgr.ts';
import { GameDataMgr } from '../GameDataMgr.ts';
import { LevelMgr } from '../LevelMgr.ts';
import { PendingRequests } from '../payout/PendingRequests.ts';
import { SectMgr } from '../SectMgr.ts';
import { gameTime, record } from '../save/access.ts';
import { Offer } from '../shared/Offer.ts';
import { SingleRequest } from '../shared/SingleRequest.ts';
import { whenCounted } from '../shared/videoReports.ts';

export interface ErrandRules {
  /** Buttons and rows call their pages so too. */
  kind: 'visit' | 'plunder';
  /** The backend's count of today. */
  counter: 'VisitCount' | 'RavenCount';
  perDay: number;
  /** The backend's word for the day's first, which is free. */
  freeType: number;
  parma: VideoParma;
  videoIds: Record<SectOrigin, number>;
  rewardIds: Record<SectOrigin, number>;
  /** Notes it in the saved record, for the missions. */
  countInRecord(fields: typeof GameDataMgr.Inst): void;
  drawOutcome(): { type: EnumInteractType; value?: number };
}

const PLUNDER_SUCCESS_CHANCE = 0.7;
const NO_ANSWER = '网络异常，请重试';

export const VISIT: ErrandRules = {
  kind: 'visit',
  counter: 'VisitCount',
  perDay: GameDef.Sect_dailyVisitMax,
  freeType: 2,
  parma: VideoParma.Visit,
  videoIds: {
    [SectOrigin.sect]: ReportDef.EVENT_SECT_VISIT_VIDEO,
    [SectOrigin.message]: ReportDef.EVENT_SECT_REVISIT_VIDEO,
  },
  rewardIds: {
    [SectOrigin.sect]: ReportDef.EVENT_SECT_VISIT_REWARD,
    [SectOrigin.message]: ReportDef.EVENT_SECT_REVISIT_REWARD,
  },
  countInRecord: fields => fields.setSect_dailyVisitCount(fields.getSect_dailyVisitCount() + 1),
  drawOutcome: () => ({ type: EnumInteractType.visit }),
};

export const PLUNDER: ErrandRules = {
  kind: 'plunder',
  counter: 'RavenCount',
  perDay: GameDef.Sect_dailyPlunderMax,
  freeType: 3,
  parma: VideoParma.Plunder,
  videoIds: {
    [SectOrigin.sect]: ReportDef.EVENT_SECT_PLUNDER_VIDEO,
    [SectOrigin.message]: ReportDef.EVENT_SECT_REPLUNDER_VIDEO,
  },
  rewardIds: {
    [SectOrigin.sect]: ReportDef.EVENT_SECT_PLUNDER_REWARD,
    [SectOrigin.message]: ReportDef.EVENT_SECT_REPLUNDER_REWARD,
  },
  countInRecord: fields => fields.setSect_dailyPlunderCount(fields.getSect_dailyPlunderCount() + 1),
  drawOutcome: () => {
    const base = LevelMgr.Inst.config.gold_video;
    return Math.random() < PLUNDER_SUCCESS_CHANCE
      ? { type: EnumInteractType.plunderSuccess, value: base * MathUtils.randomBetween(0.8, 1) }
      : { type: EnumInteractType.plunderFail, value: base * MathUtils.randomBetween(0.1, 0.2) };
  },
};

/** Sects of the player's camp are visited, the others plundered. Who has no sect can only join one. */
export function errandRulesAt(sectId: number): ErrandRules | undefined {
  const home = SectMgr.Inst.curSectConfig;
  if (!home) return undefined;
  return ConfigMgr.Inst.GetSectConfigById(sectId)?.difference === home.difference ? VISIT : PLUNDER;
}

/** The deed behind an `EnumInteractType`, the outcome that the save record keeps. */
export function errandRulesOf(type: number): ErrandRules {
  return type === EnumInteractType.visit ? VISIT : PLUNDER;
}

const freeRequests = { visit: new SingleRequest(), plunder: new SingleRequest() };

/**
 * Those that cost no video. Each visit and plunder adds to the contribution, which tells of them on the next day too, when the
 * counts have begun anew.
 */
const freeErrands = new PendingRequests('errand', {
  check: ({ before = 0 }, onOutcome, lost) =>
    SectMgr.Inst.reqSectServerMessage(
      // It brings money: no answer but one with the count proves it.
      ({ SectPoint }) => onOutcome(testNumber(SectPoint, points => points > before) ?? false),
      lost,
    ),
  onSuccess: ({ id, errand }) => completeErrand(id === VISIT.freeType ? VISIT : PLUNDER, errand),
});

for (const rules of [VISIT, PLUNDER])
  whenCounted(rules.parma, ({ errand }) => {
    completeErrand(rules, errand);
    SectMgr.Inst.requestPostUntilPointCounted();
  });

/** The days of the last free ones, by their `loginTime`: the backend's count may follow seconds later. */
const lastFreeDays = new Map<ErrandRules, number>();

/** The day's first is free, every later one costs a video. Either counts only when the backend says so. */
export function startErrand(rules: ErrandRules, errand: SectErrand): void {
  const sect = SectMgr.Inst;
  const setOut = () => {
    const isFree =
      sect.sectServerMessage[rules.counter] === 0 && lastFreeDays.get(rules) !== record().loginTime;
    if (isFree) requestFreeErrand(rules, errand);
    else playErrandVideo(rules, errand);
  };
  if (sect.isPostKnown) setOut();
  else sect.reqSectServerMessage(setOut, isLost => (isLost ? Notice.show(NO_ANSWER) : setOut()));
}

function requestFreeErrand(rules: ErrandRules, errand: SectErrand): void {
  const sect = SectMgr.Inst;
  const { freeType: id } = rules;
  const unanswered = () => freeErrands.pending.find(other => other.id === id);
  const { before = sect.sectServerMessage.SectPoint } = unanswered() ?? {};
  const refused = () => {
    // Unless an earlier request may have been heard.
    if (unanswered()) return;
    Notice.show('数据错误');
    sect.requestPostWithRetry();
  };
  const request = CSSectLevelNetVO.creat(id);
  freeErrands.requestPayment(
    freeRequests[rules.kind],
    request,
    { kind: 'errand', id, yuan: 0, before, errand },
    {
      beforeOutcome(error, reply) {
        if (error !== 0) return;
        lastFreeDays.set(rules, record().loginTime);
        sect.updateFromReply(reply);
      },
      paid() {},
      refused,
      unreadable: NO_ANSWER,
      lost: NO_ANSWER,
    },
  );
}

function playErrandVideo(rules: ErrandRules, errand: SectErrand): void {
  const paid = { ...errand, isClick: false };
  new Offer().playVideo({
    id: rules.videoIds[errand.from],
    isSilent: true,
    watched(isClickAd) {
      paid.isClick = isClickAd;
    },
    end: {
      parma: rules.parma,
      errand: paid,
      keepsChecking: true,
      failed(isLost) {
        if (isLost) Notice.show('网络不稳定，视频已看完，奖励稍后自动到账');
      },
    },
  });
}

/** The backend has counted it, be it that the app has ended since. */
function completeErrand(rules: ErrandRules, errand?: SectErrand): void {
  // It is among the contribution that will tell of the others.
  freeErrands.raiseCountsBefore();
  if (!errand) return;
  const { sectId, from, name: host, isClick = false, callBack } = errand;
  const sect = SectMgr.Inst;
  const outcome = rules.drawOutcome();
  const name = host || ConfigMgr.Inst.getRandomName();
  const isVideo = errand.isClick !== undefined;
  rules.countInRecord(GameDataMgr.Inst);
  sect.setSect_curContribution(sect.getSect_curContribution() + 1);
  sect.setSect_totalContribution(sect.getSect_totalContribution() + 1);
  const time = gameTime();
  sect.addSect_VisitPlunderMessageList({ time, sectId, type: outcome.type, name, contributionValue: 1 });
  ViewMgr.Inst.showWindow(screens.WinSectInteraction, { ...outcome, sectId, name, from, isClick, isVideo });
  callBack?.();
}
