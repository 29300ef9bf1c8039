/*
 * Connects the game to the simulated device: most calls read the hardware or the host's fields,
 * and listeners are registered directly on the signals in `host.events`. The keyboard is only a
 * text kept here, which the shell changes through `typed` and the game through `showKeyboard` and
 * `updateKeyboard`. Canvases, pictures, sounds and workers are created on request.
 */
import type { HostCanvas, HostMixer } from '../../src/engine/platform/messenger/MiniGameHost.ts';
import type { Callbacks, Fields, MessengerWorker } from '../../src/libs/other/tovik/index.ts';
import { answer, refuse, Signal } from './answers.ts';
import { InnerAudio } from './InnerAudio.ts';
import type { Messenger } from './Messenger.ts';
import { menuButtonOn } from './menuButton.ts';

/** How long the keyboard takes to close. Meanwhile, another text field can open it again. */
const KEYBOARD_CLOSING_MS = 300;

/**
 * Simulates the messenger's functions for the device, touches, keyboard, pictures and sounds, and for leaving and returning to
 * the game.
 */
export function deviceCalls(host: Messenger) {
  const { hardware, events } = host;

  function createCanvas() {
    const toTempFilePath: HostCanvas['toTempFilePath'] = call =>
      answer(call, () => ({ tempFilePath: 'wxfile://tmp/canvas.png' }));
    // Extends the hardware's own canvas instead of wrapping it, so the first one is still the
    // screen.
    return Object.assign(hardware.createCanvas(), { toTempFilePath });
  }

  function createWebAudioContext(): HostMixer {
    // `createMixer` exists here, because the game is offered this function only if the hardware
    // has it. The host keeps the mixer so that `interruptSound` can suspend it.
    host.mixer = hardware.createMixer!();
    return host.mixer;
  }

  /** Simulates a worker in the game's own thread. Messages are copied, as they are between real threads. */
  function createWorker(path: string): MessengerWorker {
    // An unknown path throws at the call, as there is no `fail` callback.
    const script = host.workerScripts.get(path) ?? refuse(`no worker at ${path}`);
    const [inward, outward] = [new Signal<Fields>(), new Signal<Fields>()];
    let isAlive = true;
    const postTo = (target: Signal<Fields>) => (message: Fields) => {
      // Copy now and not on delivery, so that the sender can change its object right after
      // posting.
      const copy = structuredClone(message);
      // Checked on delivery, so `terminate` also drops messages that are already on their way, in
      // both directions.
      host.later(0, () => isAlive && target.send(copy));
    };
    script({ onMessage: inward.on, postMessage: postTo(outward) });
    return {
      onMessage: outward.on,
      postMessage: postTo(inward),
      terminate: () => {
        isAlive = false;
      },
    };
  }

  let typedText = '';
  // Registered before the game's listeners, so if one of them answers with `updateKeyboard`, the
  // game's text is the one that stays.
  events.typed.on(({ value }) => {
    typedText = value;
  });

  function showTypedText(text: string): void {
    typedText = text;
    events.keyboard.send(text);
  }

  function hideKeyboard(): void {
    // Keep the text of the closing field. If it is "Ann" and another field opens with "Bob" within
    // the 300 ms, `typingDone` still reports "Ann".
    const value = typedText;
    events.keyboard.send(undefined);
    host.later(KEYBOARD_CLOSING_MS, () => events.typingDone.send({ value }));
  }

  return {
    getSystemInfoSync: () => ({
      ...hardware.screen,
      platform: host.platform,
      model: 'Phone 9 Pro',
      SDKVersion: host.SDKVersion,
    }),
    getMenuButtonBoundingClientRect: () => menuButtonOn(hardware.screen),
    getLaunchOptionsSync: () => host.launch,
    restartMiniProgram: (call: Callbacks) => answer(call, () => host.screen.restart()),
    onWindowResize: events.resize.on,
    onShow: events.show.on,
    onHide: events.hide.on,
    offHide: events.hide.off,

    onTouchStart: events.down.on,
    onTouchMove: events.move.on,
    onTouchEnd: events.up.on,
    onTouchCancel: events.cancel.on,
    vibrateShort() {},
    vibrateLong() {},

    showKeyboard: ({ defaultValue }: { defaultValue: string }) => showTypedText(defaultValue),
    updateKeyboard: ({ value }: { value: string }) => showTypedText(value),
    hideKeyboard,
    onKeyboardInput: events.typed.on,
    onKeyboardComplete: events.typingDone.on,

    createCanvas,
    // Uses the host's reader and not the hardware's, so that pictures in a subpackage that isn't
    // loaded fail.
    createImage: () => hardware.createImage(host.readFile),
    loadFont: (path: string) => hardware.loadFont(path),
    createInnerAudioContext: () => new InnerAudio(host),
    createWebAudioContext: hardware.createMixer && createWebAudioContext,
    onAudioInterruptionEnd: events.interruptionOver.on,
    createWorker,
  };
}
