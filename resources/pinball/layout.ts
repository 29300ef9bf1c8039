// Layout of the pinball's board, for the UI, the picture of the cabinet and the measured forces. After any change, run
// `npm run forces`.
import type { Board, BoardElement } from '../../src/game/view/hoodle/Flight.ts';

/** The area in which the ball moves. */
export const TABLE = { left: 32, right: 688, top: 150, floor: 1178 };
export const SLOT = { width: 98, top: 1040 };
export const LANE = { left: 620, top: 340, floor: 1052 };
/** Length of the spring at rest. The longest pull is just as long. */
export const SPRING = 176;
export const PIN = 44;
export const BALL = 40;
export const RAIL = 10;
/** The corners of the table's upper outline, from left to right. */
export const ROOF = [
  [TABLE.left, 304],
  [152, 184],
  [360, TABLE.top],
  [568, 184],
  [TABLE.right, 304],
];

const PIN_ROWS = [
  [480, 5],
  [610, 4],
  [740, 5],
  [870, 4],
];
/**
 * Distance between neighbouring pins. It leaves more than a ball's width between the outer pins and the walls. Otherwise the
 * ball could get stuck.
 */
const PIN_STEP = 108;
const WALL = 60;

export const slotMiddle = (slot: number) => TABLE.left + SLOT.width * (slot + 0.5);

type Shape = Omit<BoardElement, 'name'>;

const named = (prefix: string, shapes: Shape[]) => shapes.map((shape, i) => ({ ...shape, name: prefix + i }));
const disc = (x: number, y: number, size: number): Shape => ({
  x,
  y,
  width: size,
  height: size,
  rotation: 0,
});
const boxBetween = (left: number, top: number, right: number, bottom: number): Shape => ({
  x: (left + right) / 2,
  y: (top + bottom) / 2,
  width: right - left,
  height: bottom - top,
  rotation: 0,
});

function divider(slot: number): Shape {
  const x = TABLE.left + SLOT.width * (slot + 1);
  return boxBetween(x - RAIL / 2, x === LANE.left ? LANE.top : SLOT.top, x + RAIL / 2, TABLE.floor);
}

/** Returns the wall above the line between two corners. Its values are whole numbers, which the UI package stores exactly. */
function roofPiece([ax, ay]: number[], [bx, by]: number[]): Shape {
  const angle = Math.atan2(by - ay, bx - ax);
  return {
    x: Math.round((ax + bx + WALL * Math.sin(angle)) / 2),
    y: Math.round((ay + by - WALL * Math.cos(angle)) / 2),
    width: 2 * Math.round(Math.hypot(bx - ax, by - ay) / 2) + WALL,
    height: WALL,
    rotation: Math.round((angle * 180) / Math.PI),
  };
}

const pins = PIN_ROWS.flatMap(([y, count]) =>
  Array.from({ length: count }, (_, i) =>
    disc((TABLE.left + LANE.left) / 2 + (i - (count - 1) / 2) * PIN_STEP, y, PIN),
  ),
);

export const BOARD: Board = {
  height: 1280,
  ball: { name: 'imgBall', ...disc(656, LANE.floor - BALL / 2, BALL) },
  pins: named('comPillar', pins),
  arc: named(
    'imgTopConfine',
    ROOF.slice(1).map((corner, i) => roofPiece(ROOF[i], corner)),
  ),
  walls: named('imgConfine', [
    ...[0, 1, 2, 3, 4, 5].map(divider),
    boxBetween(TABLE.left, TABLE.floor, LANE.left, TABLE.floor + WALL),
    boxBetween(TABLE.left - WALL, TABLE.top, TABLE.left, TABLE.floor + WALL),
    boxBetween(TABLE.right, TABLE.top, TABLE.right + WALL, TABLE.floor + WALL),
    boxBetween(LANE.left, LANE.floor, TABLE.right, LANE.floor + RAIL),
  ]),
};
