/** A looping skeleton over a landscape, in px of the background. */
export interface BgEffectPlacement {
  /** The skeleton in the landscape's folder below res/ani/. */
  name: string;
  /** It lies in the folder "bgcommon" instead. */
  comm?: boolean;
  x: number;
  y: number;
  scale?: number;
  /** Beside `scale`: only the width is scaled, and by this. */
  scaleX?: number;
  /** It travels to `endX`, `endY` in `dur` ms, again and again. */
  bPlay?: boolean;
  endX?: number;
  endY?: number;
  dur?: number;
}

const at = (
  name: string,
  x: number,
  y: number,
  more: Partial<BgEffectPlacement> = {},
): BgEffectPlacement => ({ name, x, y, ...more });
const to = (endX: number, endY: number) => ({ bPlay: true, endX, endY, dur: 10_000 });

const CRANES = [
  at('crane', -75, 450, to(995, 250)),
  at('crane', -175, 450, to(895, 250)),
  at('crane', -275, 450, to(795, 250)),
];

/** By the `skin` of an ascension stage. */
export const BACKGROUND_EFFECTS: Record<string, BgEffectPlacement[] | undefined> = {
  bg001: [
    at('shui', 366, 610),
    at('shuye1', 600, 268),
    at('shuye2', 120, 335),
    at('yanwu1', 46, 593),
    at('yanwu2', 611, 607),
  ],
  bg002: [
    at('shuipao', 105, 855),
    at('shuipao', 679, 956),
    at('yu', 770, 738, { scale: 0.8, ...to(-50, 738) }),
  ],
  bg003: [...CRANES, at('yanwu1', 594, 523), at('yanwu2', 109, 529)],
  bg004: [
    at('baozhu', 362, 232),
    at('fire', 274, 588),
    at('fire', 445, 588),
    at('yanwul', 170, 503),
    at('yanwur', 605, 323),
  ],
  bg005: [
    at('guangdian', 411, 323),
    at('guangdian', 601, 266),
    at('yanwu1', 149, 386),
    at('yanwu2', 529, 460),
  ],
  bg006: [
    ...CRANES,
    at('yanwu1', 199, 284),
    at('yanwu2', 610, 279),
    at('heyel', 0, 1565),
    at('heyer', 720, 1565),
  ],
  bg007: [
    at('xianhe', 240, 750, { scale: 0.5 }),
    at('yanwu1', 240, 500),
    at('yanwu2', 456, 542),
    at('xianglu', 135, 663, { scale: 0.6 }),
    at('xianglu', 555, 666, { scale: 0.6 }),
  ],
  bg008: [at('fu', 371, 289), at('yanwu1', 360, 250), at('shandingyanwu', 371, 159)],
  bg009: [
    at('yingchoujian_shuibo', 360, 642),
    at('yingchoujian_pibu', 360, 432),
    at('long', 360, 617, { scale: 0.65 }),
    at('yingchoujian_shuihua', 360, 600),
  ],
  bg010: [at('guang', 86, 431), at('guang', 646, 437), at('yanwu', 360, 256, { scale: 0.6 })],
  bg011: [at('huangfenglin_niao', 620, 240), at('huangfenglin_huangsha', 360, 386)],
  bg012: [at('baigudong_yanwu', 345, 279, { comm: true })],
  bg013: [at('shuye', 720, 381), at('shuye', 0, 381, { scale: -1, scaleX: -1 })],
  bg014: [at('baigu', 267, 629), at('baigu', 497, 622), at('yanquan', 360, 190)],
};
