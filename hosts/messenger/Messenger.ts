import type { HostTouch, MiniGameHost } from '../../src/engine/platform/messenger/MiniGameHost.ts';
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

/**
 * The messenger around a mini-game, simulated. It needs no page: ads, dialogs and shares are its screen's business,
 * pictures and requests its hardware's. Its fields are for tests to set and to read.
 */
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
  /** So many of the next logins fail. */
  loginFailures = 0;
  /** So many of the next subpackages don't arrive. */
  packageFailures = 0;
  /** What the player has allowed the game, such as "scope.userInfo". */
  readonly scopes = new Set<string>();
  opensOtherApps = true;
  downloadStatus = 200;
  /** The pictures that the player picks when he is asked for some. */
  album = ['res/rankicon/1.jpg', 'res/rankicon/2.jpg'];
  /** The game's own folder: a text for a file, null for a folder. */
  readonly files = new Map<string, string | null>([[USER_FOLDER, null]]);
  readonly missingSubpackages: Set<string>;
  /** The workers that the game may start, by their paths. */
  readonly workerScripts = new Map<string, (worker: Omit<MessengerWorker, 'terminate'>) => void>();
  /** Those that have not been destroyed. */
  readonly players = new Set<InnerAudio>();
  /** A tap anywhere lands on the last of them. */
  readonly userInfoButtons: (() => void)[] = [];
  /** It stays until the game hides it. With a mask no touch reaches the game. */
  loadingSign?: { mask: boolean };
  /** Calls that the host has refused for what they asked. There should be none. */
  readonly complaints: string[] = [];
  /** What a share from the host's own menu would send. */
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
    /** The text that the keyboard's field is to show; nothing when the keyboard goes down. */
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

  /** Tells of a call that the game should not have made. */
  complain(fault: string): void {
    this.complaints.push(fault);
    console.error(fault);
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

  /** In the screen's points. */
  touch(phase: 'down' | 'move' | 'up' | 'cancel', clientX: number, clientY: number, identifier = 0): void {
    const tapButton = this.userInfoButtons.at(-1);
    if (this.loadingSign?.mask && phase === 'down') return;
    if (!tapButton) this.events[phase].send({ changedTouches: [{ identifier, clientX, clientY }] });
    else if (phase === 'up') tapButton();
  }

  /** A file of the game's packages, or one from the network. */
  readonly readFile = async (path: string): Promise<ArrayBuffer> => {
    const [folder] = path.split('/');
    if (this.missingSubpackages.has(folder)) throw new Error(`subpackage ${folder} is not loaded`);
    return this.hardware.readFile(path);
  };
}
