import { stage } from '../../../../../engine/index.ts';
import { addPermanentListener } from '../../../../control/event/addPermanentListener.ts';
import { LevelMgr } from '../../../../control/game/LevelMgr.ts';
import { RoleMgr } from '../../../../control/game/RoleMgr.ts';
import { SectMgr } from '../../../../control/game/SectMgr.ts';
import { EventDef } from '../../../../def/EventDef.ts';
import type { fui_comp_rolepanel } from '../../../fui/game.ts';
import type { LobbyPart } from '../LobbyPart.ts';
import { CompanionRow } from './CompanionRow.ts';

const DESIGNED_HEIGHT = 1280;
/** On taller stages, the avatar grows by this share of the additional height. */
const GROWTH_PER_EXTRA_HEIGHT = 0.35;

/** The avatar of the player's level, with its title, its sect and its companions. */
export class RoleComp implements LobbyPart {
  constructor(readonly view: fui_comp_rolepanel) {
    addPermanentListener([EventDef.GAME_LEVELUP], this.updateRole, this);
    addPermanentListener([EventDef.Game_Sect_IdChange], this._showSect, this);
    new CompanionRow(view.rolelist);
    stage.on('resize', this._fitStage, this);
  }

  refresh(): void {
    this.updateRole();
    this._showSect();
    this._fitStage();
  }

  updateRole(): void {
    const { name, level } = LevelMgr.Inst.config;
    this.view.t_title.text = name;
    RoleMgr.Inst.setPlayer(level, this.view.roleComp.roleContainer.displayObject);
  }

  private _showSect(): void {
    const row = SectMgr.Inst.curSectConfig;
    this.view.g_sectName.visible = Boolean(row);
    if (row) this.view.t_sectName.text = `宗门：${row.sect}`;
  }

  private _fitStage(): void {
    const scale = 1 + (stage.height / DESIGNED_HEIGHT - 1) * GROWTH_PER_EXTRA_HEIGHT;
    this.view.roleComp.setScale(scale, scale);
  }
}
