// Functions that `npm run bench` and some tests run on the game's page. They are sent there as text, so they can't use anything
// outside their own body.

declare global {
  interface Window {
    card: { count: FrameCount; textureBytes(): number };
    /** Returns how long the page was blocked at most since the last call, in ms. */
    longestTask(): number;
  }
}

/** How often the game uses the graphics card in one frame. */
export interface FrameCount {
  calls: number;
  drawCalls: number;
  textureChanges: number;
  /** The number of different textures that the frame uses. */
  textures: number;
}

/** Counts all calls to the graphics card, and the size of its textures. Must run before the game starts. */
export function watchGraphicsCard(): void {
  const gl = WebGL2RenderingContext.prototype as unknown as Record<string, (...args: unknown[]) => unknown>;
  const bytes = new Map<unknown, number>();
  const textures = new Set<unknown>();
  const count = { calls: 0, drawCalls: 0, textureChanges: 0 };
  window.card = {
    /** The counts since this property was last read. */
    get count() {
      // Leave out the renderer's placeholder, a texture of a single pixel (4 bytes).
      const used = [...textures].filter(texture => bytes.get(texture)! > 4);
      const read = { ...count, textures: used.length };
      Object.assign(count, { calls: 0, drawCalls: 0, textureChanges: 0 });
      textures.clear();
      return read;
    },
    textureBytes: () => [...bytes.values()].reduce((sum, size) => sum + size, 0),
  };
  for (const [name, { value: call }] of Object.entries(Object.getOwnPropertyDescriptors(gl))) {
    if (typeof call !== 'function') continue;
    gl[name] = function (this: WebGL2RenderingContext, ...args) {
      count.calls++;
      if (/^draw(Elements|Arrays)/.test(name)) count.drawCalls++;
      if (/^(activeTexture|bindTexture)$/.test(name)) count.textureChanges++;
      if (name === 'bindTexture') textures.add(args[1]);
      if (name === 'deleteTexture') bytes.delete(args[0]);
      if (name === 'texImage2D' && args[1] === 0) {
        const { width = args[3], height = args[4] } = (args[5] ?? {}) as { width?: number; height?: number };
        bytes.set(this.getParameter(this.TEXTURE_BINDING_2D), 4 * Number(width) * Number(height));
      }
      if (name === 'texStorage2D')
        bytes.set(this.getParameter(this.TEXTURE_BINDING_2D), 4 * Number(args[3]) * Number(args[4]));
      return call.apply(this, args);
    };
  }
}

/**
 * Records how long the longest task of the page takes, because the picture stands still during a task. The browser reports only
 * tasks over 50 ms. Must run before the game starts.
 */
export function watchTasks(): void {
  let longest = 0;
  const note = (tasks: PerformanceEntryList) => {
    longest = Math.max(longest, ...tasks.map(({ duration }) => duration));
  };
  const observer = new PerformanceObserver(list => note(list.getEntries()));
  observer.observe({ type: 'longtask' });
  window.longestTask = () => {
    note(observer.takeRecords());
    const ms = longest;
    longest = 0;
    return ms;
  };
}

/**
 * The scenes to measure. `start` is the object that the player taps to start the scene's game, or drags down in the pinball.
 * The scene is measured `afterMs` later.
 */
export const SCENES: [name: string, start?: string, afterMs?: number][] = [
  ['CattleScene', 'CattleGame.clickMask', 1200],
  ['HoodleScene', 'hoodleScene.hoodleView.progForce', 300],
  ['JudgeScene', 'judgescene.btn_start', 4000],
  ['RedBagRainScene', 'redBagRainSecen.readyComp', 4000],
  ['SectScene'],
  ['GetWifeScene'],
  ['GarageScene'],
  ['TurtleScene', 'TurtleScene.btn_start', 1000],
];

/** The large windows to measure. Some need a parameter, which is the second value. */
export const WINDOWS: [name: string, record?: unknown][] = [
  ...`WinCash WinNewCashOutFirstDay WinNewCashOutSecondDay WinNewPlayerCashOut WinCashReserve WinRedBagDetails
  WinLevelReward WinNewPlayerWelfare WinNewMission WinSign WinPersonalCenter WinSpinTable WinLottery
  WinAllServerAwardActive WinAllServerAwardRule WinFiveBlessCar WinFiveBlessCarNewRank WinFiveBlessCarDetail
  WinShareBonusDetails WinRank WinFriendRedBag WinHaggle WinPlayOtherGame WinGameCity WinJudgeRank WinJudgeRule
  WinSectMessage WinSectPost WinSectPersonalMessage WinSectContributionMessage WinWife WinWifeDraw`
    .split(/\s+/)
    .map((name): [string] => [name]),
  ['WinWork', 1],
  ['WinAllServerAwardList', {}],
  ['WinExcitationGame', { noInstallList: [], isNoInstall: true, pkgName: '' }],
  ['WinSect', { id: 1 }],
];

