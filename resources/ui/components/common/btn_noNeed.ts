import { quietButton } from '../../kit.ts';
import { calling } from '../reward/buttons.ts';

export const btn_noNeed = calling('btn_noNeed', quietButton('不需要', { width: 220 }));
