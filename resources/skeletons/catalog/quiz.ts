// Characters of the idiom quiz: the monkey king, whom the game shows twice, and the judge, who sits on the point 0 0.
import { CLOTH } from '../../figures/cloth.ts';
import { rulerCap } from '../../figures/features.ts';
import { HAIR, longBeard } from '../../figures/hair.ts';
import { figurePart, IDLE_SECONDS, idle } from '../../figures/idle.ts';
import type { Person } from '../../figures/person.ts';
import { cushion } from '../../figures/seat.ts';
import { monkeyKing } from '../generators/monkeyKing.ts';
import type { Catalog } from '../rig/files.ts';
import { loop, singleClip } from '../rig/rig.ts';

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
  sunwukong_ske: monkeyKing(),
  yanwang: singleClip(loop(IDLE_SECONDS), figurePart(judge(), 340, 0.72, idle(0.7))),
};
