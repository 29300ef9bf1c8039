// Ornaments of the prize wheel, the board of the phone lottery, and pictures of the jackpot.
import { bothSides, points, pointsOnSide, type Side, taperedBand } from '../kit/bands.ts';
import { title } from '../kit/letters.ts';
import { PALETTE } from '../kit/palette.ts';
import { box, glow, group, oval, path, shadow, soft, toned } from '../kit/soft.ts';
import { atScale, type Picture, squareWithShadow, whole } from '../picture.ts';
import { auspiciousCloud, cloudBank, lantern, petalRing } from '../pieces/festive.ts';
import { packet } from '../pieces/things.ts';
import { prizePhone } from '../pieces/toys.ts';
import { ingot, metal, piece } from '../pieces/treasures.ts';
import { lampPlaces, wheelShade } from '../pieces/wheel.ts';
import { label } from '../pieces/words.ts';

/**
 * The board, its bulbs and the picture with the lit lamps share this size. If one of them used
 * other numbers, the light would no longer fall on the bulbs.
 */
const BOARD = { width: 624, height: 484 };

/**
 * The last stop is transparent at the radius of 22 px. The lamps of the board are 22 px from its
 * edge, so their light fades out exactly there and isn't cut off.
 */
const glowingLamp = ([x, y]: readonly number[]) =>
  glow(x, y, 22, [
    ['#ffffff', 0.28],
    ['#ffe27a', 0.42, 0.8],
    ['#ffb52e', 1, 0],
  ]);
/**
 * Keeps the places with the indexes 0, 2, 4 and so on. For lit and dark lamps to alternate, the
 * places must be in order around the ring and their number must be even. The board has 36, so 18
 * are lit and the pattern also holds where the ring closes.
 */
const everyOther = (places: number[][]) => places.filter((_, index) => index % 2 === 0);

/** Draws the lotus behind the wheel: gold petals in front of jade leaves. */
const wheelPetals = (r: number) =>
  group(
    group(petalRing(24, r - 80, r - 8, PALETTE.jade), 'rotate(7.5)') + petalRing(24, r - 84, r, PALETTE.gold),
    `translate(${r} ${r})`,
  );

/** Returns the places of the lamps around the board, clockwise. The corners have none. */
function boardLamps(): number[][] {
  // Changing the size moves the lamps too, because their places are worked out from it.
  const { width, height } = BOARD;
  // Spreads `count` lamps evenly from 60 px after one corner to 60 px before the next. For the
  // width of 624 and 10 lamps the step is 504 / 9 = 56, which gives 60, 116 and so on up to 564. A
  // count of 1 would divide by zero.
  const along = (side: number, count: number) =>
    Array.from({ length: count }, (_, index) => 60 + (index * (side - 120)) / (count - 1));
  // The gaps are nearly equal on both sides: 56 px across and 364 / 7 = 52 px down.
  const [across, down] = [along(width, 10), along(height, 8)];
  // The bottom and left rows subtract `at`, so that they run backwards and continue the circuit.
  // `everyOther` depends on this order.
  return [
    ...across.map(at => [at, 22]),
    ...down.map(at => [width - 22, at]),
    ...across.map(at => [width - at, height - 22]),
    ...down.map(at => [22, height - at]),
  ];
}

/**
 * The layers lie from back to front: gold rim, red frame from 7 px inward, dark field from 37 px
 * inward. The bulbs are 22 px from the edge, midway across the red frame.
 */
const lotteryBoard = (width: number, height: number) =>
  metal(box(0, 0, width, height, 48), 'gold', 6) +
  soft(box(7, 7, width - 14, height - 14, 42), ['#f4434a', '#b8143c'], {
    depth: 6,
    shade: PALETTE.red[3],
    lightAlpha: 0.3,
  }) +
  box(37, 37, width - 74, height - 74, 30, `fill="${PALETTE.red[3]}"`) +
  boardLamps()
    .map(([x, y]) => metal(oval(x, y, 7), 'gold', 2))
    .join('');

