/*
 * Checks how value and maximum become the length of the bar and the words of the title.
 * `progressBar` builds a component of 220 px with a bar whose full length is 200 px, so a share of
 * 0.29 must give 58 px.
 */
import { expect, test } from 'vitest';
import { stageWith } from '../../../tests/ui/stageWith.ts';
import type { ProgressBar, ProgressData, TextField, TitleType } from '../index.ts';

async function progressBar(progress?: ProgressData) {
  const { main, child, host } = await stageWith({
    main: {
      kind: 'progress',
      width: 220,
      height: 40,
      progress,
      children: [
        { kind: 'image', name: 'bar', picture: 'fill', y: 10, width: 200, height: 20, growX: 1 },
        { kind: 'text', name: 'title', style: 'body' },
      ],
    },
  });
  return { progress: main as ProgressBar, bar: child('bar'), title: child<TextField>('title'), host };
}

// Percentages are cut, not rounded up: 0.99999 shows 99.99%. A value above the maximum fills the
// bar but reads back unchanged.
test.each<[number, number, TitleType, number, string]>([
  [0.29, 1, 0, 58, '29%'],
  [250, 1000, 1, 50, '250/1000'],
  [2, 3, 4, 133.333, '66.66%'],
  [0.99999, 1, 4, 199.998, '99.99%'],
  [7, 5, 4, 200, '100%'],
  [0, 0, 0, 0, '0%'],
  [Number.NaN, 5, 0, 0, '0%'],
])(
  'a progress bar at %d of %d with title type %d is filled to %d px and shows the text "%s"',
  async (value, max, titleType, width, words) => {
    const { progress, bar, title } = await progressBar({ titleType });
    progress.value = value;
    progress.max = max;
    expect(bar.width).toBeCloseTo(width);
    expect([title.text, progress.value]).toEqual([words, value]);
  },
);

test('tweenValue fills a progress bar gradually until another value is set', async () => {
  const { progress, bar, host } = await progressBar();
  progress.tweenValue(100, 2000);
  await host.advance(1000);
  // A precision of -1 accepts a difference of less than 5 px.
  expect(bar.width).toBeCloseTo(100, -1);
  progress.value = 10;
  await host.advance(2000);
  expect(bar.width).toBe(20);
});

test('the full length of a progress bar grows with the component, and an upright bar fills from below', async () => {
  const wide = await progressBar({ value: 50 });
  wide.progress.width = 420;
  // The component grew by 200 px, so the full length is 400 px and half of it is 200 px.
  expect(wide.bar.width).toBe(200);
  const { bar } = await progressBar({ value: 25, fill: 'up' });
  // A quarter of 20 px is 5 px. The lower edge stays at 30 px, so y is 25.
  expect([bar.y, bar.width, bar.height]).toEqual([25, 200, 5]);
});
