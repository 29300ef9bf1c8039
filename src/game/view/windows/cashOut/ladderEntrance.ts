import { ConfigMgr } from '../../../control/ConfigMgr.ts';
import { isLadderReached, LADDER_TIER, loginDays } from '../../../control/game/cashOut/cashTiers.ts';
import { statusOfStep, statusOfTier } from '../../../control/game/cashOut/withdrawalStatus.ts';
import { GameMgr } from '../../../control/game/GameMgr.ts';
import { GameDef } from '../../../def/GameDef.ts';
import type { fui_wincash } from '../../fui/game.ts';
import { inRed } from './TierTip.ts';

const LADDER_CARD_PAGE = 6;
const DEFAULT_LADDER_YUAN = 10;

/** Shows the card and the text for the ladder: a series of small withdrawals for newer players. */
export function updateLadderCardAndText(pane: fui_wincash): void {
  const game = GameMgr.Inst;
  const tier = ConfigMgr.Inst.GetCashOutConfigByID(LADDER_TIER);
  const step = ConfigMgr.Inst.GetNewPlayerCashOutConfigList()[game.data.newPlayerCashOutList.length];
  const isOpen = !tier || game.checkCanGot(tier);
  const isReached = isLadderReached();

  const card = pane.btn_newPlayer;
  card.new.selectedIndex = LADDER_CARD_PAGE;
  card.isDoubleState.selectedIndex = step && game.cashServerMessage.DoubleCashTimes[step.serverID] ? 1 : 0;
  const status = isOpen && tier ? statusOfTier(tier) : undefined;
  const isReady = status?.missing.length === 0;
  card.ready.selectedIndex = Number(isReady);
  card.foot.text = isReady ? `${status.yuan}元可提现` : '新人专享';
  // The highest sum of the ladder.
  card.txt_money.text = `${tier?.money ?? DEFAULT_LADDER_YUAN}元`;

  const days = GameDef.GetCash_Need10.loginDay;
  pane.g_newPlayerDesc.visible = isOpen;
  pane.ladderDone.visible = !isOpen;
  pane.t_newPlayerCashTitleDesc.text = isReached ? '' : `累计登录${days}天后开启，每档另有条件`;
  pane.t_newPlayerCashCurDesc.text = isReached ? '' : `（已累计登录${inRed(`${loginDays()}天`)}）`;
  // If the conditions fill only one line, the amount gets a line of its own.
  const words = game.newPlayerCashOutConditionDes(game.newPlayerCashOutDatas[0]);
  pane.t_newPlayerCashTitleDesc1.text =
    isReached && step ? `${statusOfStep(step).yuan}元：${words.includes('\n') ? '' : '\n'}${words}` : '';
}
