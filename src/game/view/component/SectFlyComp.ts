import { callSafely, tweens } from '../../../engine/index.ts';
import { Component, uiRoot } from '../../../ui/index.ts';
import { GameMgr } from '../../control/game/GameMgr.ts';
import { RoleMgr } from '../../control/game/RoleMgr.ts';
import { ViewMgr } from '../../control/ViewMgr.ts';
import { fui_SectFlyComp } from '../fui/game.ts';

const AVATAR_PAUSE_BEFORE_FLIGHT_MS = 1000;
const AVATAR_FLIGHT_MS = 1500;

/** Lets the avatar fly from the middle of the screen to a sect's island. Blocks taps meanwhile. */
export class SectFlyComp {
  private static _inst: SectFlyComp | undefined;

  static get Inst(): SectFlyComp {
    SectFlyComp._inst ??= new SectFlyComp();
    return SectFlyComp._inst;
  }

  static get isFlying(): boolean {
    return SectFlyComp._inst?.view.onStage ?? false;
  }

  readonly view = fui_SectFlyComp.createInstance();

  /** Flies the avatar to the sect's island, then runs `callBack`, but not if the player has left the scene meanwhile. */
  show(sectId: number, callBack?: () => void): void {
    const hall = ViewMgr.Inst.currentScene;
    const island = hall?.view.getChild(`btn_sect${sectId}`);
    if (!(island instanceof Component)) {
      callBack?.();
      return;
    }
    const { view } = this;
    const { flyComp } = view;
    view.setSize(uiRoot.width, uiRoot.height);
    uiRoot.addChild(view);
    flyComp.setXY(view.width / 2, view.height / 2);
    flyComp.setScale(1);
    RoleMgr.Inst.setPlayer(GameMgr.Inst.level, flyComp.roleComp.roleContainer.displayObject);
    flyComp.setOut.play();

    const arrive = () => {
      island.getTransition('welcome')?.play();
      if (callBack && hall?.isShowing) callSafely(callBack);
      this.hide();
    };
    const { x, y } = island.stageCenter();
    tweens.clearAll(flyComp);
    tweens.to(flyComp, { x, y, scaleX: 0, scaleY: 0 }, AVATAR_FLIGHT_MS, {
      delay: AVATAR_PAUSE_BEFORE_FLIGHT_MS,
      done: arrive,
    });
  }

  hide(): void {
    this.view.removeFromParent();
  }
}
