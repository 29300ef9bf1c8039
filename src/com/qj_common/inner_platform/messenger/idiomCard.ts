import { loader } from '../../../../engine/index.ts';
import { ask, type HostImage, type HostPen, type MessengerApi } from '../../../../libs/other/tovik/index.ts';

const BACKGROUND = 'res/assets/other/shareBg.png';
const [WIDTH, HEIGHT] = [400, 320];
const columnAt = (index: number) => 65 + 80 * index;

/** Draws a picture of an idiom with the pronunciation above each character. Resolves with the path of a temporary file. */
export async function drawIdiomCard(wx: MessengerApi, characters: string, pinyin: string): Promise<string> {
  // Load the picture through the engine, which knows in which subpackage the file is.
  const background = (await loader.image(BACKGROUND)).source.resource as HostImage;
  const canvas = Object.assign(wx.createCanvas(), { width: WIDTH, height: HEIGHT });
  const pen = canvas.getContext('2d') as HostPen;
  pen.drawImage(background, 0, 0, WIDTH, HEIGHT);
  Object.assign(pen, { textAlign: 'center', textBaseline: 'top' });

  Object.assign(pen, { font: 'bold 55px SimSun', fillStyle: '#dd3e3e', strokeStyle: '#dd3e3e' });
  for (const [index, character] of [...characters].entries()) {
    pen.strokeText(character, columnAt(index), 145);
    pen.fillText(character, columnAt(index), 145);
  }
  Object.assign(pen, { font: 'bold 30px SimSun', fillStyle: '#000000' });
  for (const [index, word] of pinyin.split(' ').entries()) pen.fillText(word, columnAt(index), 90);

  const region = { x: 0, y: 0, width: WIDTH, height: HEIGHT, destWidth: WIDTH, destHeight: HEIGHT };
  const file = await ask<{ tempFilePath: string }>(callbacks =>
    canvas.toTempFilePath({ ...region, ...callbacks }),
  );
  return file.tempFilePath;
}
