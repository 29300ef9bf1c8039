// Animations for windows with rewards: gleams, glows, boxes and fireworks.
import { blur, path } from '../../pictures/kit/soft.ts';
import { packet } from '../../pictures/pieces/things.ts';
import { chestLid, chestTrunk } from '../../pictures/pieces/treasures.ts';
import { wheelPointer } from '../../pictures/pieces/wheel.ts';
import { animatedIcon, atPlaybackRate } from '../generators/animatedIcon.ts';
import { chestOf, envelope, hiddenIn, scroll } from '../generators/containers.ts';
import { blast, glow, halo, outline, runners, shockwave, sweep } from '../generators/lights.ts';
import {
  burst,
  confetti,
  FESTIVE_COLOURS,
  falling,
  firework,
  gathering,
  twinkles,
} from '../generators/particles.ts';
import {
  CLOUD,
  COIN,
  FLARE,
  GLOW,
  LIGHT,
  PACKET,
  SCRAP,
  STREAK,
  stillPicture,
} from '../generators/sprites.ts';
import { lettering } from '../generators/words.ts';
import type { Catalog } from '../rig/files.ts';
import {
  breathe,
  during,
  ease,
  easeIn,
  easeOut,
  float,
  hidden,
  hop,
  mix,
  overshoot,
  popIn,
  progress,
  shake,
  sway,
  swell,
  wobble,
} from '../rig/motion.ts';
import {
  type Art,
  art,
  centredBox,
  loop,
  type Motion,
  once,
  type Part,
  type Rig,
  singleClip,
} from '../rig/rig.ts';

/** Size of the button for which the gleam is made, at scale 1. */
const BUTTON_SIZE = [340, 96] as const;
/**
 * One rig serves both `anniusaoguang` and `saoguang`, so a change here shows in both.
 */
const buttonSweep = singleClip(once(0.5), sweep(...BUTTON_SIZE));

const downpour = (what: Art, size: number) =>
  singleClip(loop(1.8), falling({ count: 30, size, arts: [what], width: 720, height: 1800, tumble: 240 }));

/**
 * Each row is [x, y, reach] from the origin, with negative y above it. The order matters too,
 * because the index of a row sets its colour and its starting time.
 */
const FIREWORKS = [
  [-190, -110, 190],
  [180, -190, 220],
  [0, -290, 170],
  [-220, -330, 130],
] as const;
/** Fireworks around a dialog, as [x, y, reach] from the middle of the stage. They don't cover the dialog's text. */
const AROUND_DIALOG = [
  [-275, -450, 190],
  [280, -480, 220],
  [-10, -565, 110],
] as const;
/**
 * Needs at least two places, since the delay divides by their number less one, and a colour in
 * FESTIVE_COLOURS for each index.
 */
const fireworks = (places: readonly (readonly [x: number, y: number, reach: number])[]) =>
  places.map(([x, y, reach], i) => {
    // Spreads the starts evenly from 0 to 0.45. Four places start at 0, 0.15, 0.3 and 0.45, three
    // at 0, 0.225 and 0.45.
    const start = (i / (places.length - 1)) * 0.45;
    // Every firework lasts 0.55 of the clip. The last one therefore ends exactly at 1 and isn't
    // cut off, so 0.45 and 0.55 must not add up to more than 1.
    return { ...firework(reach, FESTIVE_COLOURS[i], [start, start + 0.55]), x, y };
  });

/**
 * The numbers given to the envelope say how far it is open. It stays shut in `idle_wu` and `idle`,
 * opens during `move` and stays open in the last two clips, so `move` ends where they begin. The
 * halo shows only in `open`. A new clip without it must join the hiddenIn list.
 */
const openingPacket: Rig = {
  clips: { idle_wu: loop(2), idle: once(0.5), move: once(0.5), open: loop(3), open_wu: loop(1) },
  parts: [
    hiddenIn(['idle_wu', 'idle', 'move', 'open_wu'], { ...halo(420), y: -40 }),
    {
      parts: [
        envelope(
          { idle_wu: () => 0, idle: () => 0, move: time => time, open: () => 1, open_wu: () => 1 },
          'idle',
        ),
      ],
      motion: { idle_wu: sway(2) },
    },
  ],
};

