/*
 * Simulates three other engines that can run the SDK, so that tests can check the SDK outside our
 * own engine. Each `on…` function takes the shared parts, builds an engine object around them,
 * makes it a global and then loads the SDK afresh. Requests go to simulated services, and timers
 * run on a fake clock that the test moves with `advance`. The returned objects record calls,
 * requests or nodes, and the tests change the given answers and files to steer what the SDK
 * receives.
 */
import { onTestFinished, vi } from 'vitest';
import { createServices } from '../../services/index.ts';
import type { Bricks, BricksShare } from '../../src/libs/other/tovik/foreign/Bricks.ts';
import type { ForeignRequest } from '../../src/libs/other/tovik/foreign/ForeignEngine.ts';
import type { SecondEngine, SecondObject } from '../../src/libs/other/tovik/foreign/SecondEngine.ts';
import type {
  Sides,
  ThirdComponents,
  ThirdEngine,
  ThirdNode,
} from '../../src/libs/other/tovik/foreign/ThirdEngine.ts';

type Answers = Record<string, string | Error>;

/**
 * Also lets promises settle between the timers, which the asynchronous requests and loads of the
 * SDK need.
 */
export const advance = (ms: number) => vi.advanceTimersByTimeAsync(ms);

/** Parts that the three simulated engines share: timers that the test advances, the services, and files by address. */
function createSharedParts(os: string) {
  // The fake clock must be in place before the engines create timers. It also replaces `Date`, so
  // the services below see the same time as the test.
  vi.useFakeTimers();
  vi.spyOn(console, 'info').mockImplementation(() => {});
  // Restores the clock, the globals and the spies, even if the test fails, so that the next test
  // doesn't start in this engine.
  onTestFinished(() => {
    vi.useRealTimers();
    vi.unstubAllGlobals();
    vi.restoreAllMocks();
  });
  const services = createServices({ now: () => Date.now() });
  const stored = new Map<string, string>();
  const files = new Map<string, unknown>();
  return {
    services,
    stored,
    files,
    /** Every call to the native app that runs the game: the function's name and parameters, joined by spaces. */
    calls: [] as string[],
    // As the function is asynchronous, a missing file gives a rejected promise instead of an error
    // at the call.
    async load<Content>(url: string): Promise<Content> {
      if (!files.has(url)) throw new Error(`no file at ${url}`);
      return files.get(url) as Content;
    },
    base: {
      os,
      localStorage: {
        // Returns null for an unknown key, as the browser's storage does, so an empty stored text
        // can still be told apart.
        getItem: (key: string) => stored.get(key) ?? null,
        setItem: (key: string, text: string) => void stored.set(key, text),
      },
    },
  };
}

/** Loads the whole SDK anew, with this global object in place of our own engine. */
async function loadSdkWithGlobal(name: string, object: object) {
  // The order matters: the global has to exist before the SDK's modules run, and the reset makes
  // the import run them again instead of returning the copy from an earlier test.
  vi.stubGlobal(name, object);
  vi.resetModules();
  const { tovik } = await import('../../src/libs/other/tovik/extras.ts');
  return tovik;
}

class Listeners {
  private readonly listeners: [string, () => void][] = [];

  on(event: string, listener: () => void): void {
    this.listeners.push([event, listener]);
  }

  emit(event: string): void {
    // Listeners run in the order of registration and stay registered, so a repeated event reaches
    // them again.
    for (const [name, listener] of this.listeners) if (name === event) listener();
  }
}

/** Loads the SDK in a simulation of Bricks, an app that runs other games with this SDK. */
export async function onBricks() {
  const { services, stored } = createSharedParts('');
  // The callbacks below read this object at each call, so a test can change the nickname or the
  // share code at any time.
  const state = {
    nickName: '阿青',
    shareCode: 0,
    shares: [] as BricksShare[],
    jumps: [] as unknown[],
    tickers: [] as number[],
  };
  const bricks: Bricks = {
    GameStatusInfo: {
      openId: 'oBricks0123456789abcdefgWXYZ',
      sex: 2,
      platform: 'android',
      src: 3,
      gameParam: 'type=ad&adid=5',
    },
    files: {
      // Files live in the same map that the test gets as `stored`, so it can prepare a file or
      // check what the SDK has written.
      exists: path => stored.has(path),
      readText: path => stored.get(path)!,
      writeText: (path, text) => stored.set(path, text),
    },
    request({ url, postData: body }, done) {
      // A request counts as a GET only if it has no body at all. An empty text still makes it a
      // POST.
      const answer = services.handle({ method: body === undefined ? 'GET' : 'POST', url, body })!;
      // Like the real host: the first read returns nothing, and the second has junk after the text.
      const reads = ['', `${answer.body}\0}`];
      done({ length: answer.body.length + 1, readAsString: () => reads.shift() ?? '' }, answer.status);
    },
    createTicker(frames, tick) {
      // Converts frames into milliseconds at 60 frames per second: 30 frames give 30 × 1000 / 60 =
      // 500 ms.
      const interval = setInterval(tick, (frames * 1000) / 60);
      state.tickers.push(frames);
      return { paused: false, dispose: () => clearInterval(interval) };
    },
    getNick: (_openId, done) => done(state.nickName),
    skipGame: (...jump) => state.jumps.push(jump),
    share(message, done) {
      state.shares.push(message);
      // Replies at once, within the call, so the SDK can't rely on the reply coming later.
      done(state.shareCode, 1, true);
    },
  };
  return { state, stored, control: services.control, tovik: await loadSdkWithGlobal('BK', bricks) };
}