/** The packets on one side of the goblet, as 'x y size turn', from back to front. */
const FANNED_PACKETS = points('44 40 170 14, 104 84 170 34, 138 160 150 56');

/** Draws the jackpot's trophy around x 0, 330 px high: a gold goblet full of ingots. */
function goblet() {
  // Gives the medallion and the foot the same red tones, while the caller chooses the depth.
  const lacquer = (shape: string, depth: number) => toned(shape, PALETTE.red, { depth, shadeAlpha: 0.6 });
  // The band has five points and five widths, one for each point, so a change to one list needs
  // the same change to the other. `side` is 1 or -1 and also puts the jade bead on the matching
  // side.
  const handle = (side: Side) =>
    metal(
      path(taperedBand(pointsOnSide('88 100, 138 78, 160 118, 128 164, 70 186', side), [16, 20, 20, 16, 10])),
      'gold',
      6,
    ) + soft(oval(side * 152, 92, 11), PALETTE.jade.slice(0, 3), { depth: 4, lightAlpha: 1 });
  // The cloud is drawn for the right side, and the negative scale mirrors it for the left.
  const clouds = (side: Side) =>
    group(auspiciousCloud(68, 136, 46, ['#ffffff', '#fff0a8', '#ffd257', '#b4520a']), `scale(${side} 1)`);
  // The largest ingot comes last and therefore lies in front of the other two. Their lower parts
  // needn't look finished, because the bowl is drawn over them.
  const brim = points('-98 14 84, 14 14 84, -52 -14 104').map(([x, y, size]) =>
    shadow(ingot(x, y, size), { down: 2, spread: 2, colour: PALETTE.gold[3] }),
  );
  // The order is from back to front. The handles and ingots come before the bowl, which hides
  // their inner ends, and the medallion comes after the clouds. The lowest bar ends at 316 + 14 =
  // 330 px.
  return (
    bothSides(handle) +
    brim.join('') +
    metal(path('M-20 210 H20 C18 250 30 262 62 276 H-62 C-30 262 -18 250 -20 210Z'), 'gold', 7) +
    metal(path('M-104 84 H104 C104 170 66 220 0 222 C-66 220 -104 170 -104 84Z'), 'gold', 16) +
    shadow(metal(box(-116, 70, 232, 24, 12) + box(-32, 220, 64, 18, 9), 'gold', 5), {
      down: 3,
      spread: 2,
      colour: PALETTE.gold[3],
    }) +
    bothSides(clouds) +
    metal(oval(0, 150, 45), 'gold') +
    lacquer(oval(0, 150, 39), 7) +
    label('奖', 0, 169, 54, PALETTE.red[3]) +
    lacquer(box(-88, 274, 176, 50, 12), 8) +
    metal(box(-96, 268, 192, 14, 7) + box(-102, 316, 204, 14, 7), 'gold')
  );
}

/**
 * All places are measured from the middle of `width`, so the group stays centred if the picture
 * gets wider.
 */
function jackpotHoard(width: number) {
  // Half the size is subtracted because `packet` gets a left edge, not a middle. In a width of 560
  // the first packet has its middle at 280 + 104 = 384 and starts at 299. Its partner on the left
  // starts at 176 - 85 = 91. The turn changes its sign too, so the fan opens evenly.
  const side = (sign: number) =>
    FANNED_PACKETS.map(([x, y, size, turn]) =>
      shadow(packet(width / 2 + sign * (x + 60) - size / 2, y, size, sign * turn), {
        colour: PALETTE.red[3],
      }),
    ).join('');
  // The 58 is half of the size 116. It centres the ingots 150 px to the left and right of the
  // middle, and must change with the size.
  const ingots = (sign: number) => shadow(ingot(width / 2 + sign * 150 - 58, 232, 116));
  // The goblet covers the inner parts of the packets, and the ingots lie in front of its foot.
  return (
    bothSides(side) +
    shadow(group(goblet(), `translate(${width / 2} 0)`), { spread: 8, colour: PALETTE.red[3], alpha: 0.6 }) +
    bothSides(ingots)
  );
}

