// Dialogs about a single companion: its details, its gift box, and getting it by watching videos.
import {
  ACCEPTING,
  anchor,
  BUTTON_Y,
  button,
  COLOR,
  caption,
  component,
  cross,
  DECLINING,
  DIALOG_CORNER,
  detail,
  edgeOf,
  group,
  halo,
  label,
  largeWindow,
  nothing,
  picture,
  prizeDialog,
  put,
  title,
  videoButton,
  WINDOW_CORNER,
  well,
  word,
} from '../../kit.ts';
import { calling } from '../reward/buttons.ts';
import { coinSum } from '../reward/prize.ts';

/**
 * The introduction may take three lines around y 76, and the quotation follows at 170. More lines
 * need a larger height here and lower buttons in `winWifeMessage`, where this field covers 684 to
 * 904.
 */
export const wifeDescComp = component('wifeDescComp', {
  width: 624,
  height: 220,
  children: {
    field: well(),
    t_intro: detail({ y: 76, size: 25, width: 568, lines: 3, align: 'left', color: COLOR.title }),
    t_LiteraryQuotation: word({ y: 170, size: 29, width: 580, color: '#c9183f' }),
  },
});

/**
 * The pearl and the title stay in both states. The grey chest stands for an empty box; in
 * `waiting`, the anchor at about the same point takes over.
 */
export const btn_wifeBox = component('btn_wifeBox', {
  kind: 'button',
  width: 120,
  height: 124,
  tapped: true,
  controllers: { state: ['empty', 'waiting'] },
  children: {
    face: picture('pearl', { size: 112, y: 56 }),
    empty: picture('chest-gold', { size: 90, y: 54, grayed: true, alpha: 0.7, on: { state: 'empty' } }),
    effectContainer: anchor({ center: 60, y: 56, on: { state: 'waiting' } }),
    title: caption('见面礼', { size: 23, y: 112 }),
  },
});

/**
 * Its words only say "got it". The button that invites the companion is `btn_handbookInvite`.
 */
export const btn_ShowInLobby = component('btn_ShowInLobby', {
  like: button('知道了', 'jade', { width: 240 }),
});
export const btn_handbookInvite = component('btn_handbookInvite', {
  like: button('邀来相伴', 'gold', { width: 336 }),
});

/**
 * The window's own title is hidden because `t_name` stands in its place. The pointer ends at 604,
 * 8 below the top of the bubble, so that no gap shows between them. The two buttons cover 60 to
 * 300 and 324 to 660. When there is nobody to invite, the second one vanishes and the first moves
 * to the middle, 360.
 */
export const winWifeMessage = component('winWifeMessage', {
  controllers: { inLobby: ['invitable', 'not'] },
  move: 1 / 3,
  children: {
    frame: largeWindow('仙友名号', {
      bottom: 1064,
      inner: { heading: { inner: { title: { visible: false } } } },
    }),
    t_name: label({ size: 48, y: 83, width: 280, edge: edgeOf('red') }),
    view: picture('view-spring', { top: 160 }),
    role: put('comp_onerole2', { bottom: 556, scale: 1.8, pivot: [0.5, 1] }),
    btn_wifeBox: put('btn_wifeBox', { right: 660, bottom: 560 }),
    pointer: picture('bubble-met-pointer', { bottom: 604 }),
    bubble: picture('bubble-met', { top: 596, width: 624, height: 72 }),
    t_talk: title({ y: 631, size: 27, width: 580 }),
    infoComp: put('wifeDescComp', { top: 684 }),
    btn_Show: put('btn_ShowInLobby', { left: 60, y: 976, when: { inLobby: { not: { center: 360 } } } }),
    btn_invite: put('btn_handbookInvite', { right: 660, y: 974, on: { inLobby: 'invitable' } }),
    btn_close: cross(WINDOW_CORNER),
  },
});

/**
 * Takes its width from `ACCEPTING`, the place where `winWifeBoxReward` puts it. The name must
 * match the one given to `put` there.
 */
export const btn_tenGetReward = calling(
  'btn_tenGetReward',
  videoButton('十倍领取', { width: ACCEPTING.width }),
);
export const btn_normalGetReward = component('btn_normalGetReward', {
  like: button('收下', 'jade', { width: DECLINING.width }),
});

/**
 * The dialog is spread first, so that the children below lie on top of it. A child with the name
 * of one of the dialog's parts would replace that part.
 */
export const winWifeBoxReward = component('winWifeBoxReward', {
  move: 1 / 3,
  children: {
    ...prizeDialog('见面礼', halo('chest-gold', { y: 404, size: 230 })),
    t_count: coinSum({}),
    hint: detail('一点心意，还望道友笑纳', { y: 638, size: 24 }),
    btn_normalGet: put('btn_normalGetReward', DECLINING),
    btn_tenGet: put('btn_tenGetReward', ACCEPTING),
    btn_back: cross(DIALOG_CORNER),
  },
});

/**
 * The halo is the dialog's picture, and the figure stands in front of it as a child of its own.
 * `btn_getByVideo` gets its words here, since `winGetWorkChance` uses the same button with others.
 */
export const winGetWifeByVideo = component('winGetWifeByVideo', {
  move: 1 / 3,
  children: {
    bg_black: nothing(),
    ...prizeDialog('结识仙友', picture('halo', { y: 400, size: 520 })),
    role: put('comp_onerole2', { bottom: 540, scale: 1.35, pivot: [0.5, 1] }),
    video: title({ y: 584, size: 38 }),
    hint: detail('看满视频，即可结识这位仙友', { y: 638, size: 24 }),
    btn_videoGet: put('btn_getByVideo', '观看视频', { y: BUTTON_Y }),
    btn_close: cross(DIALOG_CORNER),
    g_All: group(),
  },
});
