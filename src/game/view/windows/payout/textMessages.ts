/*
 * Checks the format of phone numbers and codes, and sends both to the text message service with
 * one shared request function.
 */
import settings from '#settings';
import { parseRecord } from '../../../../com/index.ts';
import { NetMgr } from '../../../control/NetMgr.ts';
import { numberOf } from '../../../model/datavo/numberOf.ts';

const SUCCESS_CODE = 2010;

interface SmsResult {
  isDone: boolean;
  /** The reason for a refusal, as the service words it. */
  message: string;
}

/**
 * Exactly 11 digits: a 1, then 3 to 9, then nine more. Spaces or a country code make it fail.
 */
export const isMobileNumber = (text: string): boolean => /^1[3-9]\d{9}$/.test(text);
export const isSixDigitCode = (text: string): boolean => /^\d{6}$/.test(text);

export const sendCodeTo = (mobile: string) => callSmsService('index', `mobile=${mobile}`);

export const checkCode = (mobile: string, code: string) =>
  callSmsService('check', `mobile=${mobile}&code=${code}`);

/**
 * Gives undefined if no record can be read from the reply, which callers report as network
 * trouble. A refusal is a result with `isDone` false.
 */
async function callSmsService(path: string, body: string): Promise<SmsResult | undefined> {
  const address = `${settings.game.textMessageURL}/sms/${path}`;
  const reply = parseRecord(await NetMgr.Inst.postMsg(address, body).catch(() => ''));
  return reply
    ? { isDone: numberOf(reply.code) === SUCCESS_CODE, message: String(reply.message ?? '') }
    : undefined;
}
