// The idiom quiz: two monkey kings who cannot be told apart, and their judge. All sit on their origin.
import { CLOTH } from '../../figures/cloth.ts';
import { COMPANIONS } from '../../figures/companions.ts';
import { rulerCap } from '../../figures/features.ts';
import { HAIR, longBeard } from '../../figures/hair.ts';
import { figurePart, IDLE_SECONDS, idle } from '../../figures/idle.ts';
import type { Person } from '../../figures/person.ts';
import { cushion } from '../../figures/seat.ts';
import { hiddenIn } from '../generators/containers.ts';
import { burst, twinkles } from '../generators/particles.ts';
import { TEAR } from '../generators/sprites.ts';
import type { Catalog } from '../rig/files.ts';
import { hidden, shown, swell, visible, wave } from '../rig/motion.ts';
import { loop, once, type Rig, single } from '../rig/rig.ts';

const KING_WIDTH = 260;
const EYES = -184;

function king(): Rig {
  const calm = idle(0.4);
  const figure = figurePart(COMPANIONS.sunwukong, KING_WIDTH, 0.72, {
    ...Object.fromEntries(Object.entries(calm).map(([bone, motion]) => [bone, { idle: motion }])),
    seat: {
      idle: calm.seat!,
      laugh: time => ({ y: -44 * swell(time, 3) }),
      cry: time => ({ x: 5 * wave(time, 6) }),
    },
    head: {
      idle: calm.head!,
      laugh: time => ({ turn: 6 * wave(time, 3) }),
      cry: time => ({ y: 9 * shown(time, 0.15, 0.85) }),
    },
    eyes: { idle: calm.eyes!, laugh: visible, cry: hidden },
    lids: { idle: calm.lids!, laugh: hidden, cry: visible },
  });
  const tears = [-1, 1].map(side => ({
    ...burst({ count: 4, size: 26, arts: [TEAR], reach: 90, fall: 120, fan: 60 }),
    x: side * 20,
    y: EYES + 10,
    turn: side * 60,
  }));
  return {
    clips: { idle: loop(IDLE_SECONDS), laugh: once(1), cry: once(1) },
    parts: [
      figure,
      hiddenIn(['idle', 'cry'], { ...twinkles({ count: 7, size: 54, width: 260, height: 200 }), y: EYES }),
      hiddenIn(['idle', 'laugh'], { parts: tears }),
    ],
  };
}

const judge = (): Person => ({
  sex: 'man',
  cut: 'topknot',
  hair: 'black',
  skin: 'tan',
  eyes: 'round',
  brows: 'bushy',
  robe: CLOTH.night,
  trim: CLOTH.gold,
  inner: CLOTH.white,
  mantle: [CLOTH.ruby, CLOTH.gold],
  crown: longBeard(HAIR.black) + rulerCap(CLOTH.night.slice(0, 3)),
  seat: cushion(['#ffb9a5', '#e8585f', '#a8284a']),
  tint: '#d9c8ff',
});

export const quiz: Catalog = {
  sunwukong_ske: king(),
  yanwang: single(loop(IDLE_SECONDS), figurePart(judge(), 340, 0.72, idle(0.7))),
};
