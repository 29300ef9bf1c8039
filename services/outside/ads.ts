import type { Actions } from '../action.ts';

interface Ads {
  /** The number of the player's group. Each group can get other ads. */
  tag: number;
  videos: number;
  taps: number;
}

export const newAds = (): Ads => ({ tag: 6, videos: 0, taps: 0 });

export const adTagActions: Actions = {
  'MiniVideoTag/data/requestTag/v1': ({ player }) => ({ code: player.ads.tag }),
};

export const videoReportActions: Actions = {
  'VideoTimeReport/data/report.action': ({ player: { ads }, params }) => {
    ads.videos++;
    if (params.clickTime === '1') ads.taps++;
    return { error: 0 };
  },
};
