import {
  cross,
  DIALOG_CORNER,
  type Draft,
  detail,
  glory,
  group,
  nothing,
  prizeDialog,
  put,
  sum,
} from '../../kit.ts';
import { aboutTheVideo, arriving, raisedOn, TRY_THE_AD } from '../reward/prize.ts';

const raised = raisedOn('c1', 'video');

/** The panel for the game's class `VideoPacket`. It is only 550 px high, so that an ad fits below it. */
export const videoPacket = (heading: string): Draft => ({
  controllers: { c1: ['plain', 'video'] },
  move: 1 / 3,
  children: {
    bg_black: nothing(),
    ...prizeDialog(heading, glory('packet', { y: 362, size: 156, when: raised(328, 0.66) }), { height: 546 }),
    t_number: sum('0元', { y: 490, size: 76, width: 540, pivot: 'center', when: raised(422, 0.86) }),
    hint: detail('看完视频即可领取', { y: 550, size: 22, on: { c1: 'plain' } }),
    aboutVideo: aboutTheVideo(TRY_THE_AD, '双倍奖励', { y: 516, on: { c1: 'video' } }),
    btn_getVideo: put('btn_getByVideo', '领取红包', { y: 624 }),
    btn_close: cross(DIALOG_CORNER),
    g_All: group(),
  },
  transitions: { reveal: arriving('t_number') },
});
