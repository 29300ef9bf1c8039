import { clock } from '../../src/engine/index.ts';
import { EventMgr } from '../../src/game/control/event/EventMgr.ts';
import { ViewMgr } from '../../src/game/control/ViewMgr.ts';
import { EventDef } from '../../src/game/def/EventDef.ts';

const FADE_MS = 300;

/** The picture that stands in index.html, until the game has something to show. */
const openingPicture = document.getElementById('opening')!;
// For the page's own script, which tells of all that goes wrong before.
document.documentElement.dataset.script = 'runs';

/** The first scene shows right after this event, unless its package is damaged and comes again. */
export function hideOpeningWithFirstScene(): void {
  EventMgr.Inst.Once(EventDef.RES_LOADINGOVER, () => clock.post(fadeIfSceneShows), openingPicture);
}

export function showStartFailure(): void {
  const canvas = document.createElement('canvas');
  const hasWebGL = canvas.getContext('webgl2') ?? canvas.getContext('webgl');
  document.documentElement.dataset.trouble = hasWebGL ? 'browser' : 'graphics';
}

/** Tells the player that the game can only be played in its app. */
export function showOpenAppNotice(): void {
  document.documentElement.dataset.trouble = 'app';
}

function fadeIfSceneShows(): void {
  if (!ViewMgr.Inst.currentScene) hideOpeningWithFirstScene();
  else openingPicture.animate({ opacity: [1, 0] }, FADE_MS).onfinish = () => openingPicture.remove();
}
