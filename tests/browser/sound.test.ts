import { expect, test } from 'vitest';
import { touchOn } from './fingers.ts';
import { waitUntil } from './page.ts';
import { openSamplerLobby } from './sampler.ts';
import { setHidden } from './visibility.ts';

/** Runs in the page. Measures all sound that goes to the speakers. Defines `hear()`, which tells whether there is any. */
function installMeter(): void {
  const samples = new Float32Array(2048);
  const meters = new Map<BaseAudioContext, AnalyserNode>();
  const { connect } = AudioNode.prototype;
  const connectWithMeter = function (this: AudioNode, target: AudioNode) {
    const { context } = this;
    const meter = meters.get(context) ?? context.createAnalyser();
    meters.set(context, meter);
    if (target === context.destination) Reflect.apply(connect, this, [meter]);
    return Reflect.apply(connect, this, [target]);
  };
  const isHeard = (meter: AnalyserNode) => {
    meter.getFloatTimeDomainData(samples);
    return samples.some(sample => sample !== 0);
  };
  const hear = () => {
    if (!meters.size) return 'nothing started';
    if ([...meters.values()].some(isHeard)) return 'sound';
    return [...meters.keys()].every(({ state }) => state === 'running') ? 'silence' : 'locked';
  };
  Object.assign(AudioNode.prototype, { connect: connectWithMeter });
  Object.assign(window, { hear });
}

/** Runs in the page. Simulates a browser that allows only one audio context. */
function refuseSecondContext(): void {
  const Native = window.AudioContext;
  window.AudioContext = class extends Native {
    constructor(options?: AudioContextOptions) {
      super(options);
      window.AudioContext = class {
        constructor() {
          throw new DOMException('There is one already', 'NotSupportedError');
        }
      } as never;
    }
  };
}

test.each([
  ['two audio contexts', () => {}],
  ['one audio context', refuseSecondContext],
])(
  'with %s, the music starts at the first touch, and is silent while the page is in the background',
  async (_, restrict) => {
    const { page, peek } = await openSamplerLobby({
      hasTouch: true,
      prepare: async page => {
        await page.addInitScript(installMeter);
        await page.addInitScript(restrict);
      },
    });
    const heard = () => expect.poll(() => peek('hear()'));
    await heard().toBe('locked');

    const finger = await touchOn(page);
    await finger.down({ x: 180, y: 260 });
    await finger.up();
    await heard().toBe('sound');

    await setHidden(page, true);
    await heard().toBe('silence');
    await setHidden(page, false);
    await heard().toBe('sound');
  },
);

test('if the music file arrives incomplete, it is requested once more', async () => {
  let asked = 0;
  await openSamplerLobby({
    prepare: page =>
      page.route(/bgm\.mp3/, async route => {
        const whole = await (await route.fetch()).body();
        await route.fulfill({ body: asked++ ? whole : whole.subarray(0, whole.length / 10) });
      }),
  });
  await expect.poll(() => asked).toBe(2);
});

test('if the download of the music stalls, it is repeated and the music plays', async () => {
  let asked = 0;
  const { page, peek } = await openSamplerLobby({
    hasTouch: true,
    prepare: async page => {
      await page.addInitScript(installMeter);
      await page.route(/bgm\.mp3/, route => (asked++ ? route.continue() : undefined));
    },
  });
  const finger = await touchOn(page);
  await finger.down({ x: 180, y: 260 });
  await finger.up();
  // Stop the game's time at the second request. Otherwise, that download would run into the time-out, too.
  await waitUntil(async () => {
    await peek('player.advance(1000)');
    return asked > 1;
  });
  await expect.poll(() => peek('hear()')).toBe('sound');
});
