import { cutDecimals, TimeUtils } from '../../../com/index.ts';

export const yuanText = (yuan: number): string => `${yuan.toFixed(2)}元`;

/** For money that is paid to the wallet. Rounds down, so that the text never shows more than is paid. */
export const paidText = (yuan: number): string => yuanText(cutDecimals(yuan));

export const dateAndTime = (time: number): string => TimeUtils.getYMDHHMS(time, '-', ' ', ':');
