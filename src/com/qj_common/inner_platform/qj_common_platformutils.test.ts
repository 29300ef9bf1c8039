import { expect, test } from 'vitest';
import { qj_common_platformutils } from './qj_common_platformutils.ts';

test.each([
  [
    { uid: 'o1', name: '白鹿', headicons: 'a.jpg', city: '广州' },
    { openid: 'o1', nickName: '白鹿', avatarUrl: 'a.jpg', city: '广州' },
  ],
  [
    { openId: 'o1', icon: 'small.jpg', headimgurl: 'large.jpg' },
    { openid: 'o1', avatarUrl: 'large.jpg' },
  ],
  [
    { openId: 7_788_990, nickname: 666, sex: 1 },
    { openid: '7788990', nickName: '666', gender: 1 },
  ],
])("the shell's user record %j is converted to %j", (record, user) => {
  expect(qj_common_platformutils._convertUserInfo(record)).toEqual(user);
});
