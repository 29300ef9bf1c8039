import {
  anchor,
  type Child,
  component,
  finger,
  floating,
  type Moves,
  picture,
  piece,
  put,
  shade,
  shape,
  transition,
  word,
} from '../../kit.ts';

export const fingerAniComp = component('fingerAniComp', { like: finger() });

/** The game places this component at the upper edge of a control. The fingertip lies this much lower, on the control. */
const REACH = 36;

export const lobbyscene_finger = component('lobbyscene_finger', {
  width: 92,
  height: 92 + REACH,
  children: { hand: finger({ top: REACH }) },
});

export const handAniComp = component('handAniComp', {
  like: finger(),
  behind: { effectContainer: anchor({ center: 0, y: 0 }) },
});

const WORDS = { width: 440, height: 84 };

/** A speech bubble above the control that the player should tap. `tip` is the x at which its pointer ends. */
function advice(step: string, words: string, tip: number, bottom: number): Child {
  const left = Math.min(704 - WORDS.width, Math.max(16, tip - WORDS.width / 2));
  const children = {
    face: picture('speech'),
    pointer: picture('speech-pointer', {
      center: tip - left,
      top: WORDS.height - 5,
      scale: 1.6,
      pivot: [0.5, 0],
    }),
    title: word(words, { size: 36, width: WORDS.width - 40 }),
  };
  const transitions = { bob: floating('self', { endless: true }) };
  return piece(
    { ...WORDS, children, transitions },
    { left, bottom, move: 1, touchable: false, on: { step } },
  );
}

/** How long the screen stays bright between two steps. In this time, the coins from the last tap fly to their counter. */
const BRIGHT_MS = 1700;
const VEIL = {
  alpha: [
    [0, 0],
    [BRIGHT_MS, 0],
    [BRIGHT_MS + 250, 1],
  ],
} satisfies Moves;

const veil = {
  dim: shade({ color: '#150f38', hole: 'maskrect' }),
  atBowl: advice('bowl', '点聚宝盆，收下仙玉', 166, 836),
  // This bubble stands high enough to leave the player's coins and the price visible.
  atLevelUp: advice('levelUp', '花仙玉，提升修为', 360, 1068),
  atPacket: advice('packet', '升级送红包，快拆开', 630, 932),
  atFreeCoins: advice('freeCoins', '点这里，仙玉免费拿', 88, 1086),
  atCashProgress: advice('cashProgress', '红包攒满后，升级来拆', 360, 1068),
  atShortage: advice('shortage', '攒够仙玉，再点这里', 360, 1068),
  atCoinVideo: advice('coinVideo', '点这里，看视频领仙玉', 360, 1068),
  atTopLevel: advice('topLevel', '渡劫会失败，但能拆红包', 360, 1068),
  finger: put('lobbyscene_finger', { left: 166, top: 862, touchable: false }),
};

/**
 * The guide for new players. It darkens everything except the control that the player should tap. The game moves the opening
 * (`maskrect`) and the finger there.
 */
export const lobby_guide = component('lobby_guide', {
  controllers: {
    step: ['bowl', 'levelUp', 'packet', 'freeCoins', 'cashProgress', 'shortage', 'coinVideo', 'topLevel'],
  },
  children: { maskrect: shape({ box: [18, 862, 296, 220], radius: 36 }), ...veil },
  transitions: { appear: transition(Object.fromEntries(Object.keys(veil).map(name => [name, VEIL]))) },
});
