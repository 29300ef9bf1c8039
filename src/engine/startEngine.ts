/*
 * Connects a platform to the engine: selects it, subscribes to the device's events and then hands
 * over the callbacks through which frames, input and size changes arrive.
 */
import { device } from './host/device.ts';
import { native } from './host/native.ts';
import { input } from './input/input.ts';
import { usePlatform } from './platform/current.ts';
import { type Platform, STAGE_WIDTH } from './platform/Platform.ts';
import { sound } from './sound/sound.ts';
import { stage } from './stage/stage.ts';
import { clock } from './time/clock.ts';
import { timers } from './time/timers.ts';
import { tweens } from './time/tweens.ts';

/** Starts the engine. From then on, the platform reports each frame, touch and key to the engine. */
export function startEngine(platform: Platform): void {
  usePlatform(platform);
  native.connect();
  device.on('hide', input.cancelPress, input);
  // Both events call the same method, so the volumes are applied again on hiding and on returning.
  for (const event of ['hide', 'show']) device.on(event, sound.applyVolumes, sound);
  platform.start({
    stage,
    frame,
    idle: ms => clock.pass(ms),
    resize,
    pointer: (phase, x, y, id) => input.handlePointer(phase, x, y, id),
    wheel: (x, y, delta) => input.wheel(x, y, delta),
    keyUp: (keyCode, ctrlKey) => stage.emit('keyup', { keyCode, ctrlKey }),
    setForeground: foreground => device.setForeground(foreground),
  });
}

function frame(ms: number): void {
  // The clock goes first, then timers, then tweens, so timer callbacks run before the tweens of
  // the same frame are updated.
  clock.beginFrame(ms);
  timers.update();
  tweens.update();
}

function resize(stageHeight: number): void {
  // Only the height varies. Set it before the event, so that listeners on the device find the new
  // size.
  stage.setSize(STAGE_WIDTH, stageHeight);
  device.emit('resize');
}
