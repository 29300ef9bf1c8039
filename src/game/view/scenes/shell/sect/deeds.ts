// What a visit or a plunder comes to, once the player is back in the hall.
import { MathUtils } from '../../../../../com/index.ts';
import { GameDataMgr } from '../../../../control/game/GameDataMgr.ts';
import { LevelMgr } from '../../../../control/game/LevelMgr.ts';
import { QJCommonMgr } from '../../../../control/game/QJCommonMgr.ts';
import { SectMgr } from '../../../../control/game/SectMgr.ts';
import { ViewMgr } from '../../../../control/ViewMgr.ts';
import { EnumInteractType } from '../../../../def/EnumInteractType.ts';
import { ReportDef } from '../../../../def/ReportDef.ts';
import { SectOrigin } from '../../../../def/SectOrigin.ts';
import { VideoParma } from '../../../../def/VideoParma.ts';
import WinSectInteraction from '../../../windows/sect/WinSectInteraction.ts';
import { Offer } from '../../../windows/shared/Offer.ts';

export interface Errand {
  sectId: number;
  from: SectOrigin;
  /** Of the host. */
  name?: string | null;
  /** Runs when the deed is done and its story shows. */
  callBack?: (() => void) | null;
}

export interface Deed {
  kind: 'visit' | 'plunder';
  /** The backend's count of today. */
  counter: 'VisitCount' | 'RavenCount';
  parma: VideoParma;
  videoIds: Record<SectOrigin, number>;
  /** Notes it in the saved record, for the missions. */
  count(fields: typeof GameDataMgr.Inst): void;
  draw(): { type: EnumInteractType; value?: number };
}

const PLUNDER_SUCCEEDS = 0.7;

export const VISIT: Deed = {
  kind: 'visit',
  counter: 'VisitCount',
  parma: VideoParma.Visit,
  videoIds: {
    [SectOrigin.sect]: ReportDef.EVENT_SECT_VISIT_VIDEO,
    [SectOrigin.message]: ReportDef.EVENT_SECT_REVISIT_VIDEO,
  },
  count: fields => fields.setSect_dailyVisitCount(fields.getSect_dailyVisitCount() + 1),
  draw: () => ({ type: EnumInteractType.visit }),
};

export const PLUNDER: Deed = {
  kind: 'plunder',
  counter: 'RavenCount',
  parma: VideoParma.Plunder,
  videoIds: {
    [SectOrigin.sect]: ReportDef.EVENT_SECT_PLUNDER_VIDEO,
    [SectOrigin.message]: ReportDef.EVENT_SECT_REPLUNDER_VIDEO,
  },
  count: fields => fields.setSect_dailyPlunderCount(fields.getSect_dailyPlunderCount() + 1),
  draw: () => {
    const base = LevelMgr.Inst.config.gold_video;
    return Math.random() < PLUNDER_SUCCEEDS
      ? { type: EnumInteractType.plunderSuccess, value: base * MathUtils.randomBetween(0.8, 1) }
      : { type: EnumInteractType.plunderFail, value: base * MathUtils.randomBetween(0.1, 0.2) };
  },
};

/** The day's first is free, every later one costs a video. Either counts only when the backend says so. */
export function settle(deed: Deed, errand: Errand): void {
  const sect = SectMgr.Inst;
  if (sect.sectServerMessage[deed.counter] === 0) {
    sect.reqFreeDeed(deed.kind, () => finish(deed, errand, false));
    return;
  }
  new Offer().video({
    id: deed.videoIds[errand.from],
    silent: true,
    end: { parma: deed.parma },
    accepted: () => sect.reqSectServerMessage(() => finish(deed, errand, true)),
  });
}

function finish(deed: Deed, { sectId, from, name, callBack }: Errand, isVideo: boolean): void {
  const sect = SectMgr.Inst;
  const isClick = QJCommonMgr.isClickVideo && sect.sectServerMessage[deed.counter] !== 0;
  deed.count(GameDataMgr.Inst);
  sect.setSect_curContribution(sect.getSect_curContribution() + 1);
  sect.setSect_totalContribution(sect.getSect_totalContribution() + 1);
  ViewMgr.Inst.showWindow(WinSectInteraction, { ...deed.draw(), sectId, name, from, isClick, isVideo });
  callBack?.();
}
