import type { Node } from '../../src/engine/index.ts';
import type { HeadlessPlayer } from '../player/play.ts';

export const START = 'TurtleScene.btn_start';
const FRAME_MS = 17;
/** How late a good player reacts. */
const REACTION_MS = 50;

export type Aim = (player: HeadlessPlayer) => Promise<void>;

/** Returns how wide the turtle that pulses above the tower is at the moment. */
function pulsingWidth(player: HeadlessPlayer): number {
  const layers = player.find('FoldTurtle').displayObject.children as Node[];
  const turtles = layers.flatMap(layer => layer.children as Node[]).filter(node => 'isLoaded' in node);
  return turtles.at(-1)!.boundsInParent().width;
}

const tapWhenWidthTurns =
  (direction: 1 | -1): Aim =>
  async player => {
    let isApproaching = false;
    for (let before = pulsingWidth(player); ; ) {
      await player.advance(FRAME_MS);
      const change = (pulsingWidth(player) - before) * direction;
      if (isApproaching && change < 0) return player.advance(REACTION_MS);
      isApproaching = change > 0;
      before = pulsingWidth(player);
    }
  };
// Ways to aim: wait until the pulsing turtle is at its smallest or at its widest.
export const [smallest, widest] = [tapWhenWidthTurns(-1), tapWhenWidthTurns(1)];
export const blindly: Aim = player => player.advance(Math.random() * 3000);

export const isWaiting = (player: HeadlessPlayer): boolean => player.sees('TurtleScene.t_countdown');

export async function drop(player: HeadlessPlayer, aim: Aim): Promise<void> {
  await player.waitFor(() => isWaiting(player));
  await aim(player);
  for (const phase of ['down', 'up'] as const) player.run.engine.input.handlePointer(phase, 360, 900);
}

/** Drops turtles until the game ends or a window opens. */
export async function stack(player: HeadlessPlayer, aim: Aim): Promise<void> {
  do {
    await drop(player, aim);
    await player.waitFor(() => isWaiting(player) || player.windows.length > 0 || player.sees(START));
  } while (isWaiting(player));
  await player.advance(300);
}
