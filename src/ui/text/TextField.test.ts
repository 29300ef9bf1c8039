/*
 * Checks how a text fits its box, how variables are filled in and what an input field accepts. The
 * table cases build a scene with a single text, set its content and compare what the text reports
 * right after its layout. The expected widths count each Chinese letter as wide as its font size,
 * which is 20 unless markup or shrinking changes it.
 */
import { expect, test, vi } from 'vitest';
import { stageWith } from '../../../tests/ui/stageWith.ts';
import type { InputField, TextData, TextField } from '../index.ts';

async function field(data: Partial<TextData>, text = '') {
  const { child } = await stageWith({
    main: {
      width: 720,
      height: 1280,
      children: [{ kind: 'text', name: 'it', style: 'body', x: 100, width: 100, height: 26, ...data }],
    },
  });
  child<TextField>('it').text = text;
  return child<TextField>('it');
}

// The box is 100 wide, so five letters fit and six need 120. Shrinking six gives 20 * 100 / 120,
// about 16.7. Eight still need 128 at size 16; five of them take 80 and leave room for "…". With
// wrapping, 16 is the first whole size at which six letters share one line, because 100 / 0.8 =
// 125 holds 120. Centred growth moves x by (100 - 120) / 2, from 100 to 90.
test.each<[string, Partial<TextData>, string, Partial<TextField>]>([
  ['fits', {}, '一二三四五', { overflows: false, drawnFontSize: 20 }],
  ['overflows', {}, '一二三四五六', { overflows: true }],
  ['shrinks', { shrinkTo: 16 }, '一二三四五六', { overflows: false, textWidth: expect.closeTo(100) }],
  [
    'shrinks to its smallest font size',
    { shrinkTo: 16 },
    '一二三四五六七八',
    { overflows: true, drawnFontSize: 16 },
  ],
  [
    'is cut',
    { shrinkTo: 16, ellipsis: true },
    '一二三四五六七八',
    { overflows: false, shownText: '一二三四五…' },
  ],
  ['wraps and leaves its box', { wrap: true }, '一二三四五六', { overflows: true }],
  [
    'shrinks before it wraps',
    { wrap: true, shrinkTo: 12 },
    '一二三四五六',
    { overflows: false, drawnFontSize: 16 },
  ],
  [
    'grows down',
    { wrap: true, autoSize: 'height' },
    '一二三四五六',
    { width: 100, height: expect.closeTo(51) },
  ],
  [
    'grows evenly to both sides',
    { autoSize: 'both', align: 'center' },
    '一二三四五六',
    { x: 90, width: 120 },
  ],
  [
    'shows markup as formatting',
    { rich: true },
    '[size=40]一[/size]二',
    { shownText: '一二', textWidth: 60 },
  ],
  ['shows markup unchanged if it is plain', {}, '[b]一', { shownText: '[b]一' }],
])(
  "a text's length and settings decide how it is shown (result: the text %s)",
  async (_what, data, text, seen) => {
    expect(await field(data, text)).toMatchObject(seen);
  },
);

test('after a long text has shrunk, a short one has the full font size again', async () => {
  const text = await field({ shrinkTo: 16, ellipsis: true }, '一二三四五六七八');
  // Each layout starts again at scale 1 with the whole text, so neither the smaller scale nor the
  // cut carries over.
  text.text = 12;
  expect(text).toMatchObject({ shownText: '12', drawnFontSize: 20 });
});

test('if the variable {idx} in the text of a label is set twice, the label shows the latest value', async () => {
  const text = await field({}, '第{idx}题');
  text.setVar('idx', 1);
  // As a plain replacement string, "$&" would insert the matched "{idx}". It stays literal because
  // the layout passes a function to replaceAll.
  text.setVar('idx', '$&2');
  expect(text.shownText).toBe('第$&2题');
});

test('an input field accepts only digits up to its maximum length, and nothing while it is not editable', async () => {
  const { child, tap, host } = await stageWith({
    main: {
      width: 720,
      height: 1280,
      children: [
        {
          kind: 'input',
          name: 'code',
          style: 'body',
          width: 200,
          height: 60,
          maxLength: 4,
          digitsOnly: true,
        },
      ],
    },
  });
  const code = child<InputField>('code');
  const changed = vi.fn();
  code.on('change', changed);
  code.editable = false;
  tap(code);
  expect(code.focused).toBe(false);
  code.editable = true;
  tap(code);
  // The letter has to go before the limit counts: cutting first would leave "1a23" and so only
  // "123".
  host.type('1a23456');
  expect(code.text).toBe('1234');
  expect(changed).toHaveBeenCalled();
});
