import { EngineUtility } from '../../../../../com/index.ts';
import { tweens } from '../../../../../engine/index.ts';
import type { Component } from '../../../../../ui/index.ts';
import { ConfigMgr } from '../../../../control/ConfigMgr.ts';
import { addPermanentListener } from '../../../../control/event/addPermanentListener.ts';
import { GameDataMgr } from '../../../../control/game/GameDataMgr.ts';
import { GameMgr } from '../../../../control/game/GameMgr.ts';
import { RoleMgr } from '../../../../control/game/RoleMgr.ts';
import { WifeMgr } from '../../../../control/game/WifeMgr.ts';
import { ViewMgr } from '../../../../control/ViewMgr.ts';
import { EventDef } from '../../../../def/EventDef.ts';
import { oneOf } from '../../../../utils/chance.ts';
import { onTap } from '../../../component/taps.ts';
import { fui_comp_onehero } from '../../../fui/game.ts';
import WinWife from '../../../windows/companions/WinWife.ts';
import WinWifeDrama from '../../../windows/companions/WinWifeDrama.ts';

/** The first companion's x and the distance to the next, by the number of companions. */
const SPACINGS: Record<number, [first: number, step: number]> = {
  1: [200, 0],
  2: [200, 320],
  3: [200, 160],
  4: [150, 140],
};
const ABOVE_ROW_Y = -100;
const DESCENT_MS = 2000;

const spacingOf = (count: number) => SPACINGS[count] ?? [100, 520 / (count - 1)];

/** The companions beside the avatar. A flag marks one who has a story to tell. */
export class CompanionRow {
  private readonly _figures: fui_comp_onehero[] = [];

  constructor(private readonly _row: Component) {
    addPermanentListener([EventDef.WIFE_CHANGE], this._arrange, this);
    addPermanentListener([EventDef.Game_ShowNewWife], this._descend, this);
    addPermanentListener([EventDef.Game_WifeDramaShow], this._raiseDramaFlag, this);
    addPermanentListener([EventDef.Game_WifeDramaComplete], this._lowerDramaFlags, this);
    this._arrange();
    if (GameMgr.Inst.data.wifeDramaID > 0) this._raiseDramaFlag();
  }

  private _arrange(): void {
    const ids = GameDataMgr.Inst.getWifesInLobby();
    const [first, step] = spacingOf(ids.length);
    this._row.removeChildren();
    ids.forEach((id, slot) => {
      const isKnown = ConfigMgr.Inst.GetWifeConfigById(id) !== null;
      EngineUtility.assert(isKnown, '没有该老婆的配置');
      if (!isKnown) return;
      const figure = this._row.addChild(this._figureOf(slot));
      const isNew = WifeMgr.Inst.showWifeList.includes(id);
      tweens.clearAll(figure);
      figure.setXY(first + slot * step, isNew ? ABOVE_ROW_Y : this._row.height);
      figure.cloud.selectedPage = isNew ? 'descending' : 'standing';
      figure.place.selectedPage = figure.x === this._row.width / 2 ? 'middle' : 'side';
      RoleMgr.Inst.setHero(id, figure.roleContainer.displayObject);
    });
  }

  private _figureOf(slot: number): fui_comp_onehero {
    if (!this._figures[slot]) {
      this._figures[slot] = fui_comp_onehero.createInstance();
      onTap(this._figures[slot], () => this._open(slot));
    }
    return this._figures[slot];
  }

  private get _figuresInRow(): fui_comp_onehero[] {
    return this._figures.filter(figure => figure.parent);
  }

  private _descend(): void {
    // Clear the list of new companions first. Otherwise, `_arrange` would move them back to the top if it runs during the
    // descent.
    WifeMgr.Inst.clearShowWifeList();
    for (const figure of this._figuresInRow.filter(({ y }) => y === ABOVE_ROW_Y)) {
      const done = () => {
        figure.cloud.selectedPage = 'standing';
      };
      tweens.to(figure, { y: this._row.height }, DESCENT_MS, { done });
    }
  }

  private _raiseDramaFlag(): void {
    const figure = oneOf(this._figuresInRow);
    if (figure) figure.dramaFlag.selectedPage = 'waiting';
  }

  private _lowerDramaFlags(): void {
    for (const figure of this._figuresInRow) figure.dramaFlag.selectedPage = 'none';
  }

  private _open(slot: number): void {
    if (this._figures[slot].dramaFlag.selectedPage === 'waiting')
      ViewMgr.Inst.showWindow(WinWifeDrama, GameDataMgr.Inst.getWifesInLobby()[slot]);
    else ViewMgr.Inst.showWindow(WinWife, { index: slot });
  }
}
