// Visit or plunder: which of them a sect is open to, and what it comes to once the player is back in the hall.
import { MathUtils } from '../../../../com/index.ts';
import { EnumInteractType } from '../../../def/EnumInteractType.ts';
import { GameDef } from '../../../def/GameDef.ts';
import { ReportDef } from '../../../def/ReportDef.ts';
import { SectOrigin } from '../../../def/SectOrigin.ts';
import { VideoParma } from '../../../def/VideoParma.ts';
import { Notice } from '../../../view/component/Notice.ts';
import { ConfigMgr } from '../../ConfigMgr.ts';
import { screens } from '../../screens.ts';
import { ViewMgr } from '../../ViewMgr.ts';
import { GameDataMgr } from '../GameDataMgr.ts';
import { LevelMgr } from '../LevelMgr.ts';
import { SectMgr } from '../SectMgr.ts';
import { gameTime, record, store } from '../save/access.ts';
import type { Reward } from '../save/owed.ts';
import { Offer } from '../shared/Offer.ts';
import { reportVideoEnd, type VideoEnd } from '../shared/videoReports.ts';

export interface Errand {
  sectId: number;
  from: SectOrigin;
  /** Of the host. */
  name?: string | null;
  /** Runs when the deed is done and its story shows. */
  callBack?: (() => void) | null;
}

/** What the story tells, and pays. */
export interface Outcome extends Reward {
  type: EnumInteractType;
  /** The coins of a plunder. */
  value?: number;
  sectId: number;
  name: string;
  from: SectOrigin;
  /** The player tapped the ad of the video. */
  isClick: boolean;
  isVideo: boolean;
}

export interface Deed {
  /** Buttons and rows call their pages so too. */
  kind: 'visit' | 'plunder';
  /** The backend's count of today. */
  counter: 'VisitCount' | 'RavenCount';
  perDay: number;
  parma: VideoParma;
  videoIds: Record<SectOrigin, number>;
  rewardIds: Record<SectOrigin, number>;
  /** Notes it in the saved record, for the missions. */
  count(fields: typeof GameDataMgr.Inst): void;
  draw(): { type: EnumInteractType; value?: number };
}

const PLUNDER_SUCCEEDS = 0.7;

export const VISIT: Deed = {
  kind: 'visit',
  counter: 'VisitCount',
  perDay: GameDef.Sect_dailyVisitMax,
  parma: VideoParma.Visit,
  videoIds: {
    [SectOrigin.sect]: ReportDef.EVENT_SECT_VISIT_VIDEO,
    [SectOrigin.message]: ReportDef.EVENT_SECT_REVISIT_VIDEO,
  },
  rewardIds: {
    [SectOrigin.sect]: ReportDef.EVENT_SECT_VISIT_REWARD,
    [SectOrigin.message]: ReportDef.EVENT_SECT_REVISIT_REWARD,
  },
  count: fields => fields.setSect_dailyVisitCount(fields.getSect_dailyVisitCount() + 1),
  draw: () => ({ type: EnumInteractType.visit }),
};

export const PLUNDER: Deed = {
  kind: 'plunder',
  counter: 'RavenCount',
  perDay: GameDef.Sect_dailyPlunderMax,
  parma: VideoParma.Plunder,
  videoIds: {
    [SectOrigin.sect]: ReportDef.EVENT_SECT_PLUNDER_VIDEO,
    [SectOrigin.message]: ReportDef.EVENT_SECT_REPLUNDER_VIDEO,
  },
  rewardIds: {
    [SectOrigin.sect]: ReportDef.EVENT_SECT_PLUNDER_REWARD,
    [SectOrigin.message]: ReportDef.EVENT_SECT_REPLUNDER_REWARD,
  },
  count: fields => fields.setSect_dailyPlunderCount(fields.getSect_dailyPlunderCount() + 1),
  draw: () => {
    const base = LevelMgr.Inst.config.gold_video;
    return Math.random() < PLUNDER_SUCCEEDS
      ? { type: EnumInteractType.plunderSuccess, value: base * MathUtils.randomBetween(0.8, 1) }
      : { type: EnumInteractType.plunderFail, value: base * MathUtils.randomBetween(0.1, 0.2) };
  },
};

