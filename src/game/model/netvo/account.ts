import { encodeSeparators, qj_common } from '../../../com/index.ts';
import { encodeQueryValue } from '../../../engine/index.ts';
import { CSBaseNetVO, visitorFlag } from './CSBaseNetVO.ts';

const MAX_COINS_REPORTED = 300_000_000;

export class CSLoginNetVO extends CSBaseNetVO {
  readonly msgType = 'vrkLogin.action';

  /** `nickName` and `avatarUrl` must already be URI-encoded. */
  static creat(unionId: string, nickName: string, avatarUrl: string, isVisitor: number) {
    return new CSLoginNetVO().withParameters({ unionId, nickName, avatarUrl, isVisitor });
  }

  static ofHostUser() {
    const { unionid, nickName, avatarUrl } = qj_common.platform.userInfo ?? {};
    const encoded = (text?: string) => encodeQueryValue(text ?? 'null');
    return CSLoginNetVO.creat(unionid ?? 'null', encoded(nickName), encoded(avatarUrl), visitorFlag());
  }
}

export class CSBindWXNetVO extends CSBaseNetVO {
  readonly msgType = 'bindWX.action';

  /** `nickName` and `avatarUrl` must already be URI-encoded. */
  static creat(
    wxId: string,
    unionId: string,
    nickName: string,
    avatarUrl: string,
    gender: number | string,
    extId = 0,
  ) {
    return new CSBindWXNetVO().withParameters({
      wxId,
      unionId,
      nickName,
      avatarUrl,
      gender,
      extId: extId || undefined,
    });
  }

  static ofHostUser(extId = 0) {
    const {
      openid = '',
      unionid = '',
      nickName = '',
      avatarUrl = '',
      gender = 0,
    } = qj_common.platform.userInfo ?? {};
    const [name, picture] = [nickName, avatarUrl].map(text => encodeQueryValue(text));
    return CSBindWXNetVO.creat(openid, unionid, name, picture, gender, extId);
  }
}

export class CSAddDiscipleNetVO extends CSBaseNetVO {
  readonly msgType = 'vrkAddDisciple.action';

  /** Makes the player a friend of the player who has this invite code. */
  static creat(code: string) {
    return new CSAddDiscipleNetVO().withParameters({ code: encodeSeparators(code) });
  }
}

export class CSGetPlayerShowVO extends CSBaseNetVO {
  readonly msgType = 'vrkGetPlayerShow.action';

  /** Asks for another player's name. */
  static creat(openid: string) {
    return new CSGetPlayerShowVO().withParameters({ id: encodeSeparators(openid) });
  }
}

export class CSGetPlayerShowVOType2 extends CSBaseNetVO {
  readonly msgType = 'vrkGetPlayerShow2.action';

  static creat() {
    return new CSGetPlayerShowVOType2().withParameters({ checkTag: 'disciple' });
  }
}

export class CSGetPlayerShow2VO extends CSBaseNetVO {
  readonly msgType = 'vrkGetPlayerShow2.action';

  static creat(checkTag: string) {
    return new CSGetPlayerShow2VO().withParameters({ checkTag });
  }
}

export class CSCheckUserDataNetVO extends CSBaseNetVO {
  readonly msgType = 'checkUserData.action';

  static creat(coins: number) {
    return new CSCheckUserDataNetVO().withParameters({
      gameCoin: Math.min(Number(coins) || 0, MAX_COINS_REPORTED),
    });
  }
}

export class CSSyncUserDataNetVO extends CSBaseNetVO {
  readonly msgType = 'zubSyncData.action';

  static creat(level: number, redBag: number) {
    return new CSSyncUserDataNetVO().withParameters({ level, redBag });
  }
}

/** Replaces the backend's reply to the login in debug builds. */
export class SCLoginNetVO {
  error = 0;
}
