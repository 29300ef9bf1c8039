import { ViewUtils } from '../../../../com/index.ts';
import { RoleMgr } from '../../../control/game/RoleMgr.ts';
import { GameDef } from '../../../def/GameDef.ts';
import { WorkType } from '../../../def/WorkType.ts';
import type { WifeRow } from '../../../model/confvo/peopleRows.ts';
import type { fui_comp_onerole2, fui_handbookHeadIcon } from '../../fui/game.ts';

const NOT_OWNED_ALPHA = 0.6;
const WORK_NAMES = { [WorkType.patroling]: '巡山', [WorkType.felling]: '伐木', [WorkType.fishing]: '垂钓' };

export function showCompanionHead(
  head: fui_handbookHeadIcon,
  companion: WifeRow | null,
  isOwned = true,
): void {
  head.has.selectedIndex = Number(isOwned);
  head.headIcon.url = companion ? GameDef.PACKAGENAME + companion.skin : '';
  head.headIcon.grayed = !isOwned;
  head.mName.text = isOwned ? (companion?.name ?? '') : '???';
}

/** Shows a companion's whole figure, without animation. */
export function showCompanion(holder: fui_comp_onerole2, id: number, isOwned = true): void {
  holder.shadowState.selectedIndex = 1;
  RoleMgr.Inst.setHero(id, holder.roleContainer.displayObject, true);
  ViewUtils.grayed(holder, isOwned);
  holder.alpha = isOwned ? 1 : NOT_OWNED_ALPHA;
}

/**
 * Returns the kind of work at which a companion earns more, and the bonus in percent. Also used for companions who work
 * together.
 */
export const talentText = ({ add, pro }: { add: WorkType; pro: number }): string =>
  `${WORK_NAMES[add]}+${pro}%`;