/** Sects of the player's camp are visited, the others plundered. Who has no sect can only join one. */
export function deedAt(sectId: number): Deed | undefined {
  const home = SectMgr.Inst.curSectConfig;
  if (!home) return undefined;
  return ConfigMgr.Inst.GetSectConfigById(sectId)?.difference === home.difference ? VISIT : PLUNDER;
}

/** The deed behind an `EnumInteractType`, the outcome that the save record keeps. */
export function deedOf(type: number): Deed {
  return type === EnumInteractType.visit ? VISIT : PLUNDER;
}

const offer = new Offer();

const isPaid = ({ kind }: Deed) => record().sect_paidDeeds[kind] !== undefined;
const isAsked = ({ kind }: Deed) => record().sect_askedDeeds[kind] === true;

/** The day's first is free, every later one costs a video. Either counts only when the backend says so. */
export function carryOut(deed: Deed, errand: Errand): void {
  const sect = SectMgr.Inst;
  const before = sect.sectServerMessage[deed.counter];
  const doneFreely = () => finish(deed, errand, false);
  const done = () => finish(deed, errand, true);
  if (before === 0) sect.reqFreeDeed(deed.kind, doneFreely, () => findOut(deed, before, doneFreely));
  // The backend has counted it, but the app ended before the answer.
  else if (isAsked(deed)) doneFreely();
  else if (isPaid(deed)) reportVideoEnd(endOf(deed, before, done));
  else
    offer.video({
      id: deed.videoIds[errand.from],
      silent: true,
      repeats: true,
      watched(isClickAd) {
        record().sect_paidDeeds[deed.kind] = isClickAd;
        store();
      },
      end: endOf(deed, before, done),
    });
}

function endOf(deed: Deed, before: number, done: () => void): VideoEnd {
  return {
    parma: deed.parma,
    callBack() {
      done();
      SectMgr.Inst.awaitServerMessage();
    },
    failed: () => findOut(deed, before, done),
  };
}

/** The latest errand of each deed whose answer was lost. The backend may have counted it. */
const doubts = new Map<Deed, () => void>();

function findOut(deed: Deed, before: number, done: () => void): void {
  const sect = SectMgr.Inst;
  doubts.set(deed, () => {
    if (sect.sectServerMessage[deed.counter] > before) done();
    else if (isPaid(deed)) Notice.show('网络不稳定，本次未能完成，下次无需再看视频');
    else Notice.show('网络异常，请重试');
  });
  sect.awaitServerMessage(settleDoubts);
}

function settleDoubts(): void {
  const settled = [...doubts.values()];
  doubts.clear();
  for (const settle of settled) settle();
}

function finish(deed: Deed, { sectId, from, name: host, callBack }: Errand, isVideo: boolean): void {
  // Another errand may have been carried out in its place while an answer was missing.
  if (!(isVideo ? isPaid(deed) : isAsked(deed))) return;
  const sect = SectMgr.Inst;
  const { sect_paidDeeds, sect_askedDeeds } = record();
  const isClick = (isVideo && sect_paidDeeds[deed.kind]) ?? false;
  const outcome = deed.draw();
  const name = host || ConfigMgr.Inst.getRandomName();
  delete (isVideo ? sect_paidDeeds : sect_askedDeeds)[deed.kind];
  deed.count(GameDataMgr.Inst);
  sect.setSect_curContribution(sect.getSect_curContribution() + 1);
  sect.setSect_totalContribution(sect.getSect_totalContribution() + 1);
  const time = gameTime();
  sect.addSect_VisitPlunderMessageList({ time, sectId, type: outcome.type, name, contributionValue: 1 });
  ViewMgr.Inst.showWindow(screens.WinSectInteraction, { ...outcome, sectId, name, from, isClick, isVideo });
  callBack?.();
}
