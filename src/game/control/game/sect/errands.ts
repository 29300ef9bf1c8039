// The player's visits to other sects and plunders of them. Both are called errands.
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
import { isAnyReplyAwaited, PendingRequests } from '../payout/PendingRequests.ts';
import { NO_ANSWER_TEXT } from '../payout/refusals.ts';
import { SectMgr } from '../SectMgr.ts';
import { gameTime, record } from '../save/access.ts';
import { SingleRequest } from '../shared/SingleRequest.ts';
import { Offer, showRewardComesLater } from '../videos/Offer.ts';
import { setCountedVideoHandler } from '../videos/videoReports.ts';

/** The values and functions in which visits and plunders differ. See `VISIT` and `PLUNDER`. */
export interface ErrandRules {
  /**
   * The name of this errand. Windows also pass it to `selectedPage` of buttons and list rows, to show the look for this errand.
   */
  kind: 'visit' | 'plunder';
  /** The field of `sectServerMessage` that counts today's visits or plunders. */
  counter: 'VisitCount' | 'RavenCount';
  perDay: number;
  /** The request type of the day's first errand, which is free. */
  freeType: number;
  parma: VideoParma;
  videoIds: Record<SectOrigin, number>;
  rewardIds: Record<SectOrigin, number>;
  /** Counts the errand in the save record, for the missions. */
  countInRecord(fields: typeof GameDataMgr.Inst): void;
  /** Picks whether the errand succeeds, and how many coins it brings. */
  drawOutcome(): { type: EnumInteractType; value?: number };
}

const PLUNDER_SUCCESS_CHANCE = 0.7;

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

/**
 * Returns what the player can do at another sect: visit it if it belongs to the same camp as their own, otherwise plunder it.
 * Undefined if the player has no sect.
 */
export function errandRulesByCamp(sectId: number): ErrandRules | undefined {
  const home = SectMgr.Inst.curSectConfig;
  if (!home) return undefined;
  return ConfigMgr.Inst.GetSectConfigById(sectId)?.difference === home.difference ? VISIT : PLUNDER;
}

/** `type` is an `EnumInteractType`. */
export function errandRulesOf(type: number): ErrandRules {
  return type === EnumInteractType.visit ? VISIT : PLUNDER;
}

const freeRequests = { visit: new SingleRequest(), plunder: new SingleRequest() };

/**
 * The day's free visit and free plunder, until the backend has confirmed them. Each of them raises `SectPoint`, the player's
 * contribution to the sect.
 */
const freeErrands = new PendingRequests('errand', {
  check: ({ before = 0 }, onOutcome, lost) =>
    SectMgr.Inst.reqSectServerMessage(
      // If the reply lacks `SectPoint`, treat the errand as not done. Otherwise the player could get its reward for nothing.
      ({ SectPoint }) => onOutcome(testNumber(SectPoint, points => points > before) ?? false),
      lost,
    ),
  onSuccess: ({ id, errand }) => rewardAndShowErrand(id === VISIT.freeType ? VISIT : PLUNDER, errand),
});

for (const rules of [VISIT, PLUNDER])
  setCountedVideoHandler(rules.parma, ({ errand }) => {
    rewardAndShowErrand(rules, errand);
    SectMgr.Inst.fetchSectDataUntilPointCounted();
  });

/**
 * The day of the last free visit and of the last free plunder. The backend's counter isn't enough, because it can be some
 * seconds out of date.
 */
const lastFreeDays = new Map<ErrandRules, number>();

/** Whether the next visit, or the next plunder, needs no video. The first of each per day is free. */
export function isNextErrandFree(rules: ErrandRules): boolean {
  const { sectServerMessage } = SectMgr.Inst;
  return sectServerMessage[rules.counter] === 0 && lastFreeDays.get(rules) !== record().loginTime;
}

/** Starts a visit or plunder. The player sees the result when the backend has counted the visit or plunder. */
export function startErrand(rules: ErrandRules, errand: SectErrand): void {
  const sect = SectMgr.Inst;
  const setOut = () => {
    if (isNextErrandFree(rules)) requestFreeErrand(rules, errand);
    else playErrandVideo(rules, errand);
  };
  if (sect.isPostKnown) {
    setOut();
    return;
  }
  let isAsking = true;
  const onAnswer = (isLost: boolean) => {
    isAsking = false;
    if (isLost) Notice.show(NO_ANSWER_TEXT);
    else setOut();
  };
  sect.reqSectServerMessage(() => onAnswer(false), onAnswer);
  showWaitingSign(() => isAsking);
}

/** Shows that the game waits for the backend. The sign also disappears when the player leaves the scene. */
function showWaitingSign(isWaiting: () => boolean): void {
  const scene = ViewMgr.Inst.currentScene;
  screens.WinLoading.instance.showWhile(() => isWaiting() && ViewMgr.Inst.currentScene === scene);
}

function requestFreeErrand(rules: ErrandRules, errand: SectErrand): void {
  const sect = SectMgr.Inst;
  const { freeType: id } = rules;
  const unanswered = () => freeErrands.pending.find(other => other.id === id);
  const { before = sect.sectServerMessage.SectPoint } = unanswered() ?? {};
  const refused = () => {
    // An earlier request might have succeeded. Its outcome will follow, so don't show an error yet.
    if (unanswered()) return;
    Notice.show('数据错误');
    sect.fetchSectDataWithRetry();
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
      unreadable: NO_ANSWER_TEXT,
      lost: NO_ANSWER_TEXT,
    },
  );
  showWaitingSign(() => freeErrands.isReplyAwaited);
}

function playErrandVideo(rules: ErrandRules, errand: SectErrand): void {
  const paid = { ...errand, isClick: false };
  new Offer().playVideo({
    id: rules.videoIds[errand.from],
    isSilent: true,
    watched(isClickAd) {
      paid.isClick = isClickAd;
      // The reply to this video's report is one of the awaited replies.
      showWaitingSign(isAnyReplyAwaited);
    },
    end: {
      parma: rules.parma,
      errand: paid,
      keepsChecking: true,
      failed(isLost) {
        if (isLost) showRewardComesLater();
      },
    },
  });
}

/** Pays and shows the result of a visit or plunder that the backend has counted. This can also happen after a restart. */
function rewardAndShowErrand(rules: ErrandRules, errand?: SectErrand): void {
  // This errand has raised the player's contribution to the sect. The higher value mustn't count as proof that another pending
  // errand has succeeded, too.
  freeErrands.raiseBaselineCounts();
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