/**
 * In `move` the steps overlap: the packet pops in until 0.4, starts to open at 0.3, the halo
 * follows from 0.4 and the handshake from 0.75. In `up`, packet and handshake use the same float,
 * so that they move as one.
 */
const friendPacket: Rig = {
  clips: { move: once(0.9), up: once(2.4) },
  parts: [
    { parts: [halo(520)], y: -50, motion: { move: during(0.4, 1, popIn) } },
    {
      parts: [envelope({ move: time => progress(time, 0.3, 1), up: () => 1 })],
      scale: 1.3,
      motion: { move: during(0, 0.4, popIn), up: float(8) },
    },
    { art: stillPicture('handshake', 110), y: -112, motion: { move: during(0.75, 1, popIn), up: float(8) } },
  ],
};

/**
 * Lid and trunk are both drawn from the corner -130 -130 at this size, which makes them fit
 * together. Their boxes overlap from y -26 to about 16. The gaps and the light are given in plain
 * px and don't follow a change of this size.
 */
const CHEST_SIZE = 260;
/** Draws the lid, which takes up the upper half of the chest. */
const lid = (open: boolean) =>
  art(
    [-CHEST_SIZE / 2, -CHEST_SIZE / 2, CHEST_SIZE, CHEST_SIZE * 0.56],
    () => chestLid(-CHEST_SIZE / 2, -CHEST_SIZE / 2, CHEST_SIZE, 'gold', open),
    1.1,
  );
const TRUNK = art(
  [-CHEST_SIZE / 2, -CHEST_SIZE * 0.1, CHEST_SIZE, CHEST_SIZE * 0.6],
  () => chestTrunk(-CHEST_SIZE / 2, -CHEST_SIZE / 2, CHEST_SIZE, 'gold'),
  1.1,
);
/** The lid in the clips `ajar` and `wide`, while the player taps it open: how many px it is raised, and how hard it shakes. */
const FORCED_LID = { ajar: { gap: 16, jolt: 2 }, wide: { gap: 40, jolt: 4 } };
/**
 * Builds the motions of both clips from one formula, to be spread into a part's motion. For the
 * gleam, a gap of 16 gives y -20 and a gap of 40 gives y -32, so the light stays about halfway up
 * the gap.
 */
const inForcedClips = (motionOf: (look: (typeof FORCED_LID)['ajar']) => Motion) => ({
  ajar: motionOf(FORCED_LID.ajar),
  wide: motionOf(FORCED_LID.wide),
});
/** The light in the gap under the lid. */
const gleam: Part[] = [
  { art: FLARE, scale: 4.6 },
  { art: GLOW, scaleX: 3, scaleY: 1.3 },
].map(light => ({
  ...light,
  motion: inForcedClips(({ gap }) => time => ({
    y: -12 - gap * 0.5,
    scaleX: 0.8 + gap / 130 + 0.06 * swell(time, 2),
    scaleY: 0.3 + gap / 50 + 0.08 * swell(time, 2),
  })),
}));

/** A treasure chest that the player taps open. More and more light shines out under the lid, until it bursts open. */
const treasureChest: Rig = {
  clips: { newAnimation: loop(2), ajar: loop(0.5), wide: loop(0.3), open: once(1) },
  parts: [
    halo(560),
    hiddenIn(['newAnimation', 'ajar', 'wide'], blast(1000, LIGHT.gold, [0, 0.7])),
    {
      motion: {
        newAnimation: during(0.1, 0.5, hop(18)),
        ...inForcedClips(({ jolt }) => sway(jolt, 2)),
        // Width and height change in opposite directions, so the chest seems to squash and
        // stretch. A wobble of 0.5 gives 1.1 by 0.85. Halo, blast and flying coins lie outside
        // this group and keep their shape.
        open: time => ({ scaleX: 1 + 0.2 * wobble(time, 2), scaleY: 1 - 0.3 * wobble(time, 2) }),
      },
      parts: [
        hiddenIn(['newAnimation', 'open'], { parts: gleam }),
        {
          art: lid(false),
          motion: {
            ...inForcedClips(({ gap, jolt }) => time => ({
              y: -gap - jolt * swell(time, 2),
              turn: -jolt * 1.5,
            })),
            open: hidden,
          },
        },
        hiddenIn(['newAnimation', 'ajar', 'wide'], {
          art: lid(true),
          motion: { open: time => ({ y: -14, scaleY: 1 + 0.5 * wobble(progress(time, 0, 0.6), 1) }) },
        }),
        { art: TRUNK },
        hiddenIn(['newAnimation', 'open'], { art: GLOW, y: -16, scaleX: 2.5, scaleY: 0.4, alpha: 0.75 }),
      ],
    },
    hiddenIn(['newAnimation', 'ajar', 'wide'], {
      parts: [
        burst({ count: 16, size: 92, arts: [COIN], reach: 520, fall: 420, fan: 150 }),
        burst({ count: 12, size: 64, reach: 420 }),
      ],
    }),
  ],
};

