import { component, sum } from '../../kit.ts';
import { arriving } from '../reward/prize.ts';

/** A sum of money. The transition `out` lets it land on the screen. */
export const popupNum = component('popupNum', {
  width: 540,
  height: 126,
  children: { t_num: sum('0.00元', { size: 96, pivot: 'center' }) },
  transitions: { out: arriving('t_num') },
});
