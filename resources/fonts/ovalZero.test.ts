import { createCanvas, GlobalFonts } from '@napi-rs/canvas';
import { expect, test } from 'vitest';
import { FACES } from './faces.ts';
import { cutFont } from './index.ts';

test('the zero of the display font is round: its corners are empty, unlike those of 口', async () => {
  GlobalFonts.register(await cutFont(FACES.GameDisplay.file, 'sfnt'), 'Cut');
  const pen = createCanvas(200, 200).getContext('2d');
  pen.font = '100px Cut';
  const inkInCorners = (letter: string) => {
    const box = pen.measureText(letter);
    const [left, top] = [20 - box.actualBoundingBoxLeft, 150 - box.actualBoundingBoxAscent];
    const [right, bottom] = [20 + box.actualBoundingBoxRight, 150 + box.actualBoundingBoxDescent];
    pen.clearRect(0, 0, 200, 200);
    pen.fillText(letter, 20, 150);
    const corners = [left, right - 9].flatMap(x => [top, bottom - 9].map(y => [x, y] as const));
    return corners.map(([x, y]) =>
      pen.getImageData(x, y, 9, 9).data.some((value, at) => at % 4 === 3 && value > 128),
    );
  };
  expect([inkInCorners('口'), inkInCorners('0')]).toEqual([Array(4).fill(true), Array(4).fill(false)]);
});
