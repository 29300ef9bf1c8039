import { qj_common } from '../../../../com/index.ts';
import { tovik } from '../../../../libs/other/tovik/index.ts';
import { ReportDef } from '../../../def/ReportDef.ts';
import { maskCode, maskName } from '../../../model/datavo/identityMask.ts';
import { record, store } from '../save/access.ts';

/** Changes the save record's fields for the identity check and the phone number, and for the rewards that they bring. */
export class PersonalFields {
  saveRealUserInfo(name: string, code: string): void {
    record().realName = maskName(name);
    record().realCode = maskCode(code);
    store();
    qj_common.tovik.reportEvent(ReportDef.EVENT_Center_Authentication);
  }

  get isGetIdentifiCoin(): boolean {
    return record().isGetIdentifiCoin ?? false;
  }

  set isGetIdentifiCoin(isTaken: boolean) {
    record().isGetIdentifiCoin = isTaken;
    store();
  }

  saveUserPhone(phoneNumber: string): void {
    tovik.addSecret(phoneNumber);
    record().phoneNum = phoneNumber;
    store();
  }

  get isGetPhoneNumCoin(): boolean {
    return record().isGetPhoneCoin;
  }

  set isGetPhoneNumCoin(isTaken: boolean) {
    record().isGetPhoneCoin = isTaken;
    store();
  }
}
