import { component, progressBar } from '../../kit.ts';

/** Shows how far the player is from the next god of dividends. */
export const ProgressBarInCenter = component('ProgressBarInCenter', {
  like: progressBar('gold', { width: 624, height: 36 }),
});