/**
 * The glow shows only in `faguang`, where the pointer also pulses. In `bufaguang` it stands still.
 */
const pointer: Rig = {
  clips: { bufaguang: loop(1), faguang: loop(0.4) },
  parts: [
    hiddenIn(['bufaguang'], glow(260)),
    { art: art(centredBox(112, 148), () => wheelPointer(0, -34), 1.4), motion: { faguang: breathe(0.1) } },
  ],
};

/** Outline of the field that has won: the topmost of the wheel's six fields. The hub is at 0 0. */
const WON_FIELD = art(
  [-148, -258, 296, 234],
  () => {
    // The straight sides point at the hub, about 31 degrees to either side of the vertical, so the
    // outline is slightly wider than a sixth of the circle. It spans x -126 to 126 and y -238 to
    // -43, which leaves about 20 px in the box for the blurred rim.
    const d = 'M-26 -43 L-126 -205 Q0 -271 126 -205 L26 -43 Q0 -55 -26 -43Z';
    const rim = (colour: string, width: number) =>
      path(d, `fill="none" stroke="${colour}" stroke-width="${width}" stroke-linejoin="round"`);
    // The fill is faint, so that the field stays readable under it. The sharp white line comes
    // last, on top of the wider gold blur.
    return path(d, 'fill="#fff" opacity=".25"') + blur(rim(LIGHT.gold, 12), 5) + rim('#ffffff', 5);
  },
  0.7,
);

/** The time in the clip, from 0 to 1, at which the five parts meet. The game expects them to meet after 1350 ms. */
const MEETING_TIME = 0.64;
/**
 * The streaks arrive at MEETING_TIME, and blast and burst start at that moment. 0.64 of 2.1
 * seconds is 1.344 seconds, so a new clip length needs a new MEETING_TIME.
 */
const synthesis = singleClip(
  once(2.1),
  gathering({ count: 18, size: 130, arts: [STREAK], tints: FESTIVE_COLOURS }, 320, [0, MEETING_TIME]),
  {
    art: GLOW,
    tint: LIGHT.gold,
    scale: 4,
    // The glow grows faster and faster until the parts meet, then fades while the blast takes
    // over. It is gone at 0.9, before the clip ends.
    motion: time => ({
      scale: easeIn(progress(time, 0, MEETING_TIME)),
      alpha: 1 - progress(time, MEETING_TIME, 0.9),
    }),
  },
  blast(820, LIGHT.gold, [MEETING_TIME, 1]),
  burst({ count: 16, size: 60, reach: 380, when: [MEETING_TIME, 1] }),
);

/**
 * Some entries depend on numbers elsewhere. The confetti in `lihua` repeats the first two places
 * of AROUND_DIALOG and has to move with them. In `xiayu` the middle cloud comes last, so it lies
 * in front. It also hangs 20 px higher and floats against the other two, which keeps the three
 * from moving as one block.
 */