function raffleTicket() {
  // The two arcs with radius 16 bend inward and cut the half-round notches of a ticket. The sweep
  // flag 0 does this: with 1 they would bulge outward.
  const notched =
    'M-86 -56 H86 Q100 -56 100 -42 V-16 A16 16 0 0 0 100 16 V42 Q100 56 86 56 H-86 Q-100 56 -100 42 V16 A16 16 0 0 0 -100 -16 V-42 Q-100 -56 -86 -56Z';
  const art =
    shadow(metal(path(notched), 'gold', 6)) +
    soft(box(-72, -42, 144, 84, 14), PALETTE.red.slice(1, 3), {
      depth: 5,
      shade: PALETTE.red[3],
      lightAlpha: 0.3,
    }) +
    title('奖券', 0, 19, 54, { edge: PALETTE.red[3], edgeWidth: 4 });
  // The ticket is drawn around 0, 0, so it turns about its own middle before it moves to its
  // place.
  return group(art, 'translate(110 84) rotate(-10)');
}

function jackpotTitle(width: number) {
  // Both layers need the same place, size and gap, or the characters wouldn't cover each other.
  // Therefore `look` holds just what differs.
  const words = (look: Parameters<typeof title>[4]) =>
    title('万元大奖', width / 2, 120, 122, { gap: 4, ...look });
  // The gold layer goes first. Its edge of 19 is wider than the red one of 13, so a gold rim stays
  // visible around the red.
  return (
    words({ edge: PALETTE.gold[1], edgeWidth: 19, drop: 9 }) +
    words({ fill: ['#ffffff', '#fff0a8', '#ffb52e'], edge: '#b8143c', edgeWidth: 13, bold: 3 })
  );
}

/**
 * The lit lamps are a picture apart from the board and the wheel, so the light can be shown or
 * hidden without another drawing of the board.
 */
export const luck: Picture[] = [
  atScale(
    2.2,
    squareWithShadow('piece-packet', 96, (x, y, size) =>
      piece(x, y, size, PALETTE.gold, packet(28, 36, 48, 8)),
    ),
  ),
  atScale(
    2.2,
    squareWithShadow('piece-phone', 96, (x, y, size) =>
      piece(x, y, size, PALETTE.blue, prizePhone(20, 33, 52, 8)),
    ),
  ),
  atScale(
    1,
    whole('wheel-petals', 712, 712, size => wheelPetals(size / 2), 4),
  ),
  atScale(
    0.6,
    whole('wheel-lamps', 624, 624, () =>
      everyOther(lampPlaces(312, 312, 312))
        .map(glowingLamp)
        .join(''),
    ),
  ),
  atScale(
    0.6,
    whole('wheel-shade', 540, 540, () => wheelShade(270, 270, 270, 6), 2),
  ),
  atScale(1, whole('luck-clouds', 720, 160, cloudBank)),
  whole('luck-lantern', 96, 200, () => lantern('运')),
  atScale(1, whole('lottery-board', BOARD.width, BOARD.height, lotteryBoard, 4)),
  atScale(
    0.6,
    whole('lottery-lamps', BOARD.width, BOARD.height, () =>
      everyOther(boardLamps()).map(glowingLamp).join(''),
    ),
  ),
  whole('lottery-button', 172, 128, (w, h) => shadow(metal(box(0, 0, w, h, 34), 'gold', 10))),
  atScale(1.2, squareWithShadow('lottery-phone', 300, prizePhone)),
  whole('jackpot-ticket', 220, 170, raffleTicket),
  atScale(1.2, whole('jackpot-hoard', 560, 350, jackpotHoard, 24)),
  atScale(1.2, whole('jackpot-title', 560, 160, jackpotTitle)),
];
