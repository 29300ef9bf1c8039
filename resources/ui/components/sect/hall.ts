// The sect scene: a lake with six sects, and three places where companions work.
import { Sect } from '../../../tables/sources/sects.ts';
import {
  anchor,
  type Child,
  COLOR,
  caption,
  component,
  detail,
  dot,
  edgeOf,
  floating,
  group,
  label,
  numbered,
  picture,
  piece,
  pill,
  price,
  put,
  shaking,
  shape,
  speech,
  TOP_ROW,
  through,
  title,
  tool,
  transition,
} from '../../kit.ts';
import { drifting } from '../common/drifting.ts';
import { placeName } from './terrace.ts';

type SectRow = (typeof Sect.rows)[number];

const ISLAND = { width: 300, height: 280 };
const FIXED = { move: 0 };
const SIDES = {
  own: { inner: { face: { picture: 'pill-red' }, title: { edge: edgeOf('red') } } },
  friend: { inner: { face: { picture: 'pill-jade' }, title: { edge: edgeOf('jade') } } },
};

/** The name of a sect. It is red for the player's own sect, green for sects of the same camp, and dark for the others. */
function namePlate({ id, sect, difference }: SectRow, center: number, y: number): Child {
  const camp = Sect.rows.filter(home => home.difference === difference);
  const home = Object.fromEntries(camp.map(home => [home.id, home.id === id ? SIDES.own : SIDES.friend]));
  const children = { face: pill(), title: label(sect, { size: 29, y: 22, edge: COLOR.ink }) };
  return piece({ width: 150, height: 46, children }, { center, y, touchable: false, when: { home } });
}

function island(row: SectRow, index: number): [string, Child][] {
  const isRight = index % 2;
  const [left, top] = [isRight ? 408 : 12, (isRight ? 210 : 170) + (index >> 1) * 290];
  const children = { face: picture(`sect-hall-${row.id}`, { pivot: [0.5, 0.85] }) };
  const welcome = transition({
    face: { scaleY: through([1, 0.9, 1.07, 0.98, 1], 480), scaleX: through([1, 1.05, 0.97, 1.01, 1], 480) },
  });
  const hall = {
    kind: 'button',
    tapped: true,
    pressScale: 0.97,
    ...ISLAND,
    children,
    transitions: { welcome },
  } as const;
  return [
    [`btn_sect${row.id}`, piece(hall, { left, top })],
    [`sect_title${row.id}`, namePlate(row, left + 150, top + 262)],
    [`sect_redPoint${row.id}`, dot({ center: left + 218, y: top + 242 })],
    [`sect_effect${row.id}`, anchor({ center: left + 256, y: top + 62 })],
  ];
}

const workEntrance = (name: string, place: string, words: string) =>
  component(name, {
    kind: 'button',
    width: 96,
    height: 110,
    tapped: true,
    controllers: { tips: ['hidden', 'idle', 'harvest'] },
    children: {
      workIcon: picture(`work-${place}`, { y: 48 }),
      effectContainer: anchor({ top: 0, width: 96, height: 96 }),
      title: caption(words, { size: 23, y: 110 }),
      // Catches taps on the speech bubble and on the words below the picture.
      reach: shape({ box: [0, -50, 96, 176], blocking: true }),
      call: speech('有活儿', {
        y: -30,
        on: { tips: ['idle', 'harvest'] },
        when: { tips: { harvest: { inner: { title: { text: '有收获' } } } } },
      }),
    },
    transitions: { t0: floating('call', { endless: true }) },
  });

export const workEntrances = [
  workEntrance('btn_patroling', 'patrol', '巡山'),
  workEntrance('btn_fishing', 'fishing', '垂钓'),
  workEntrance('btn_felling', 'felling', '伐木'),
];

const RED_POINT = { redPoint: ['hidden', 'shown'] };

export const BtnSectSessage = component('BtnSectSessage', {
  like: tool('icon-bell', '消息'),
  controllers: RED_POINT,
  children: { dot: dot({ center: 56, y: 6, on: { redPoint: 'shown' } }) },
});

export const sectRule = component('sectRule', { like: tool('?', '规则') });

export const BtnSectAdvance = component('BtnSectAdvance', {
  kind: 'button',
  width: 150,
  height: 140,
  tapped: true,
  controllers: RED_POINT,
  children: {
    n11: picture('work-cave', { y: 54 }),
    effectContainer: anchor({ center: 75, y: 54 }),
    face: picture('button-violet', { width: 140, height: 48, y: 118 }),
    title: label('我的洞府', { size: 24, y: 115, edge: edgeOf('violet') }),
    dot: dot({ center: 138, y: 96, on: { redPoint: 'shown' } }),
  },
  transitions: { t0: shaking('dot', { endless: true }) },
});

const STONES = [
  [330, 560],
  [372, 586],
  [344, 618],
  [384, 846],
  [338, 868],
  [366, 898],
];
const counter = (left: number) =>
  price('0', { left, y: 1222, size: 30, width: 64, color: COLOR.done, changing: true });

export const SectScene = component('SectScene', {
  // The page is the id of the player's sect, or 0 without a sect.
  controllers: { home: ['none', ...Sect.rows.map(row => row.sect)] },
  move: 1,
  children: {
    bg: picture('backdrop-lake', { top: -320, move: 1, grow: 0 }),
    ...numbered('stone', STONES.length, i =>
      picture('stepping-stone', { center: STONES[i][0], y: STONES[i][1], width: 40 }),
    ),
    leftCloud: drifting('cloud', { center: 130, y: 110, size: 220, alpha: 0.85, move: 0.45 }),
    rightCloud: drifting('cloud', { center: 470, y: 96, size: 150, alpha: 0.7, move: 0.25 }),
    bgEffectContainer: anchor({ center: 360, y: 600 }),
    ...Object.fromEntries(Sect.rows.flatMap(island)),
    btn_patroling: put('btn_patroling', { left: 312, top: 400 }),
    btn_fishing: put('btn_fishing', { left: 312, top: 680 }),
    btn_felling: put('btn_felling', { left: 312, top: 960 }),
    g_bg: group('bg'),
    card: picture('frame-plain', { box: [12, 1092, 696, 176] }),
    homeIsland: picture('sect-hall-5', {
      center: 98,
      y: 1174,
      width: 128,
      when: {
        home: {
          none: { picture: 'sect-hall-none', alpha: 0.45 },
          ...Object.fromEntries(Sect.rows.map(({ id }) => [id, { picture: `sect-hall-${id}` }])),
        },
      },
    }),
    t_sectName: title({ left: 178, y: 1138, size: 32, width: 340 }),
    t_postDesc: detail({ left: 178, y: 1182, size: 23, width: 170 }),
    t_rewardBuffDesc: detail({ left: 362, y: 1182, size: 23, width: 160 }),
    visits: detail('今日拜访', { left: 178, y: 1222, size: 23, width: 100 }),
    t_visitCount: counter(278),
    plunders: detail('今日掠夺', { left: 362, y: 1222, size: 23, width: 100 }),
    t_plunderCount: counter(462),
    btn_sectUp: put('BtnSectAdvance', { right: 682, top: 1104 }),
    ...placeName('六大宗门'),
    btn_close: tool('back', '', { center: 45, y: TOP_ROW, ...FIXED }),
    btn_message: put('BtnSectSessage', { center: 590, y: TOP_ROW, ...FIXED }),
    btn_rule: put('sectRule', { center: 675, y: TOP_ROW, ...FIXED }),
    fingerComp: put('lobbyscene_finger', { left: 0, top: 0, visible: false, touchable: false }),
  },
});