export async function enterScene([name, start, afterMs = 0]: (typeof SCENES)[number]): Promise<void> {
  const { game, player } = window;
  const curtainIsOpen = () => !player.sees('loadingComp');
  game.open(name);
  await player.advance(2500);
  await player.waitFor(curtainIsOpen);
  // Drop rewards that haven't been shown yet. Otherwise, their windows would cover this scene.
  game.GameMgr.Inst.data.owed.length = 0;
  game.ActiveMgr.getfivecar = null;
  player.closeWindows();
  await player.waitFor(() => player.windows.length === 0);
  if (start) await (name === 'HoodleScene' ? player.drag(start, { y: 100 }) : player.tap(start));
  await player.advance(afterMs);
  await player.waitFor(curtainIsOpen);
}

/** Opens a window or scene in a browser task of its own, so that the duration of that task can be measured. */
export async function openAsPlayer([name, record]: [name: string, record?: unknown]): Promise<void> {
  await new Promise(resolve => setTimeout(resolve));
  window.game.open(name, record);
}

export async function openWindow([name, record]: (typeof WINDOWS)[number]): Promise<number> {
  const start = performance.now();
  window.game.open(name, record);
  const ms = performance.now() - start;
  await window.player.advance(800);
  return ms;
}

/**
 * Counts how often a frame uses the graphics card. Takes the smallest counts of several frames, because some frames also load
 * new pictures.
 */
export async function countFrame(): Promise<FrameCount> {
  const FRAME_MS = 16;
  const { texture } = window.host.surface.renderer;
  const nextFrame = async () => {
    void window.card.count;
    await window.player.advance(FRAME_MS);
    return window.card.count;
  };
  const counts: FrameCount[] = [];
  const textures: number[] = [];
  while (counts.length < 4) {
    counts.push(await nextFrame());
    // Make the renderer select every texture again. Otherwise, a texture that is still selected wouldn't be counted.
    texture.resetState();
    textures.push((await nextFrame()).textures);
  }
  return { ...counts.reduce((a, b) => (a.calls <= b.calls ? a : b)), textures: Math.min(...textures) };
}

/**
 * Returns how many pixels one frame draws, as a multiple of the screen's pixels. The frame starts white, and each drawing makes
 * a pixel darker by the same share. The darkness of a pixel then shows how often it was drawn.
 */
export async function countScreensFilled(): Promise<number> {
  const KEPT_SHARE = 0.9;
  const { canvas } = window.host;
  const gl = canvas.getContext('webgl2')!;
  const { drawElements } = WebGL2RenderingContext.prototype;
  const blending = [gl.BLEND_SRC_RGB, gl.BLEND_DST_RGB, gl.BLEND_SRC_ALPHA, gl.BLEND_DST_ALPHA];
  let isWhite = false;
  gl.drawElements = (...args) => {
    // Skip drawings that don't go directly to the screen.
    if (gl.getParameter(gl.FRAMEBUFFER_BINDING)) return;
    if (!isWhite) gl.clearBufferfv(gl.COLOR, 0, [1, 1, 1, 1]);
    isWhite = true;
    const [a, b, c, d] = blending.map(name => gl.getParameter(name));
    gl.blendColor(KEPT_SHARE, KEPT_SHARE, KEPT_SHARE, 1);
    gl.blendFunc(gl.ZERO, gl.CONSTANT_COLOR);
    drawElements.apply(gl, args);
    gl.blendFuncSeparate(a, b, c, d);
  };
  await window.player.advance(0);
  gl.drawElements = drawElements;
  const pixels = new Uint8Array(4 * canvas.width * canvas.height);
  gl.readPixels(0, 0, canvas.width, canvas.height, gl.RGBA, gl.UNSIGNED_BYTE, pixels);
  const reds = pixels.filter((_, at) => at % 4 === 0);
  return (
    reds.reduce((sum, red) => sum + Math.log(Math.max(red, 1) / 255), 0) / Math.log(KEPT_SHARE) / reds.length
  );
}
