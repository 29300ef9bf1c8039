import { EnumLotteryHistoryType } from '../../../def/EnumLotteryHistoryType.ts';
import { GameDef } from '../../../def/GameDef.ts';
import type { IphoneRow } from '../../../model/confvo/activityRows.ts';
import { oneOf } from '../../../utils/chance.ts';

const { redbag, phone, coin } = EnumLotteryHistoryType;

/** How many pieces of the main prize, a phone, the player gets for each of the seven daily check-ins. */
export const SIGN_IN_PIECES: readonly number[] = [5, 5, 5, 10, 10, 15, 20];
/**
 * Each kind of prize has a limit. For the player's first draws (this many), all draws count toward it. Later, only the draws of
 * the current stage count.
 */
const DRAWS_BEFORE_STAGE_LIMITS = 10;

// A prize code contains the kind of prize and the number of pieces: 205 means 5 phone pieces.
export const prizeCode = (kind: number, count: number) => kind * 100 + count;
export const prizeKind = (code: number) => Math.floor(code / 100);
export const prizePieces = (code: number) => Math.floor(code % 100);

const COIN_PRIZE_CODE = prizeCode(coin, 0);

/** Picks the prize of the next draw. Pieces that would complete the phone or the red packet are replaced by coins. */
export function drawPrize(
  stages: readonly IphoneRow[],
  history: readonly number[],
  redPieces: number,
): number {
  const { stage, start } = stageAfter(stages, history.length);
  if (!stage) return COIN_PRIZE_CODE;
  const usedUp = usedUpKind(
    stage,
    history.length < DRAWS_BEFORE_STAGE_LIMITS ? history : history.slice(start),
  );
  const kind = oneOf(stage.type.filter(type => type !== usedUp));
  if (kind === redbag) return drawPiecesOrCoins(GameDef.Redpacket_Max - redPieces, stage.reward);
  if (kind !== phone) return COIN_PRIZE_CODE;
  const drawnPieces = sum(history.filter(code => prizeKind(code) === phone).map(prizePieces));
  return drawPiecesOrCoins(GameDef.Phone_Max - sum(SIGN_IN_PIECES) - drawnPieces, stage.phone_reward);
}

/** Returns the stage to which the next draw belongs, and the number of draws before this stage. The last stage never ends. */
function stageAfter(stages: readonly IphoneRow[], draws: number): { stage?: IphoneRow; start: number } {
  let start = 0;
  for (const stage of stages.slice(0, -1)) {
    if (draws < start + stage.times) return { stage, start };
    start += stage.times;
  }
  return { stage: stages.at(-1), start };
}

/** Returns a kind of prize that has reached its limit in this stage, if there is one. If several have, returns the first. */
function usedUpKind({ times, red_num, iphone_num }: IphoneRow, drawn: readonly number[]): number | undefined {
  const draws = (kind: number) => drawn.filter(code => prizeKind(code) === kind).length;
  if (draws(redbag) >= red_num) return redbag;
  if (draws(phone) >= iphone_num) return phone;
  return draws(coin) >= times - red_num - iphone_num ? coin : undefined;
}

function drawPiecesOrCoins(missingPieces: number, codes: readonly number[]): number {
  const code = oneOf(codes);
  return code !== undefined && prizePieces(code) < missingPieces ? code : COIN_PRIZE_CODE;
}

function sum(list: readonly number[]): number {
  return list.reduce((total, value) => total + value, 0);
}
