import type { Page } from 'playwright-core';
import { PREPARED_SAVES } from '../../hosts/saves.ts';
import { withGuideNotDone } from '../player/quietLobby.ts';
import type { Figure } from './Figure.ts';
import { countFrame, countScreensFilled, type FrameCount } from './tour.ts';

/** The save record with which the lobby, the scenes and the windows are measured. */
export const MEASURED_SAVE = withGuideNotDone(JSON.stringify(PREPARED_SAVES.settled));

/** The budgets for one frame of the lobby or of any scene: how often the game may use the graphics card. */
const FRAME_BUDGETS: Record<string, [keyof FrameCount, number]> = {
  'calls to the graphics card': ['calls', 60],
  'draw calls': ['drawCalls', 6],
  'changes of texture': ['textureChanges', 40],
  // Most scenes need 5 to 9 textures. The cattle lasso needs up to 11, depending on the cattle and the landscape that chance
  // picks.
  textures: ['textures', 12],
};
const SCREENS_FILLED_BUDGET = { scene: 4.5, window: 10 };

/** Measures how many pixels the graphics card draws for one frame, as a multiple of the screen's pixels. */
export async function measureScreensFilled(
  page: Page,
  where: string,
  kind: keyof typeof SCREENS_FILLED_BUDGET,
): Promise<Figure> {
  const value = await page.evaluate(countScreensFilled);
  return { what: `${where}: screens filled a frame`, value, budget: SCREENS_FILLED_BUDGET[kind], unit: '' };
}

/** Counts how much the current scene uses the graphics card. */
export async function measureScene(page: Page, scene: string): Promise<Figure[]> {
  const count = await page.evaluate(countFrame);
  const asked = Object.entries(FRAME_BUDGETS).map(([what, [key, budget]]): Figure => {
    return { what: `${scene}: ${what} a frame`, value: count[key], budget, unit: '' };
  });
  return [...asked, await measureScreensFilled(page, scene, 'scene')];
}
