import {
  type Child,
  CONTENT,
  ink,
  type Options,
  picture,
  piece,
  shape,
  type TextOptions,
  ticket,
} from '../../kit.ts';
import { drifting } from '../common/drifting.ts';

/** The red field at the top of a money window, with a red packet. `lead` is the line above the amount. */
export function moneyTicket(lead: string, { width = CONTENT.width, ...options }: Options): Child {
  const children = {
    face: ticket(),
    disc: shape({ shape: 'ellipse', color: '#ffffff', fillAlpha: 0.16, box: [26, 14, 148, 148] }),
    packet: picture('packet', { center: 100, size: 126, rotation: -8 }),
    title: ink(lead, { left: 196, y: 46, size: 25, width: width - 220 }),
  };
  return piece({ width, height: 176, children }, options);
}

/** Like `moneyTicket`, but with a figure instead of the red packet. The figure is higher than the field. */
export function attendedTicket(lead: string, { width = CONTENT.width, ...options }: Options): Child {
  const children = {
    face: ticket(),
    light: picture('halo', { center: 104, y: 82, size: 210, alpha: 0.7 }),
    figure: drifting('attendant', { center: 102, bottom: 186, size: 216 }),
    title: ink(lead, { left: 212, y: 42, size: 25, width: width - 236 }),
  };
  return piece({ width, height: 176, children }, options);
}

/** The amount on a `moneyTicket`. `left` and `top` are the position of the ticket. */
export const ticketAmount = (words: string, left: number, top: number, options?: TextOptions): Child =>
  ink(words, { left: left + 194, y: top + 112, size: 70, width: 400, color: '#fff3cf', ...options });