/**
 * One class serves as container, bitmap, text and rounded rectangle. It keeps positions and
 * children for the test to inspect, but draws nothing, and so a change of the child order has no
 * effect.
 */
export class FakeObject extends Listeners implements SecondObject {
  x = 0;
  y = 0;
  width = 0;
  height = 0;
  anchorX = 0;
  anchorY = 0;
  readonly children: SecondObject[] = [];

  addChild(child: SecondObject): void {
    this.children.push(child);
  }

  setChildIndex(): void {}
}

/**
 * Loads the SDK in a game with a simulated engine of the type `SecondEngine`, instead of our own engine. `answers` contains the
 * native app's replies, by the call's name.
 */
export async function onSecondEngine(os = 'Android', answers: Answers = {}) {
  const world = createSharedParts(os);
  const handlers = new Map<string, (reply: string) => void>();
  const decoded: { file: Uint8Array; dispose: ReturnType<typeof vi.fn<() => void>> }[] = [];
  const pulsed: SecondObject[] = [];
  const requests: ForeignRequest[] = [];
  const create = () => new FakeObject();
  const engine: SecondEngine = {
    ...world.base,
    async request(request) {
      requests.push(request);
      // The non-null assertion means that a request which the services leave unanswered makes this
      // promise reject.
      return world.services.handle(request)!.body;
    },
    shell: {
      call(name, text) {
        world.calls.push(`${name} ${text}`.trim());
        // An `Error` is thrown from the call itself, and a text arrives through the handler 10 ms
        // later. A name without an answer gets no reply, while an empty text is still sent as one.
        const answer = answers[name];
        if (answer instanceof Error) throw answer;
        // The handler is looked up when the time is over, so the SDK may also set it just after
        // the call.
        if (answer !== undefined) setTimeout(() => handlers.get(name)?.(answer), 10);
      },
      setHandler: (name, handler) => handlers.set(name, handler),
    },
    loadBytes: world.load,
    loadTexture: world.load,
    // `push` returns the new length, so length - 1 is the entry just added: the first image gives
    // 1 and returns `decoded[0]`. The SDK and the test thus share one object, and the test can see
    // whether `dispose` was called.
    decodeTexture: async file => decoded[decoded.push({ file, dispose: vi.fn() }) - 1],
    createContainer: create,
    createBitmap: create,
    createRoundRect: create,
    createText: create,
    createScrollView(content) {
      const view = Object.assign(create(), {
        scrollLeft: 0,
        // Scrolling takes effect immediately and is kept in `scrollLeft`, where the test can read
        // it.
        scrollTo: (scrollLeft: number) => Object.assign(view, { scrollLeft }),
      });
      view.addChild(content);
      return view;
    },
    createTimer(onEnd) {
      let timeout: ReturnType<typeof setTimeout>;
      return {
        start(ms) {
          // Starting again without a stop leaves the earlier timeout running, because only the
          // latest one is kept for `stop`.
          timeout = setTimeout(onEnd, ms);
        },
        stop: () => clearTimeout(timeout),
      };
    },
    tweenScale(object, steps, done) {
      pulsed.push(object);
      // Reports the end after both steps together. Steps of 100 ms and 150 ms, for example, finish
      // after 250 ms.
      setTimeout(done, steps[0].ms + steps[1].ms);
    },
  };
  return {
    ...world,
    control: world.services.control,
    decoded,
    pulsed,
    requests,
    tovik: await loadSdkWithGlobal('secondEngine', engine),
  };
}

/**
 * Records what the SDK does to a node: its components, its children and how often it was made to
 * pulse. Layout is simulated only as far as a size that follows from the parent's.
 */
export class FakeNode extends Listeners implements ThirdNode {
  width = 0;
  height = 0;
  active = true;
  color = { r: 255, g: 255, b: 255 };
  opacity = 255;
  isValid = true;
  pulses = 0;
  parent?: FakeNode;
  readonly children: FakeNode[] = [];
  /** All components by kind, each with its settings and the values that its methods have set. */
  readonly components: Record<string, Record<string, unknown>> = {};

