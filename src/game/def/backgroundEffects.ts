/** A looping animation in front of a landscape. Positions are in px of the landscape's picture. */
export interface BgEffectPlacement {
  /** The file name of the skeleton, in the landscape's folder in res/ani/. */
  name: string;
  /** True if the file is in the shared folder "bgcommon". */
  comm?: boolean;
  x: number;
  y: number;
  scale?: number;
  /** Scales only the width. `scale` is then ignored. */
  scaleX?: number;
  /** True if the effect moves to `endX`, `endY` within `dur` ms, and then starts again from `x`, `y`. */
  bPlay?: boolean;
  endX?: number;
  endY?: number;
  dur?: number;
}

const effectAt = (
  name: string,
  x: number,
  y: number,
  more: Partial<BgEffectPlacement> = {},
): BgEffectPlacement => ({ name, x, y, ...more });
const travelTo = (endX: number, endY: number) => ({ bPlay: true, endX, endY, dur: 10_000 });

const CRANES = [
  effectAt('crane', -75, 450, travelTo(995, 250)),
  effectAt('crane', -175, 450, travelTo(895, 250)),
  effectAt('crane', -275, 450, travelTo(795, 250)),
];

/** The effects of each landscape, by its `skin` in the table `SceneBg`. */
export const BACKGROUND_EFFECTS: Record<string, BgEffectPlacement[] | undefined> = {
  bg001: [
    effectAt('shui', 366, 610),
    effectAt('shuye1', 600, 268),
    effectAt('shuye2', 120, 335),
    effectAt('yanwu1', 46, 593),
    effectAt('yanwu2', 611, 607),
  ],
  bg002: [
    effectAt('shuipao', 105, 855),
    effectAt('shuipao', 679, 956),
    effectAt('yu', 770, 738, { scale: 0.8, ...travelTo(-50, 738) }),
  ],
  bg003: [...CRANES, effectAt('yanwu1', 594, 523), effectAt('yanwu2', 109, 529)],
  bg004: [
    effectAt('baozhu', 362, 232),
    effectAt('fire', 274, 588),
    effectAt('fire', 445, 588),
    effectAt('yanwul', 170, 503),
    effectAt('yanwur', 605, 323),
  ],
  bg005: [
    effectAt('guangdian', 411, 323),
    effectAt('guangdian', 601, 266),
    effectAt('yanwu1', 149, 386),
    effectAt('yanwu2', 529, 460),
  ],
  bg006: [
    ...CRANES,
    effectAt('yanwu1', 199, 284),
    effectAt('yanwu2', 610, 279),
    effectAt('heyel', 0, 1565),
    effectAt('heyer', 720, 1565),
  ],
  bg007: [
    effectAt('xianhe', 240, 750, { scale: 0.5 }),
    effectAt('yanwu1', 240, 500),
    effectAt('yanwu2', 456, 542),
    effectAt('xianglu', 135, 663, { scale: 0.6 }),
    effectAt('xianglu', 555, 666, { scale: 0.6 }),
  ],
  bg008: [effectAt('fu', 371, 289), effectAt('yanwu1', 360, 250), effectAt('shandingyanwu', 371, 159)],
  bg009: [
    effectAt('yingchoujian_shuibo', 360, 642),
    effectAt('yingchoujian_pibu', 360, 432),
    effectAt('long', 360, 617, { scale: 0.65 }),
    effectAt('yingchoujian_shuihua', 360, 600),
  ],
  bg010: [
    effectAt('guang', 86, 431),
    effectAt('guang', 646, 437),
    effectAt('yanwu', 360, 256, { scale: 0.6 }),
  ],
  bg011: [effectAt('huangfenglin_niao', 620, 240), effectAt('huangfenglin_huangsha', 360, 386)],
  bg012: [effectAt('baigudong_yanwu', 345, 279, { comm: true })],
  bg013: [effectAt('shuye', 720, 381), effectAt('shuye', 0, 381, { scale: -1, scaleX: -1 })],
  bg014: [effectAt('baigu', 267, 629), effectAt('baigu', 497, 622), effectAt('yanquan', 360, 190)],
};
