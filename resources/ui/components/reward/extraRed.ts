import { component, detail, note, paper, picture, progressBar, put, quietButton, word } from '../../kit.ts';

/** For each feature with an extra packet: the page name, the heading, and a line that tells how to fill the packet. */
const KINDS = [
  ['tanqiu', '弹球红包', '在弹球里看视频，红包就会增加'],
  ['wanyuan', '大奖红包', '看视频领奖券，红包就会增加'],
  ['meihouwang', '猴王红包', '看答题弹窗里的视频，红包就会增加'],
  ['zongmen', '宗门红包', '看视频领宗门奖励，红包就会增加'],
  ['cattle', '套牛红包', '在套牛里看视频，红包就会增加'],
  ['diewugui', '乌龟红包', '在叠乌龟里看视频，红包就会增加'],
];

export const btn_cashlist = component('btn_cashlist', {
  kind: 'component',
  like: quietButton('提现记录', { width: 156, height: 56 }),
});

export const extraRedProgress = component('extraRedProgress', {
  like: progressBar('red', { width: 540, height: 34, writes: 'fine percent' }),
  children: { png_redbag: picture('redBag', { center: 536, y: 14, size: 68, rotation: 8 }) },
});

const wording = KINDS.flatMap(([kind, heading, line]) => [
  [`${kind}Tittle`, word(heading, { left: 28, y: 46, size: 32, width: 150, on: { showType: kind } })],
  [`${kind}Des`, detail(line, { left: 28, y: 168, size: 22, width: 560, on: { showType: kind } })],
]);

export const extraRed = component('extraRed', {
  width: 624,
  height: 204,
  controllers: { showType: KINDS.map(([kind]) => kind) },
  children: {
    face: paper(),
    ...Object.fromEntries(wording),
    labeltxt: note('攒满[color=#e0243f]0.3元[/color]即可提现', {
      left: 180,
      y: 48,
      size: 22,
      width: 250,
      rich: true,
    }),
    btn_cashlist: put('btn_cashlist', { right: 604, y: 46 }),
    progress: put('extraRedProgress', { left: 28, y: 120 }),
  },
});
