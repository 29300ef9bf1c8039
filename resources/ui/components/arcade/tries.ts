// The dialogs of the three cash games in which players get another try.
import {
  button,
  type Child,
  component,
  cross,
  DIALOG_CORNER,
  detail,
  dialog,
  glory,
  group,
  nothing,
  type Options,
  picture,
  prizeDialog,
  put,
  title,
  videoButton,
} from '../../kit.ts';
import { calling } from '../reward/buttons.ts';

export const btn_getHoodleByVideo = calling('btn_getHoodleByVideo', videoButton('免费领取', { width: 420 }));
export const btn_dealCount = calling(
  'btn_dealCount',
  button('花1元换1次', 'jade', { width: 270, height: 76, icon: 'packet' }),
);

/** A small dialog of a cash game. The progress of the game's extra packet is shown below it. */
export const gameDialog = (name: string, children: Record<string, Child>) =>
  component(name, {
    move: 1 / 3,
    children: {
      bg_black: nothing(),
      ...children,
      g_All: group(),
      extraRed: put('extraRed', { top: 848 }),
    },
  });

/** Returns two children: a dialog, and a picture of the game in it. Texts can begin at y = 540. */
export const sceneDialog = (heading: string, inset: string, options?: Options) => ({
  frame: dialog(heading, options),
  scene: picture(`inset-${inset}`, { top: 274 }),
});

const moreTries = (name: string, game: string, emblem: string, video = 'btn_getByVideo') =>
  gameDialog(name, {
    ...prizeDialog('获取次数', glory(emblem, { y: 364, size: 190 })),
    offer: title(`看一段视频，${game}次数[color=#e0243f]+1[/color]`, {
      y: 494,
      size: 31,
      width: 540,
      rich: true,
    }),
    btn_VideoGet: put(video, { y: 588 }),
    btn_dealCount: put('btn_dealCount', { y: 700 }),
    t_dealRemainCount: detail({ y: 764, size: 22, width: 400 }),
    btn_close: cross(DIALOG_CORNER),
  });

export const moreTriesDialogs = [
  moreTries('winToVideoPlayCattle', '套牛', 'emblem-cattle'),
  moreTries('winToVideoPlayHoodle', '弹球', 'emblem-pinball', 'btn_getHoodleByVideo'),
  moreTries('winTurtleToGetCount', '叠乌龟', 'emblem-turtle'),
];

const tryGranted = (name: string, emblem: string, words = '') =>
  gameDialog(name, {
    ...prizeDialog('领取成功', glory(emblem, { y: 416, size: 230 })),
    t_words: title(words, { y: 606, size: 38, width: 540, rich: true }),
    btn_sure: put('btn_sure', '继续游戏', { y: 724 }),
  });

export const winHasGetCount = tryGranted('winHasGetCount', 'emblem-try');
export const winTurtleHasGetCount = tryGranted(
  'winTurtleHasGetCount',
  'emblem-turtle',
  '恭喜你！叠乌龟次数[color=#ff0000]+1[/color]',
);
