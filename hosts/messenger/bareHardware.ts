/*
 * Serves the phone's hardware from memory, so that the simulated messenger can run without a
 * browser. It has neither `sound` nor `createMixer`, so sound players end their sounds by a timer
 * instead.
 */
import type { Services } from '../../services/index.ts';
import type { HostImage } from '../../src/engine/platform/messenger/MiniGameHost.ts';
import type { Later } from '../shell/Shell.ts';
import type { Hardware } from './Hardware.ts';

/**
 * Creates the simulated phone for headless tests. It draws nothing, its files are empty, and every picture is 500 x 400.
 * Requests go directly to the simulated services.
 */
export function bareHardware(
  services: Services,
  later: Later,
  storage: Hardware['storage'] = new Map(),
  screenHeight = 640,
): Hardware {
  return {
    screen: { screenWidth: 360, screenHeight, pixelRatio: 2, statusBarHeight: 20 },
    storage,
    send: transfer =>
      new Promise(resolve => {
        const answer = services.handle(transfer);
        // The promise stays pending, as for a server that doesn't reply. The time-out in
        // `dataCalls.ts` then ends the request.
        if (!answer) return;
        const deliver = () =>
          resolve({ status: answer.status, bytes: new TextEncoder().encode(answer.body).buffer });
        if (answer.delay) later(answer.delay, deliver);
        else deliver();
      }),
    readFile: async () => new ArrayBuffer(0),
    createCanvas: () => ({ width: 0, height: 0, getContext: () => ({}) }),
    createImage(read) {
      const image: HostImage = { src: '', width: 500, height: 400 };
      // Read one step later, so that the caller can first set `src`, `onload` and `onerror`.
      // Setting `src` again afterwards loads nothing.
      Promise.resolve()
        .then(() => read(image.src))
        .then(
          () => image.onload?.(),
          failure => image.onerror?.(failure),
        );
      return image;
    },
    loadFont: path => path,
  };
}
