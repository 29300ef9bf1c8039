import { EnumInteractType } from '../../../def/EnumInteractType.ts';
import type { SectRow } from '../../../model/confvo/peopleRows.ts';
import type { SectEvent, SectMessage } from '../../../model/datavo/entries.ts';
import { oneOf } from '../../../utils/chance.ts';
import { ConfigMgr } from '../../ConfigMgr.ts';
import { GameDataMgr } from '../GameDataMgr.ts';

export const MAX_MESSAGES_KEPT = 20;

/**
 * The share of the player's coins that they lose when a member of another sect plunders them. If you change the larger share,
 * also change the text in `resources/ui/components/sect/rules.ts`.
 */
const COIN_LOSS_SHARES: Record<number, number | undefined> = {
  [EnumInteractType.plunderSuccess]: 0.05,
  [EnumInteractType.plunderFail]: 0.01,
};

/**
 * Creates a message to the player for each simulated visit or plunder. A plunder also reduces the player's coins. Skips events
 * that aren't newer than the last message.
 */
export function deliverEvents(
  events: readonly Readonly<SectEvent>[],
  messages: SectMessage[],
  home: SectRow | null,
): void {
  const fields = GameDataMgr.Inst;
  for (const { time, type } of events) {
    const last = messages.at(-1);
    if (last && time <= last.time) continue;
    const value = fields.Coin * (COIN_LOSS_SHARES[type] ?? 0);
    if (value > 0) fields.ReduceCoin(value);
    messages.push({
      time,
      sectId: drawSenderSect(home, type === EnumInteractType.visit),
      type,
      value,
      name: ConfigMgr.Inst.getRandomName(),
      clickCount: 0,
      headIcon: ConfigMgr.Inst.getRandomHeadIcon(),
    });
    messages.splice(0, messages.length - MAX_MESSAGES_KEPT);
    fields.setSect_ShowMessageRedPoint(true);
  }
}

/** Picks a sect for the sender of a message. Visitors come from the player's own camp, plunderers from the other camp. */
function drawSenderSect(home: SectRow | null, isFriend: boolean): number {
  const sects = ConfigMgr.Inst.GetSectConfigList().filter(
    sect => (sect.difference === home?.difference) === isFriend,
  );
  return oneOf(sects)?.id ?? 1;
}
