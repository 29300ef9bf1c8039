import { qj_common } from '../../../../com/index.ts';
import { record } from '../save/access.ts';
import { numberAt, readList } from '../shared/switchboard.ts';

/** The videos of each group of ad units, by their report ids, unless operations lists others. */
const VIDEO_GROUPS = [
  {
    id: 1,
    key: 'video_A',
    videos: [301, 404, 1701, 1801, 1802, 4601, 4704, 4707, 4708, 4709, 50000, 50003, 50004, 600000],
  },
  { id: 2, key: 'video_B', videos: [101, 201, 401, 3101, 3103, 3201, 604, 801, 5002, 5004] },
  {
    id: 3,
    key: 'video_C',
    videos: [105, 108, 3401, 3406, 3407, 3704, 4201, 4404, 4405, 4503, 4505, 4507, 4509, 4801, 4903, 6001],
  },
] as const;
const DAILY_VIDEO_LIMITS = [50, 21, 20];

/** What operations has switched on for this player. Values may come as numbers or as text. */
export class Switches {
  get newCashOutOpenFlag(): boolean {
    return numberAt('nextDayCash') === 1;
  }

  /** The five blessings. */
  isShowActive(): boolean {
    return numberAt('active') === 1;
  }

  get allServerAwardOpenFlag(): boolean {
    return numberAt('allServerAward') === 1;
  }

  get newPlayerWelfareOpenFlag(): boolean {
    return numberAt('newPlayerWelfare') === 1;
  }

  /** Reward dialogs offer more to who tries the app in the video's ad, with a voice. Never under the strongest protection. */
  get misleadVideoFlag(): boolean {
    if (!qj_common.platform.offersOtherApps) return false;
    const [isOn, aboveLevel, fromVideos] = numbersAt('guide_video') ?? [];
    if (numberAt('level') === 0 || !isOn || aboveLevel === undefined || fromVideos === undefined)
      return false;
    return record().level > aboveLevel && record().endVideoCount >= fromVideos;
  }

  getGroupId(reportId: number): 1 | 2 | 3 | null {
    return (
      VIDEO_GROUPS.find(({ key, videos }) => (numbersAt(key) ?? [...videos]).includes(reportId))?.id ?? null
    );
  }

  /** Videos allowed in a day: at index 0 those for a player short of coins, at 2 the jackpot's. */
  getFuncLimitCount(index: number): number {
    return numbersAt('video_restrictions')?.[index] ?? DAILY_VIDEO_LIMITS[index];
  }
}

function numbersAt(key: string): (number | undefined)[] | undefined {
  return readList(qj_common.config.text(key));
}
