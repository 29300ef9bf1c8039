export interface ShellUser {
  openid: string;
  unionid: string;
  nickname: string;
  headimgurl: string;
  sex: number;
}

/** What a phone still knows after the game has ended. Plain data, so that a page can store it. */
export interface Phone {
  /** The user who is logged in to the messenger. */
  user: ShellUser;
  /** Shows the services who has sent a request. The game and other players never learn this id. */
  secretId: string;
  deviceId: string;
  /** The openid that the SDK has stored in the native app. */
  keptOpenid: string;
  installedApps: string[];
}

const ID_SIGNS = 'ABCDEFGHJKLMNPQRSTUVWXYZabcdefghijkmnopqrstuvwxyz0123456789';
const NICKNAMES = ['云游小道', '山间听雨', '青崖白鹿', '一叶知秋', '松下问童', '半盏清茶'];

const randomBelow = (limit: number) => Math.floor(Math.random() * limit);
const randomId = (length: number) =>
  Array.from({ length }, () => ID_SIGNS[randomBelow(ID_SIGNS.length)]).join('');

/** Creates a random user. The openid needs 28 characters, because the invite code contains characters 25 to 28. */
export function newUser(): ShellUser {
  return {
    openid: `o${randomId(27)}`,
    unionid: `u${randomId(27)}`,
    nickname: NICKNAMES[randomBelow(NICKNAMES.length)],
    headimgurl: `res/rankicon/${1 + randomBelow(12)}.jpg`,
    sex: 1,
  };
}

export function newPhone(user = newUser()): Phone {
  return {
    user,
    secretId: randomId(32),
    deviceId: randomId(16),
    keptOpenid: '',
    installedApps: ['com.example.koi'],
  };
}
