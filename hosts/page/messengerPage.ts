import { parseRecord } from '../../src/com/index.ts';
import { clock, loader } from '../../src/engine/index.ts';
import { createMessengerPlatform } from '../../src/engine/platform/messenger/MessengerPlatform.ts';
import { GAP_UNDER_MENU } from '../../src/engine/platform/messenger/MessengerScreen.ts';
import { STAGE_WIDTH } from '../../src/engine/platform/Platform.ts';
import { phoneShapeIn } from '../../src/engine/platform/phoneShape.ts';
import { pageStorage } from '../../src/engine/platform/web/page.ts';
import { LoadDef } from '../../src/game/def/LoadDef.ts';
import type { Hardware } from '../messenger/Hardware.ts';
import { Messenger } from '../messenger/Messenger.ts';
import { menuButtonOn } from '../messenger/menuButton.ts';
import { webHardware } from '../messenger/webHardware.ts';
import type { Phone } from '../shell/phone.ts';
import { button, element } from './element.ts';
import { launchQuery } from './launchLink.ts';
import { PageScreen } from './PageScreen.ts';

const STORAGE_KEY = 'messenger_storage';
const statusBarHeight = 8;

/** Creates the storage of the simulated messenger. All its values are kept in one entry of the browser's storage. */
function messengerStorage(): Hardware['storage'] {
  const held = new Map(Object.entries(parseRecord(pageStorage.get(STORAGE_KEY) ?? '') ?? {}));
  const keep = () => pageStorage.set(STORAGE_KEY, JSON.stringify(Object.fromEntries(held)));
  return {
    get: key => held.get(key),
    set(key, value) {
      held.set(key, value);
      keep();
    },
    delete(key) {
      held.delete(key);
      keep();
    },
    clear() {
      held.clear();
      keep();
    },
  };
}

/** Plays the sounds of the simulated phone. The browser allows Web Audio only after a touch. */
function pageAudio(canvas: HTMLCanvasElement): Pick<Hardware, 'sound' | 'createMixer'> {
  if (!('AudioContext' in window)) return {};
  const mixer = new AudioContext();
  // Ignore touches outside the canvas, because a touch on a video must not bring the music back.
  canvas.addEventListener('pointerdown', () => mixer.resume());
  return {
    createMixer: () => mixer,
    sound(bytes, loop, onended) {
      const audio = Object.assign(new Audio(), { loop, onended });
      const started = bytes.then(content => {
        audio.src = URL.createObjectURL(new Blob([content]));
        return audio.play();
      });
      started.catch(onended);
      const release = () => {
        audio.pause();
        URL.revokeObjectURL(audio.src);
      };
      return {
        setVolume: volume => Object.assign(audio, { volume }),
        stop: () => started.then(release, release),
      };
    },
  };
}

function passTouches(canvas: HTMLCanvasElement, messenger: Messenger): void {
  // Prevent the click that follows a touch. It would take the focus from a text field that the touch has just opened.
  canvas.addEventListener('touchend', event => event.cancelable && event.preventDefault());
  for (const phase of ['down', 'move', 'up', 'cancel'] as const) {
    canvas.addEventListener(`pointer${phase}`, event => {
      if (phase === 'down' && event.isTrusted) canvas.setPointerCapture(event.pointerId);
      messenger.touch(phase, event.offsetX, event.offsetY, event.pointerId);
    });
  }
}

/**
 * Adds the messenger's keyboard with its text field. Like the real one, it also reports letters that a Chinese keyboard is
 * still composing.
 */
function addKeyboard({ events }: Messenger, screen: PageScreen): void {
  const field = document.createElement('textarea');
  const done = button('done', '完成', () => events.typingDone.send({ value: field.value }));
  const bar = element('keyboard', field, done);
  field.addEventListener('input', () => events.typed.send({ value: field.value }));
  events.keyboard.on(text => {
    if (text === undefined) return bar.remove();
    if (!bar.isConnected) screen.show(bar);
    field.value = text;
    field.focus();
  });
}

/** Draws the host's menu button, to show what it covers. A tap on it does nothing. */
function menuPicture(screenWidth: number): HTMLElement {
  const { left, top, width, height } = menuButtonOn({ screenWidth, statusBarHeight });
  const drawn = element('capsule', element('dots'), element('ring'));
  drawn.style.cssText = `left:${left}px;top:${top}px;width:${width}px;height:${height}px`;
  return drawn;
}

/** Makes the simulated phone as large as its parent element allows. */
function fitPhone({ clientWidth, clientHeight }: HTMLElement, frame: HTMLElement) {
  const takenTop = menuButtonOn({ screenWidth: clientWidth, statusBarHeight }).bottom + GAP_UNDER_MENU;
  const { stageHeight, scale } = phoneShapeIn(clientWidth, clientHeight - takenTop);
  const [screenWidth, screenHeight] = [STAGE_WIDTH * scale, takenTop + stageHeight * scale];
  Object.assign(frame.style, { width: `${screenWidth}px`, height: `${screenHeight}px` });
  frame.querySelector('.capsule')!.replaceWith(menuPicture(screenWidth));
  return { screenWidth, screenHeight };
}

/** Starts the simulated messenger in the page. */
export async function messengerPage(parent: HTMLElement, phone: Phone) {
  const canvas = document.createElement('canvas');
  const frame = element('phone', canvas, element('capsule'));
  const phoneScreen = { pixelRatio: devicePixelRatio, statusBarHeight, ...fitPhone(parent, frame) };
  parent.append(frame);

  const hardware = await webHardware({
    canvas,
    fonts: document.fonts,
    fontFiles: LoadDef.RES_FONTS.map(({ url }) => loader.resolveUrl(url)),
    screen: phoneScreen,
    storage: messengerStorage(),
  });
  // The messenger's dialogs and ads use the font GameSans. The game loads it under another name here, so load it for them, too.
  document.fonts.add(new FontFace('GameSans', `url(${loader.resolveUrl('res/fonts/GameSans.woff2')})`));
  const screen = new PageScreen(true);
  const messenger = new Messenger({
    phone,
    screen,
    later: (ms, step) => clock.setTimeout(step, ms),
    hardware: {
      ...hardware,
      ...pageAudio(canvas),
      // Paths are relative to the folder of the game's resources, which the game's loader knows.
      readFile: path => hardware.readFile(loader.resolveUrl(path)),
    },
    launchQuery: launchQuery(),
  });
  screen.attachTo(frame, () => messenger.hide());
  passTouches(canvas, messenger);
  addKeyboard(messenger, screen);
  document.addEventListener('visibilitychange', () =>
    document.hidden ? messenger.hide() : messenger.show(),
  );

  window.addEventListener('resize', () => {
    Object.assign(phoneScreen, fitPhone(parent, frame));
    messenger.events.resize.send();
  });

  Object.assign(globalThis, { wx: messenger.api });
  return createMessengerPlatform(messenger.api);
}