  constructor(readonly name = '') {
    super();
  }

  addChild(child: ThirdNode): void {
    // Sets the parent as well as the child list, since `align` needs the parent's size.
    this.children.push(Object.assign(child as FakeNode, { parent: this }));
  }

  getChildByName(name: string): FakeNode | undefined {
    return this.children.find(child => child.name === name);
  }

  /** All descendants with this name. */
  all(name: string): FakeNode[] {
    // Goes through the tree in depth, with a matching child before its own descendants. The node
    // on which the search starts is not included.
    return this.children.flatMap(child => [...(child.name === name ? [child] : []), ...child.all(name)]);
  }

  /**
   * Merges the settings and the simulated methods into one object, which is both returned to the
   * SDK and kept by kind. A second component of the same kind replaces the first in `components`.
   */
  addComponent<Kind extends keyof ThirdComponents>(kind: Kind, settings?: object): ThirdComponents[Kind] {
    let scheduled: ReturnType<typeof setInterval>;
    const component: Record<string, unknown> = {
      ...settings,
      // Reads the sides from the component when called, so changes that the SDK has made since
      // creating it count too.
      updateAlignment: () => this.align(component as Sides),
      updateLayout() {},
      scrollToLeft() {},
      // This method, `addClip` and `play` store their argument on the component, where the test
      // can read it.
      scrollToPercentHorizontal: (fraction: number) => Object.assign(component, { fraction }),
      schedule(step: () => void, seconds: number) {
        // The engine counts in seconds and `setInterval` in milliseconds, so 0.1 becomes 100.
        scheduled = setInterval(step, seconds * 1000);
      },
      unscheduleAllCallbacks: () => clearInterval(scheduled),
      addClip: (clip: object) => Object.assign(component, { clip }),
      play: (playing: string) => Object.assign(component, { playing }),
      // After this, `getComponent` returns undefined for the kind, until another component of that
      // kind is added.
      destroy: () => delete this.components[kind],
    };
    this.components[kind] = component;
    return component as ThirdComponents[Kind];
  }

  getComponent<Kind extends keyof ThirdComponents>(kind: Kind) {
    return this.components[kind] as ThirdComponents[Kind] | undefined;
  }

  runScaleSteps(): void {
    this.pulses++;
  }

  destroy(): void {
    // Marks the node and its descendants as invalid, but leaves them in the tree, so a test can
    // still find them.
    this.isValid = false;
    for (const child of this.children) child.destroy();
  }

  private align({ left, right, top, bottom }: Sides): void {
    // Stretches an axis only if both of its sides are given; a side of 0 counts as given. In a
    // parent 300 wide, a left of 20 and a right of 30 give a width of 250. The parent must be set
    // by then.
    if (left !== undefined && right !== undefined) this.width = this.parent!.width - left - right;
    if (top !== undefined && bottom !== undefined) this.height = this.parent!.height - top - bottom;
  }
}

/**
 * Loads the SDK in a game with a simulated engine of the type `ThirdEngine`, instead of our own engine. `answers` contains the
 * native app's replies, by the method's name.
 */
export async function onThirdEngine(os = 'Android', answers: Answers = {}) {
  const world = createSharedParts(os);
  const engine: ThirdEngine = {
    ...world.base,
    async request(request) {
      const { status, body } = world.services.handle(request)!;
      return { status, text: body };
    },
    // A missing file is reported by the status 404, not by a rejected promise as in `loadTexture`.
    requestBytes: async url => ({
      status: world.files.has(url) ? 200 : 404,
      bytes: world.files.get(url) as ArrayBuffer,
    }),
    callStaticMethod(className, method, ...rest) {
      // Keeps only the last part of the class path, so a call of `m` with 1 on `a/b/C` is recorded
      // as `C m 1`.
      world.calls.push([className.split('/').at(-1), method, ...rest].join(' '));
      // Here the native app replies by the return value, without a delay. A method without an
      // answer returns an empty text.
      const answer = answers[method] ?? '';
      if (answer instanceof Error) throw answer;
      return answer;
    },
    logError() {},
    loadTexture: url =>
      url.startsWith('data:') ? Promise.resolve({ width: 1, height: 1 }) : world.load(url),
    loadJson: world.load,
    // Adds the pixels to the texture, so the test can check what the SDK has drawn from them.
    createTexture: (rgba, width, height) => Object.assign({ width, height }, { rgba }),
    createSpriteFrame: (texture, cut) => Object.assign({ destroy: vi.fn() }, { texture, cut }),
    createNode: name => new FakeNode(name),
  };
  return { ...world, control: world.services.control, tovik: await loadSdkWithGlobal('thirdEngine', engine) };
}
