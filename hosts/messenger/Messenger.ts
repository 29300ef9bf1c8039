import type { HostMixer, HostTouch, MiniGameHost } from '../../src/engine/platform/messenger/MiniGameHost.ts';
import type {
  HideOptions,
  LaunchOptions,
  MessengerApi,
  MessengerShare,
  MessengerWorker,
} from '../../src/libs/other/tovik/index.ts';
import type { Phone } from '../shell/phone.ts';
import type { Later } from '../shell/Shell.ts';
import type { ShellScreen } from '../shell/ShellScreen.ts';
import { accountCalls } from './accountCalls.ts';
import { adCalls } from './adCalls.ts';
import { Signal } from './answers.ts';
import { dataCalls, USER_FOLDER } from './dataCalls.ts';
import { deviceCalls } from './deviceCalls.ts';
import type { Hardware } from './Hardware.ts';
import type { InnerAudio } from './InnerAudio.ts';
import { screenCalls } from './screenCalls.ts';
import { withOptionChecks } from './withOptionChecks.ts';

const SCENE_FROM_LIST = 1001;
const SCENE_FROM_CHAT = 1007;

export interface MessengerSetup {
  phone: Phone;
  screen: ShellScreen;
  later: Later;
  hardware: Hardware;
  /** The query of the link that opened the game. */
  launchQuery?: string;
  /** The folders that `game.json` names as subpackages. */
  subpackages?: string[];
}

type Touches = { changedTouches: HostTouch[] };

/** Simulates the messenger, a chat app that can run our game. Tests can set and read the fields. */
export class Messenger {
  /** What the game finds as the global `wx`. */
  readonly api: MessengerApi & MiniGameHost;
  readonly phone: Phone;
  readonly screen: ShellScreen;
  readonly later: Later;
  readonly hardware: Hardware;

  platform = 'android';
  SDKVersion = '3.0.1';
  launch: LaunchOptions;
  networkType = 'wifi';
  /** How many of the next logins fail. */
  loginFailures = 0;
  /** How many of the next subpackages fail to load. */
  packageFailures = 0;
  /** The permissions that the player has given to the game, such as "scope.userInfo". */
  readonly scopes = new Set<string>();
  opensOtherApps = true;
  downloadStatus = 200;
  /** The pictures that the player chooses when the game asks for some. */
  album = ['res/rankicon/1.jpg', 'res/rankicon/2.jpg'];
  /** The files and folders that the game has created, by path. The value is the text of a file, or null for a folder. */
  readonly files = new Map<string, string | null>([[USER_FOLDER, null]]);
  readonly missingSubpackages: Set<string>;
  /** The workers that the game can start, by their paths. */
  readonly workerScripts = new Map<string, (worker: Omit<MessengerWorker, 'terminate'>) => void>();
  /** All sound players that have not been destroyed. */
  readonly players = new Set<InnerAudio>();
  /** The game's Web Audio, if the phone has it and the game uses it. */
  mixer?: HostMixer;
  /** The buttons that ask for the player's profile. In this simulation, a tap anywhere presses the last of them. */
  readonly userInfoButtons: (() => void)[] = [];
  /** Set while the game shows a loading sign. With `mask`, the game receives no touches. */
  loadingSign?: { mask: boolean };
  /** Calls that the host has refused because of a mistake in the game. Tests fail if there are any. */
  readonly complaints: string[] = [];
  /** Set by the game. Returns the message that the messenger's own share menu sends. */
  menuShare?: () => MessengerShare;

  readonly events = {
    show: new Signal<LaunchOptions | undefined>(),
    hide: new Signal<HideOptions | undefined>(),
    resize: new Signal(),
    network: new Signal<{ isConnected: boolean; networkType: string }>(),
    down: new Signal<Touches>(),
    move: new Signal<Touches>(),
    up: new Signal<Touches>(),
    cancel: new Signal<Touches>(),
    /** The text that the keyboard's field shows. Undefined when the keyboard closes. */
    keyboard: new Signal<string | undefined>(),
    typed: new Signal<{ value: string }>(),
    typingDone: new Signal<{ value: string }>(),
    interruptionOver: new Signal(),
  };

  constructor({ phone, screen, later, hardware, launchQuery = '', subpackages }: MessengerSetup) {
    this.phone = phone;
    this.screen = screen;
    this.later = later;
    this.hardware = hardware;
    this.missingSubpackages = new Set(subpackages);
    const query = Object.fromEntries(new URLSearchParams(launchQuery));
    this.launch = { scene: query.type === 'share' ? SCENE_FROM_CHAT : SCENE_FROM_LIST, query };
    const calls = {
      ...accountCalls(this),
      ...dataCalls(this),
      ...deviceCalls(this),
      ...screenCalls(this),
      ...adCalls(this),
    };
    this.api = withOptionChecks(calls, fault => this.complain(fault));
  }

  /** Records a call that the game should not have made. */
  complain(fault: string): void {
    this.complaints.push(fault);
    console.error(fault);
  }

  /** Stops all sounds. As on the real host, the game must start them again after the event `interruptionOver`. */
  interruptSound(): void {
    for (const player of this.players) player.stop();
    this.mixer?.suspend();
  }

  hide(options: HideOptions = {}): void {
    for (const player of this.players) player.stop();
    this.events.hide.send(options);
  }

  show(options: LaunchOptions = { scene: SCENE_FROM_LIST }): void {
    this.events.show.send(options);
  }

  setNetwork(networkType: string): void {
    this.networkType = networkType;
    this.events.network.send({ isConnected: networkType !== 'none', networkType });
  }

  /** Simulates a touch. The position is in screen points. */
  touch(phase: 'down' | 'move' | 'up' | 'cancel', clientX: number, clientY: number, identifier = 0): void {
    const tapButton = this.userInfoButtons.at(-1);
    if (this.loadingSign?.mask && phase === 'down') return;
    if (!tapButton) this.events[phase].send({ changedTouches: [{ identifier, clientX, clientY }] });
    else if (phase === 'up') tapButton();
  }

  /** Reads a file from the game's packages or from the network. Rejects if the file's subpackage is not loaded. */
  readonly readFile = async (path: string): Promise<ArrayBuffer> => {
    const [folder] = path.split('/');
    if (this.missingSubpackages.has(folder)) throw new Error(`subpackage ${folder} is not loaded`);
    return this.hardware.readFile(path);
  };
}
