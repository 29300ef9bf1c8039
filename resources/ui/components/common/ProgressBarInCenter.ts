import { component, progressBar } from '../../kit.ts';

/** The way to a dividend god. */
export const ProgressBarInCenter = component('ProgressBarInCenter', {
  like: progressBar('gold', { width: 624, height: 36 }),
});
