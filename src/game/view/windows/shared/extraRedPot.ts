import type { VideoEnd } from '../../../control/game/QJCommonMgr.ts';
import { SectMgr } from '../../../control/game/SectMgr.ts';
import { ExtraRedType } from '../../../def/ExtraRedType.ts';
import { VideoParma } from '../../../def/VideoParma.ts';
import { turtlePot } from '../later.ts';

export interface ExtraRedPot {
  /** Tells how many yuan it holds, as soon as that is known. */
  read(show: (money: number) => void): void;
  /** Has the backend count a video for it, and then offers the packet if it is full. */
  videoEnd: VideoEnd;
}

const POTS: Partial<Record<ExtraRedType, ExtraRedPot>> = {
  [ExtraRedType.Zongmen]: {
    read: show =>
      SectMgr.Inst.reqSectServerMessage(() => show(SectMgr.Inst.sectServerMessage?.WorthyMoney ?? 0)),
    videoEnd: {
      parma: VideoParma.Work,
      callBack: () => SectMgr.Inst.reqSectServerMessage(() => SectMgr.Inst.showExtraRed()),
    },
  },
  [ExtraRedType.Diewugui]: {
    read: show => turtlePot.read(show),
    videoEnd: { parma: VideoParma.TurtleOther, callBack: () => turtlePot.afterVideo() },
  },
};

/** The extra red packet of a kind, if it is one that doubled rewards help to fill. */
export function extraRedPot(kind: ExtraRedType | undefined): ExtraRedPot | undefined {
  return kind === undefined ? undefined : POTS[kind];
}
