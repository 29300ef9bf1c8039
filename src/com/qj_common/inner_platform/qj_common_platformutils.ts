import type { qj_common_userinfo } from '../inner_info/qj_common_userinfo.ts';

const USER_FIELD_BY_SHELL_NAME = new Map([
  ['headimgurl', 'avatarUrl'],
  ['headicons', 'avatarUrl'],
  ['headicon', 'avatarUrl'],
  ['icon', 'avatarUrl'],
  ['name', 'nickName'],
  ['nickname', 'nickName'],
  ['sex', 'gender'],
  ['openId', 'openid'],
  ['uid', 'openid'],
]);

/** These fields are converted to text, because our native apps send an id as a number if it has only digits. */
const TEXT_FIELDS = ['openid', 'unionid', 'nickName'];

export class qj_common_platformutils {
  /** Renames the fields of a native app's user record to ours. */
  static _convertUserInfo(record: Record<string, unknown>): qj_common_userinfo {
    return Object.fromEntries(
      Object.entries(record).map(([key, value]) => {
        const field = USER_FIELD_BY_SHELL_NAME.get(key) ?? key;
        return [field, typeof value === 'number' && TEXT_FIELDS.includes(field) ? String(value) : value];
      }),
    );
  }
}
