import {
  BUTTON_Y,
  component,
  detail,
  group,
  halo,
  type Key,
  type Moves,
  note,
  nothing,
  numbered,
  picture,
  prizeDialog,
  put,
  transition,
  well,
} from '../../kit.ts';
import { arriving, coinSum, raisedOn, VIDEO_FIELD, VIDEO_LINES } from './prize.ts';

const raised = raisedOn('state', 'video', 'tapped');

const SHOWER = 16;

/** The flight of a coin. The coins jump out of the heap to both sides, one after another, and fall down past the dialog. */
function tossed(index: number): Moves {
  const start = index * 45;
  const at = (ms: number, value: number, ease?: Key[2]): Key => [start + ms, value, ease];
  const aside = (index % 2 ? 1 : -1) * (150 + ((index * 53) % 210));
  return {
    dx: [at(0, 0), at(950, aside)],
    dy: [at(0, 0), at(380, -190 - ((index * 37) % 130), 'quadOut'), at(950, 330, 'quadIn')],
    rotation: [at(0, 0), at(950, aside)],
    alpha: [at(0, 0), at(60, 1), at(760, 1), at(950, 0)],
  };
}

export const winGetCoin = component('winGetCoin', {
  controllers: { state: ['plain', 'video', 'tapped'] },
  move: 1 / 3,
  children: {
    bg_black: nothing(),
    ...prizeDialog('获得仙玉', halo('coins-3', { y: 404, size: 230, when: raised(356, 0.76) })),
    t_count: coinSum({ when: raised(478) }),
    t_decwords: detail('仙玉已存入，可用于提升修为', { y: 638, size: 24, width: 552, when: raised(550) }),
    field: well({ ...VIDEO_FIELD, on: { state: ['video', 'tapped'] } }),
    n76: note({ ...VIDEO_LINES, on: { state: 'video' } }),
    t_descVideo: note({ ...VIDEO_LINES, on: { state: 'tapped' } }),
    btn_sure: put('btn_sure', '收下', { y: BUTTON_Y }),
    g_All: group(),
    ...numbered('shower', SHOWER, index =>
      picture('coin', { y: 400, size: 52 + (index % 3) * 12, alpha: 0 }),
    ),
  },
  transitions: {
    reveal: transition({
      ...arriving('t_count').moves,
      ...Object.fromEntries(Array.from({ length: SHOWER }, (_, index) => [`shower${index}`, tossed(index)])),
    }),
  },
});
