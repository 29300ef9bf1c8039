// The parts of a running game that tests use, besides what the player sees.
import { GameMgr as ReadingGameMgr } from '../../src/game/control/game/GameMgr.ts';
import type { RecordOwner } from '../../src/game/control/game/state/RecordOwner.ts';

export { platform, qj_common } from '../../src/com/index.ts';
export { ConfigMgr } from '../../src/game/control/ConfigMgr.ts';
export { EventMgr } from '../../src/game/control/event/EventMgr.ts';
export { ActiveMgr } from '../../src/game/control/game/ActiveMgr.ts';
export { AllServerAwardActiveMgr } from '../../src/game/control/game/AllServerAwardActiveMgr.ts';
export { GameDataMgr } from '../../src/game/control/game/GameDataMgr.ts';
export { LevelMgr } from '../../src/game/control/game/LevelMgr.ts';
export { LotteryMgr } from '../../src/game/control/game/LotteryMgr.ts';
export { MainRedMgr } from '../../src/game/control/game/MainRedMgr.ts';
export { MissionMgr } from '../../src/game/control/game/MissionMgr.ts';
export { NewCashOutMgr } from '../../src/game/control/game/NewCashOutMgr.ts';
export { NewPlayerWelfareMgr } from '../../src/game/control/game/NewPlayerWelfareMgr.ts';
export { NoticeMgr } from '../../src/game/control/game/NoticeMgr.ts';
export { OnlineMgr } from '../../src/game/control/game/OnlineMgr.ts';
export { QJCommonMgr } from '../../src/game/control/game/QJCommonMgr.ts';
export { SectMgr } from '../../src/game/control/game/SectMgr.ts';
export { RecordOwner } from '../../src/game/control/game/state/RecordOwner.ts';
export { WifeMgr } from '../../src/game/control/game/WifeMgr.ts';
export { NetMgr } from '../../src/game/control/NetMgr.ts';
export { ViewMgr } from '../../src/game/control/ViewMgr.ts';
export { EventDef } from '../../src/game/def/EventDef.ts';
export { GameDef } from '../../src/game/def/GameDef.ts';
export { open } from './open.ts';
export { skipTheGuide } from './quietLobby.ts';

/** The game's own `GameMgr`, with a type that lets tests change the save record. Screens can only read it. */
export const GameMgr = ReadingGameMgr as typeof ReadingGameMgr & { readonly Inst: RecordOwner };
