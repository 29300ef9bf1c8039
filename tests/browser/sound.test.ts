import { expect, test } from 'vitest';
import { touchOn } from './fingers.ts';
import { openLobby } from './sampler.ts';
import { setHidden } from './visibility.ts';

const PATIENTLY = { timeout: 30_000 };

/** Runs in the page: all that goes to the speakers passes a meter too. */
function installMeter(): void {
  const samples = new Float32Array(2048);
  let meter: AnalyserNode | undefined;
  const { connect } = AudioNode.prototype;
  const connectWithMeter = function (this: AudioNode, target: AudioNode) {
    meter ??= this.context.createAnalyser();
    if (target === this.context.destination) Reflect.apply(connect, this, [meter]);
    return Reflect.apply(connect, this, [target]);
  };
  const hear = () => {
    if (!meter) return 'nothing started';
    meter.getFloatTimeDomainData(samples);
    if (samples.some(sample => sample !== 0)) return 'sound';
    return meter.context.state === 'running' ? 'silence' : 'locked';
  };
  Object.assign(AudioNode.prototype, { connect: connectWithMeter });
  Object.assign(window, { hear });
}

test('the music waits for the first touch, and is silent in the background', async () => {
  const { page, peek } = await openLobby({
    hasTouch: true,
    prepare: page => page.addInitScript(installMeter),
  });
  const heard = () => expect.poll(() => peek('hear()'), PATIENTLY);
  await heard().toBe('locked');

  const finger = await touchOn(page);
  await finger.down({ x: 180, y: 260 });
  await finger.up();
  await heard().toBe('sound');

  await setHidden(page, true);
  await heard().toBe('silence');
  await setHidden(page, false);
  await heard().toBe('sound');
});
