import { clock } from '../../src/engine/index.ts';
import { EventMgr } from '../../src/game/control/event/EventMgr.ts';
import { ViewMgr } from '../../src/game/control/ViewMgr.ts';
import { EventDef } from '../../src/game/def/EventDef.ts';

const FADE_MS = 300;

/** The picture that stands in index.html, until the game has something to show. */
const opening = document.getElementById('opening')!;

/** The first scene shows right after this event, unless its package is damaged and comes again. */
export function giveWayToFirstScene(): void {
  EventMgr.Inst.Once(EventDef.RES_LOADINGOVER, () => clock.post(fadeOrWaitOn), opening);
}

export function tellFailure(): void {
  opening.append(
    Object.assign(document.createElement('p'), {
      textContent: '游戏打不开：浏览器没有可用的 WebGL。请更新浏览器，或在设置中开启硬件加速。',
    }),
  );
}

function fadeOrWaitOn(): void {
  if (!ViewMgr.Inst.currentScene) giveWayToFirstScene();
  else opening.animate({ opacity: 0 }, FADE_MS).onfinish = () => opening.remove();
}
