// How amounts and times are written, wherever a player reads them.
import { cutDecimals, TimeUtils } from '../../../com/index.ts';

export const yuanText = (yuan: number): string => `${yuan.toFixed(2)}元`;

/** For money on its way to the wallet, which must never read as more than is paid. */
export const paidText = (yuan: number): string => yuanText(cutDecimals(yuan));

export const dateAndTime = (time: number): string => TimeUtils.getYMDHHMS(time, '-', ' ', ':');
