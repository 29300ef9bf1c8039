import settings from '#settings';
import type { qj_common_userinfo } from '../inner_info/qj_common_userinfo.ts';
import type { AdIdEntry } from '../inner_rule/adRequest.ts';

const { saveServer, quizServer, subscriptionServer, testUser } = settings.framework;

export class qj_common_def_config {
  static OPEN_SERVERDATA = true;
  static DEBUG_NEWPLAYER = false;

  static readonly DEBUG_ACCOUNT = { openid: testUser.openid, unionid: testUser.unionid, lastLoginTime: 1 };
  static readonly DEBUG_PLATFORM_USERINFO: qj_common_userinfo = {
    ...testUser,
    userTags: '',
    language: 'zh_CN',
    privilege: [],
  };

  static readonly DEF_SHARELIMIT_CYCLE = 7_200_000;
  static readonly DEF_SHARELIMIT_MAX = 999;

  static readonly URL_GET_VERSIONEND = `${saveServer}/MiniFriend/data/getBigDataVersion.action`;
  static readonly URL_POST_SAVEEND = `${saveServer}/MiniFriend/data/saveBigData.action`;
  static readonly URL_Get_GetEnd = `${saveServer}/MiniFriend/data/getBigData.action`;
  static readonly URL_GET_QUZI = `${quizServer}/MiniQuesLib/data/getMiniQues.action`;
  // The double slash is intended: the service knows the address only in this form.
  static readonly URL_GET_CSGIFT = `${saveServer}//MiniFriend/data/getCSBonus.action`;
  static readonly URL_GET_SUBSCRIPTION =
    `${subscriptionServer}/MiniMessageSubscribe/data/duationMessIntoPool.action`;

  // Lists of ad ids to use if the settings from our server contain none. `Main.ts` sets them when the game starts.
  static DEFAULT_PFCONFIG_REWARDSADS?: readonly AdIdEntry[];
  static DEFAULT_PFCONFIG_FULLADS?: readonly AdIdEntry[];
  static DEFAULT_PFCONFIG_BANNERADS?: readonly AdIdEntry[];
  static DEFAULT_PFCONFIG_EXPRESSADS?: readonly AdIdEntry[];
  static DEFAULT_PFCONFIG_INTERSTITIALADS?: readonly AdIdEntry[];
}