export const rewards: Catalog = {
  anniusaoguang: buttonSweep,
  saoguang: buttonSweep,
  liuguang: singleClip(once(0.6), sweep(260, 84)),
  saoguang1: singleClip(once(0.8), sweep(620, 200, 0.45)),

  lihua: singleClip(
    once(1.5),
    ...fireworks(AROUND_DIALOG),
    { ...confetti(330), x: -275, y: -450 },
    { ...confetti(330), x: 280, y: -480 },
  ),
  yanhua: singleClip(loop(2.6), ...fireworks(FIREWORKS)),
  hongbaofaguang: singleClip(loop(4), halo(900), twinkles({ count: 10, size: 60, width: 720, height: 860 })),
  uibg: atPlaybackRate(0.4, singleClip(loop(4), halo(820))),
  dengjijiangli: atPlaybackRate(
    0.5,
    singleClip(loop(4), halo(280), twinkles({ count: 5, size: 34, width: 210, height: 210 })),
  ),
  guangxiao: singleClip(loop(4), halo(130)),
  zaixianhongbao: atPlaybackRate(
    0.5,
    singleClip(loop(4), halo(620), { art: stillPicture(packet, 280), motion: float(10, 2) }),
  ),
  hongbao2: animatedIcon(packet, 56, shake),
  hb: animatedIcon(packet, 64, shake),
  baoxiang1: animatedIcon(chestOf('silver'), 72, hop(8)),
  baoxiang2: animatedIcon(chestOf('gold'), 72, hop(8), 2),
  qiandaokuang: singleClip(
    loop(2.4),
    { ...outline(147, 180, 20), motion: time => ({ alpha: mix(0.5, 1, swell(time, 2)) }) },
    runners(141, 174),
  ),

  libao: treasureChest,
  baoxiangdianji: singleClip(once(0.35), shockwave(150), burst({ count: 8, size: 22, reach: 84 })),
  jindutiao: singleClip(
    loop(1.2),
    { ...outline(480, 30, 15), motion: time => ({ alpha: mix(0.3, 0.9, swell(time)) }) },
    sweep(480, 30),
  ),
  jindutiao_1: singleClip(loop(1.2), glow(84), twinkles({ count: 4, size: 30, width: 46, height: 54 }, 0.6)),

  kaihongbao3: openingPacket,
  kapianshengqi: friendPacket,
  hecheng: synthesis,
  xinrentixian: {
    clips: { move: once(0.6), idle: loop(3) },
    parts: [{ ...scroll(900, 640, 'move', ease), turn: 90 }],
  },
  xiayu: singleClip(
    loop(1.6),
    {
      ...falling({
        count: 18,
        size: 60,
        arts: [STREAK],
        tints: [LIGHT.blue],
        width: 320,
        height: 290,
        turn: 180,
        passes: 2,
      }),
      // Moved up, so that the rain ends inside the picture of the storm.
      y: -30,
    },
    ...[-90, 90, 0].map(x => ({
      art: CLOUD,
      tint: '#a9b0d0',
      x,
      y: x ? -190 : -210,
      scale: 2.4,
      motion: float(x ? 4 : -4),
    })),
  ),

  baozhufaguang: pointer,
  zhuanpan1: singleClip(once(0.8), blast(760), confetti(380)),
  zhuanpan2: singleClip(loop(1.4), twinkles({ count: 14, size: 70, width: 680, height: 680 })),
  liuguang1: singleClip(once(0.8), {
    art: WON_FIELD,
    // The first factor fades the outline in during the first tenth of the clip, 0.08 seconds. The
    // second makes it flicker between full and 0.3, so it never goes dark between the flashes.
    motion: time => ({ alpha: progress(time, 0, 0.1) * mix(1, 0.3, swell(time, 2)) }),
  }),
  yuanbaodiaoluo: downpour(COIN, 92),
  hongbaodiaoluo: downpour(PACKET, 116),
  zha: singleClip(
    once(0.6),
    // This wide flash is short. Otherwise it would look grey while it fades in front of the night sky.
    blast(260, LIGHT.gold, [0, 0.3]),
    burst({ count: 9, size: 62, arts: [SCRAP], tints: ['#f0323f', '#ff6a5c'], reach: 130, fall: 70 }),
    burst({ count: 10, size: 24, arts: [SCRAP], tints: [LIGHT.gold], reach: 160, fall: 40 }),
    burst({ count: 8, size: 40, reach: 160 }),
    {
      art: lettering('+1', 84, 'gold'),
      // The text pops up within the first 0.18 seconds, rises quickly and then slows down. It
      // fades only from 0.42 seconds on, so that it can be read first, and reaches alpha 0 as the
      // clip ends.
      motion: time => ({
        y: -150 * easeOut(time),
        scale: overshoot(progress(time, 0, 0.3)),
        alpha: 1 - progress(time, 0.7, 1),
      }),
    },
  ),
};
