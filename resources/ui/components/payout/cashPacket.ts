import { type Child, COLOR, component, edgeOf, label, quietButton } from '../../kit.ts';
import { closedPacket } from '../reward/closedPacket.ts';

/** The panel of a gated `CashPacket`: the closed packet, and a way out for who doesn't bind an account. */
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
