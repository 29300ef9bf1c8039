/*
 * Checks line breaking, measuring and text input in a headless engine that is started anew for
 * each case, so that loaded fonts and open fields don't carry over. The text tests read sizes
 * right after setting properties, and only the font that has to load needs frames in between. The
 * input tests act as player and keyboard through the host, then compare the field's value with the
 * state of the host's text field.
 */
import { readFileSync } from 'node:fs';
import { createRequire } from 'node:module';
import { expect, test, vi } from 'vitest';
import { freshEngine } from '../platform/headless/startHeadless.ts';

// No font is loaded here. Then a Chinese letter is as wide as the font size, and any other letter 0.55 times as wide.
test.each([
  ['一二三四五六七', ['一二三四五', '六七']],
  ['一二三四五，六', ['一二三四', '五，六']],
  ['一二三四（五）', ['一二三四', '（五）']],
  ['一二三18.88元', ['一二三', '18.88元']],
  ['open the box', ['open the', 'box']],
  ['abcdefghijkl', ['abcdefghi', 'jkl']],
  ['一\r\n\n二', ['一', '', '二']],
])('the text %j is broken into the lines %j', async (words, lines) => {
  const { Text } = (await freshEngine()).engine;
  // At size 20, a Chinese letter is 20 wide and any other letter 11. Five Chinese letters fill the
  // 100 exactly, and nine Latin ones take 99.
  const text = Object.assign(new Text({ size: 20 }), { width: 100, wrap: true, text: words });
  expect(text.lines).toEqual(lines);
  expect([text.width, text.height]).toEqual([100, lines.length * 25]);
});

test('the size of a text is known at once, even with mixed font sizes, and has no gap after the last letter', async () => {
  const { Text } = (await freshEngine()).engine;
  const text = new Text({ size: 20, letterSpacing: 2 });
  text.runs = [{ text: '红包' }, { text: '元', size: 40 }];
  // The width is 20 + 2 + 20 + 2 + 40 = 84. The largest letter sets the line height, 40 * 1.25 =
  // 50.
  expect([text.width, text.height, text.text]).toEqual([84, 50, '红包元']);
});

test('letters are measured with their font as soon as it has been loaded', async () => {
  const path = '@expo-google-fonts/zcool-kuaile/400Regular/ZCOOLKuaiLe_400Regular.ttf';
  const { host, engine } = await freshEngine({
    files: () => readFileSync(createRequire(import.meta.url).resolve(path)),
  });
  const widthOf = (text: string) => Object.assign(new engine.Text({ font: ['Trial'] }), { text }).width;
  expect(widthOf('i')).toBe(widthOf('W'));
  engine.loader.load([{ url: 'res/fonts/Trial.ttf', kind: 'font' }]);
  await host.advance(20);
  expect(widthOf('i')).toBeLessThan(widthOf('W') / 2);
});

async function openField(settings: object = {}) {
  const { host, engine } = await freshEngine();
  const field = engine.stage.addChild(new engine.TextInput());
  Object.assign(field, { width: 200, height: 50 }, settings);
  // Apply the settings before this tap, because the field reads `editable` and passes `multiline`
  // and `digitsOnly` to the host when it opens.
  host.tap(10, 10);
  return { host, field };
}

test.each([
  [{ digitsOnly: true, maxLength: 4 }, '1a2-345', '1234'],
  [{ maxLength: 2 }, '好😀啊', '好😀'],
  [{ maxLength: 4 }, ' 123X', '123X'],
  [{}, 'a\nb', 'ab'],
  [{ multiline: true }, 'a\nb', 'a\nb'],
])('a text field with the settings %j turns the input %j into %j', async (settings, typed, kept) => {
  const { host, field } = await openField(settings);
  const change = vi.fn();
  field.on('change', change);
  host.type(typed);
  // This input already has its final form, so it must not cause a second event.
  host.type(kept);
  expect([field.text, change.mock.calls.length]).toEqual([kept, 1]);
});

test("the phone's text field closes after a tap elsewhere or when its text is removed from the screen, and doesn't open for a text that can't be edited", async () => {
  const { host, field } = await openField();
  host.press(500, 500);
  expect(host.textField).toBeDefined();
  host.release(500, 500);
  expect(host.textField).toBeUndefined();
  field.focus();
  field.removeFromParent();
  // Removal closes nothing by itself. The field notices it in a check that runs once per frame.
  await host.advance(20);
  expect(host.textField).toBeUndefined();
  expect((await openField({ editable: false })).host.textField).toBeUndefined();
});

test('leaving a text field removes superfluous spaces, and later input from the keyboard is ignored', async () => {
  const { host, field } = await openField();
  const { typed } = host.textField!;
  typed('a\u2006bc 1 ');
  host.tap(500, 500);
  expect(field.text).toBe('abc 1');
  // Empty the value first. Otherwise the late input would equal it, and a wrong write would go
  // unnoticed.
  field.text = '';
  typed('abc 1');
  expect(field.text).toBe('');
});
