import {
  anchor,
  BUTTON_Y,
  breathing,
  button,
  component,
  detail,
  picture,
  prizeDialog,
  put,
  sweepPlace,
  videoButton,
} from '../../kit.ts';
import { videoPacket } from '../common/videoPacket.ts';

export const winGetRedBagDailyMission = component('winGetRedBagDailyMission', videoPacket('任务红包'));

export const btnSingleGetOnline = component('btnSingleGetOnline', {
  like: button('收下', 'jade', { width: 204 }),
});

export const btnOnlineDoubleGet = component('btnOnlineDoubleGet', {
  like: videoButton('双倍领取', { width: 312 }),
  pivot: 'center',
  children: { effectContainer: sweepPlace() },
  transitions: { breathing: breathing() },
});

const PACKET = { center: 360, y: 396 };
const { frame, prize, heading } = prizeDialog('在线红包', picture('packet', { ...PACKET, size: 230 }));

export const winOnlineRedBag = component('winOnlineRedBag', {
  move: 1 / 3,
  children: {
    frame,
    still: prize,
    effectContainer: anchor({ ...PACKET, scale: 0.82 }),
    heading,
    popComp: put('popupNum', { y: 572 }),
    hint: detail('看一段视频，红包金额翻倍', { y: 644, size: 24 }),
    btn_singleGet: put('btnSingleGetOnline', { left: 84, y: BUTTON_Y + 2 }),
    btn_doubleGet: put('btnOnlineDoubleGet', { right: 632, y: BUTTON_Y }),
  },
});
