import { clock } from '../../src/engine/index.ts';
import { EventMgr } from '../../src/game/control/event/EventMgr.ts';
import { ViewMgr } from '../../src/game/control/ViewMgr.ts';
import { EventDef } from '../../src/game/def/EventDef.ts';

const FADE_MS = 300;

/** The picture in index.html that is visible until the game's first scene is ready. */
const openingPicture = document.getElementById('opening')!;
// Tells the script in index.html that the game's script is running. Otherwise the script in index.html would show the player an
// error.
document.documentElement.dataset.script = 'runs';

/**
 * Fades out the opening picture when the first scene appears. If the scene's files are damaged, the game loads them again. Then
 * this waits for the next `RES_LOADINGOVER`.
 */
export function hideOpeningWithFirstScene(): void {
  EventMgr.Inst.Once(EventDef.RES_LOADINGOVER, () => clock.post(fadeIfSceneShows), openingPicture);
}

/** Tells the player that the game can't start, because the browser or its graphics are unsuitable. */
export function showStartFailure(): void {
  const canvas = document.createElement('canvas');
  const hasWebGL = canvas.getContext('webgl2') ?? canvas.getContext('webgl');
  document.documentElement.dataset.trouble = hasWebGL ? 'browser' : 'graphics';
}

export function showPlayInAppNotice(): void {
  document.documentElement.dataset.trouble = 'app';
}

function fadeIfSceneShows(): void {
  if (!ViewMgr.Inst.currentScene) hideOpeningWithFirstScene();
  else openingPicture.animate({ opacity: [1, 0] }, FADE_MS).onfinish = () => openingPicture.remove();
}
