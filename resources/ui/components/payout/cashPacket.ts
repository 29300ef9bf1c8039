import { type Child, COLOR, component, edgeOf, label, quietButton } from '../../kit.ts';
import { closedPacket } from '../reward/closedPacket.ts';

/**
 * The panel for the game's class `CashPacket`: a closed red packet. It also has a button to leave, for players who don't want
 * to link their wallet.
 */
export function cashPacket(heading: string, line: string, more: Record<string, Child> = {}) {
  const packet = closedPacket(heading, line);
  const btn_later = quietButton('稍后再领', { y: 1090, width: 260, height: 76, visible: false });
  return { ...packet, children: { ...packet.children, ...more, btn_later } };
}

export const winGetExtraRedBag = component(
  'winGetExtraRedBag',
  cashPacket('额外红包', '拆开即可提现到微信', {
    extraTitle: label('恭喜获得额外红包', {
      y: 136,
      size: 52,
      width: 660,
      color: COLOR.amber,
      edge: edgeOf('red'),
    }),
  }),
);
