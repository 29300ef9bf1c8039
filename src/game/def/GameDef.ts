import settings from '#settings';

/** Constants of the game's rules. Durations are in ms, money is in yuan. */
export class GameDef {
  // The native shell can replace the id and the path when the game starts. `Main.ts` sets the login type.
  static GAMEID: number = settings.game.gameId;
  static GAMEPATH: string = settings.game.gamePath;
  static LOGINTYPE = '';

  static readonly INVAITE_EXTEND = 'PenwoldAsFriend';
  static readonly HAGGLE_INVITE_FRIEND = 'PenwoldAddFriend';
  static readonly HAGGLE_INVITE_FRIEND_VISITOR = 'PenwoldAddFriend';

  /** How many taps fill the bar of the free-coin button. */
  static readonly ClickCountMax_ByBtnGetCoin = 8;
  /** How many full bars per day bring coins. */
  static readonly ClickRewardMax_ByBtnGetCoin = 50;
  static readonly Shake_DailyCountMax = 20;
  static readonly AirDrop_DailyCountMax = 21;
  static readonly Crane_DailyCountMax = 10;
  static readonly RedBagRain_DailyCountMax = 3;
  static readonly CoolingTime_InRain_ms = 600_000;
  static readonly RedBag_Interval_InRain_ms = 300;
  static readonly Duration_InRain_ms = 10_000;
  static readonly Box_ShowLevel = 6;
  static readonly Box_RedBag_CountLimit = 4;
  /** One of this many boxes contains a red packet. */
  static readonly Box_GetRedBagCount = 8;
  static readonly SpinTable_MaxCount = 10;
  /**
   * The wheel's prize "tenfold" comes for sure after some spins without it. Their number is random: at least the first value,
   * but below the second.
   */
  static readonly SpinTable_CountLimitBySpecial = [2, 5] as const;
  static readonly DownLoad_ByGetRedBag_OtherGameCount = 1;
  static readonly NOTICE_UI_LAYER_INDEX = 999_999;
  static readonly PACKAGENAME = 'ui://game/';
  /** The name of the flying coin in the UI package. */
  static readonly dollar = 'dollar';
  static readonly COLOR_LABEL = "<font color='#FFFF00'>";
  static readonly ClickSke_Interval_Time_ByGuide_ms = 1000;
  static readonly AllServerAwardActiveRequestTime = 5000;
  /** How often the game checks whether friends have lowered the price of a prize, while the bargain window is closed. */
  static readonly RequestHaggleHelpListTime1 = 30_000;
  /** How often the game checks whether friends have lowered the price of a prize, while the bargain window is open. */
  static readonly RequestHaggleHelpListTime2 = 5000;
  static readonly HOURS_12 = 43_200_000;
  static readonly ONEHOUR = 3_600_000;
  static readonly TWOHOUR = 7_200_000;
  static readonly ONEDAY = 86_400_000;

  /** The level from which players can take part in the activity "five blessings". */
  static readonly OpenActiveLevel = 8;
  /** The level from which the lobby's button for the five blessings is marked as new. */
  static readonly FiveBlessLevel = 8;
  /** The level from which the lobby's button for the quiz is marked as new. */
  static readonly MonkeyLevel = 10;
  static readonly PinballLevel = 12;
  /** The level from which the lobby's button for the jackpot is marked as new. */
  static readonly TenThousand = 14;
  static readonly SectGuideLevel = 6;
  static readonly Sect_openLevel = 1;
  static readonly TimeLimitGetCashOpenLV = 5;
  static readonly NewPlayerWelfareOpenLV = 8;
  static readonly LevelRewardOpenLV = 10;
  static readonly WinExcitationOpenLV = 5;
  static readonly LobbyAutoOpenSpinTableLevel = 5;
  static readonly LobbyShowRandomRedBagBtnLevel = 5;
  static readonly ForceOpenNewCashOutLevel = 4;
  static readonly ForceOpenCashOutRed = 6;
  static readonly levelReward_levelConfig = [15, 30, 45, 50];

  static readonly TaskCount_Video = 10;
  static readonly TaskCount_GetRedBag = 5;
  static readonly TaskCount_LevelUp = 3;
  static readonly TaskCount_AirDrop = 3;
  static readonly TaskCount_Share = [1, 3, 5];
  /** The rewards for 1, 3 and 5 shares: coins, coins, and one red packet. */
  static readonly Task_Share_RewardNum = [30_000, 50_000, 1];
  /** The chests on the bar of today's activity points. `type` 0 pays coins, 1 a red packet. */
  static readonly MissionActiveAward = [
    { active: 25, award: 30_000, type: 0 },
    { active: 50, award: 60_000, type: 0 },
    { active: 75, award: 100_000, type: 0 },
    { active: 100, award: 1, type: 1 },
  ];
  static readonly Mission_Sign_AddActive = 10;
  static readonly Mission_RandomRedPack_AddActive = 15;
  static readonly Mission_DaiyShare_AddActive = 15;
  static readonly Mission_DailyVideo_AddActive = 15;
  static readonly Mission_DailyGetRedPack_AddActive = 15;
  static readonly Mission_DailyLevelUp_AddActive = 15;
  static readonly Mission_DailyAirDrop_AddActive = 10;
  static readonly FBTaskCount_Video = 80;
  static readonly FBTaskCount_Invite = 1;
  static readonly FBTaskCount_playOtherGame = 3;
  /** Only used in reports. The table `Sign` contains the real rewards. */
  static readonly Sign_Coin = 40_000;
  static readonly Identification_Coin = 20_000;
  static readonly BindPhone_Coin = 20_000;

  // The conditions for withdrawing each sum in the cash-out center. The number in the name is the sum's id at the backend.
  static readonly GetCash_Need1 = { loginDay: 2, video: 10, singleVideo: 1 };
  static readonly GetCash_Need2 = { loginDay: 5, level: 40, video: 10 };
  static readonly GetCash_Need3 = { loginDay: 7, level: 49 };
  static readonly GetCash_Need8 = { loginDay: 10 };
  static readonly GetCash_Need9 = { loginDay: 15 };
  static readonly GetCash_Need10 = { loginDay: 20, video: 1500 };
  static readonly GetCash_Double_extraNeedDay = 5;
  static readonly SignCash_Need1 = { signInCount: 1, money: 0.3 };

  static readonly Phone_Max = 100;
  static readonly Redpacket_Max = 100;
  static readonly Sect_dailyVisitMax = 99_999;
  static readonly Sect_dailyPlunderMax = 99_999;
  static readonly JUDGE_ERROR_MAX = 3;
  static readonly Judge_Error_Punishment_time_s = 3;
  /** The hours in which the quiz is open, in local time. */
  static readonly Judge_OpenTimeList = [
    [6, 14],
    [15, 23],
  ];
  /** The sum in yuan at which a feature's own red packet (extra packet) is full. */
  static readonly ExtraRedMax = 0.3;
}
