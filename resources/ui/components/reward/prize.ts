// Parts that all dialogs about won coins or money use.
import {
  type Child,
  COLOR,
  note,
  type Options,
  piece,
  sum,
  type TextOptions,
  through,
  transition,
  well,
} from '../../kit.ts';

/** Moves the prize up and makes it smaller on these pages, because they show two lines about the video. */
export const raisedOn =
  (controller: string, ...pages: string[]) =>
  (y: number, scale = 1): Options['when'] => ({
    [controller]: Object.fromEntries(pages.map(page => [page, { y, scale }])),
  });

export const coinSum = (options: TextOptions): Child =>
  sum('0', { y: 566, size: 84, width: 540, color: COLOR.coins, pivot: 'center', ...options });

export const VIDEO_FIELD: Options = { y: 624, width: 552, height: 88 };
export const VIDEO_LINES: TextOptions = { y: 624, size: 22, width: 520, height: 76, lines: 2, rich: true };

/** Two lines that tell what the player gets for tapping the ad. */
export function aboutTheVideo(lead: string, bonus: string, options: Options): Child {
  const words = `${lead}[color=#FF4962][size=30]${bonus}[/size][/color]！`;
  const children = { field: well(), title: note(words, { ...VIDEO_LINES, y: 44 }) };
  return piece(
    { width: VIDEO_FIELD.width, height: VIDEO_FIELD.height, children },
    { ...VIDEO_FIELD, ...options },
  );
}

export const TRY_THE_AD = '观看视频，下载并体验广告产品15秒<br/>可获得';
export const TRIED_THE_AD = '您点击下载了，视频广告中的产品<br/>获得了';

/** The amount drops into the dialog just after the dialog has opened. */
export const arriving = (amount: string) =>
  transition({
    [amount]: {
      scale: [
        [0, 0.4],
        [80, 0.4],
        [300, 1.22, 'quadOut'],
        [480, 1, 'sineInOut'],
      ],
      alpha: through([0.2, 1], 160),
    },
  });
