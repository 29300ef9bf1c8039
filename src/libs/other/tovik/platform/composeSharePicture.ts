/*
 * Composes a share picture on a canvas of the background's size and exports it to a temporary
 * file.
 */
import { drawRoundRect } from '../utils/drawRoundRect.ts';
import type { HostImage, HostPen } from './MessengerApi.ts';
import { ask, wx } from './messenger.ts';

function loadImage(address: string): Promise<HostImage> {
  return new Promise((resolve, reject) => {
    const image = wx().createImage();
    // The handlers are set before `src`, so that a picture that loads at once isn't missed.
    image.onload = () => resolve(image);
    image.onerror = reject;
    image.src = address;
  });
}

/** Draws a picture with a frame onto a background. Resolves with the path of a temporary file. Works only in the messenger. */
export async function composeSharePicture(backgroundUrl: string, innerUrl: string): Promise<string> {
  const [background, inner] = await Promise.all([loadImage(backgroundUrl), loadImage(innerUrl)]);
  const { width, height } = background;
  const canvas = Object.assign(wx().createCanvas(), { width, height });
  const context = canvas.getContext('2d') as HostPen;
  // The inner picture is a square sized by the height alone. A background of 1000 × 800 gives x =
  // 100, y = 240 and side = 320, with a frame value of 8 below.
  const [x, y, side] = [0.1 * width, 0.3 * height, 0.4 * height];
  context.drawImage(background, 0, 0, width, height);
  context.drawImage(inner, x, y, side, side);
  drawRoundRect(context, x, y, side, side, 10, 0.01 * height);
  const { tempFilePath } = await ask<{ tempFilePath: string }>(callbacks => canvas.toTempFilePath(callbacks));
  return tempFilePath;
}
