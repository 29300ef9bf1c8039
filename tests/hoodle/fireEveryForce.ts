// Import this module only after the game has started. It works in Node and on the development page.

import { clock } from '../../src/engine/index.ts';
import { ConfigMgr } from '../../src/game/control/ConfigMgr.ts';
import { fui_HoodleGame } from '../../src/game/view/fui/game.ts';
import { Ball } from '../../src/game/view/hoodle/Ball.ts';
import { Flight } from '../../src/game/view/hoodle/Flight.ts';
import { readBoard } from '../../src/game/view/hoodle/readBoard.ts';

export interface Landing {
  slot: number;
  pull: number;
  force: number;
  /** Missing until the ball has come to rest. */
  rest?: { place: number; x: number; ms: number };
}

/**
 * Shoots a ball with every force in the table, all at the same time. Returns one entry for each ball, which is completed when the
 * ball comes to rest.
 */
export function fireEveryForce(): Landing[] {
  const panel = fui_HoodleGame.createInstance();
  const board = readBoard(panel);
  const config = ConfigMgr.Inst.GetHoodleConfigById(1)!;
  const start = clock.now;
  return ConfigMgr.Inst.GetHoodleMarblesConfigList().flatMap(({ ID, Forces }) =>
    Forces.map(([pull, force]) => {
      const landing: Landing = { slot: ID, pull, force };
      const onRest = ({ restingPlace, x }: Flight) => {
        landing.rest = { place: restingPlace, x, ms: clock.now - start };
      };
      new Ball(panel.imgBall, board.ball, () => {}, onRest).fly(new Flight(board, config, force));
      return landing;
    }),
  );
}
