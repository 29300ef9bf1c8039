/*
 * Pins down which tags parseMarkup understands and which text runs result, also for overlapping,
 * unclosed and unknown tags.
 */
import { expect, test } from 'vitest';
import { parseMarkup, plainName } from './markup.ts';

const color = '#ff0000';

// Tags may overlap: closing b ends only bold, though color was opened later, so "c" keeps size and
// colour. Tags left open last to the end.
test.each([
  ['a[color=#FF0000]b[/color]c', [{ text: 'a' }, { text: 'b', color }, { text: 'c' }]],
  [`<font color='#ff0000' size="30">a</font>`, [{ text: 'a', color, size: 30 }]],
  ['<span color="#ff0000">a<br>b<br/>c<br /></span>', [{ text: 'a\nb\nc\n', color }]],
  [
    '[size=30]<b>a[color=#ff0000]b</b>c',
    [
      { text: 'a', size: 30, bold: true },
      { text: 'b', size: 30, bold: true, color },
      { text: 'c', size: 30, color },
    ],
  ],
  ['[color=#ff0000][当前等级Lv.3][/color]', [{ text: '[当前等级Lv.3]', color }]],
])('markup is turned into text runs: %s', (markup, runs) => {
  expect(parseMarkup(markup)).toEqual(runs);
});

test.each(["<img src='http://host/a.png'/>", '[url=a]b[/url]', 'a[/color]', '[size=9999]a', '1 < 2 <bold>'])(
  'unknown tags show as plain text: %s',
  text => {
    // A single run without any look proves that a rejected tag doesn't even split the text. The
    // size 9999 fails because it exceeds the limit of 200.
    expect(parseMarkup(text)).toEqual([{ text }]);
  },
);

test('markup in a player name has no effect on the text around it', () => {
  const name = plainName('[/color]<br>[size=90]');
  expect(parseMarkup(`[color=#ff0000]${name}[/color]!`)).toEqual([
    { text: '［/color]＜br>［size=90]', color },
    { text: '!' },
  ]);
});
