import settings from '#settings';

/** The numbers and texts that the game fixes. Durations are in ms, money in yuan. */
export class GameDef {
  // Only these three are written, at start-up: the shell's handshake replaces the first two.
  static GAMEID: number = settings.game.gameId;
  static GAMEPATH: string = settings.game.gamePath;
  static LOGINTYPE = '';

  static readonly INVAITE_EXTEND = 'PenwoldAsFriend';
  static readonly HAGGLE_INVITE_FRIEND = 'PenwoldAddFriend';
  static readonly HAGGLE_INVITE_FRIEND_VISITOR = 'PenwoldAddFriend';

  /** Taps that fill the bar of the free-coin button. */
  static readonly ClickCountMax_ByBtnGetCoin = 8;
  /** Full bars that pay in a day. */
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
  /** Every so many boxes one holds a red packet. */
  static readonly Box_GetRedBagCount = 8;
  static readonly SpinTable_MaxCount = 10;
  /** The special prize is forced after a number of spins from the first up to, not including, the second. */
  static readonly SpinTable_CountLimitBySpecial = [2, 5] as const;
  static readonly DownLoad_ByGetRedBag_OtherGameCount = 1;
  static readonly NOTICE_UI_LAYER_INDEX = 999_999;
  static readonly PACKAGENAME = 'ui://game/';
  /** The item name of the flying coin. */
  static readonly dollar = 'dollar';
  static readonly COLOR_LABEL = "<font color='#FFFF00'>";
  static readonly ClickSke_Interval_Time_ByGuide_ms = 1000;
  static readonly AllServerAwardActiveRequestTime = 5000;
  /** How often a bargain's helpers are asked for while its window is closed. */
  static readonly RequestHaggleHelpListTime1 = 30_000;
  /** The same while it is open. */
  static readonly RequestHaggleHelpListTime2 = 5000;
  static readonly HOURS_12 = 43_200_000;
  static readonly ONEHOUR = 3_600_000;
  static readonly TWOHOUR = 7_200_000;
  static readonly ONEDAY = 86_400_000;

  /** The level from which the five blessings are collected. */
  static readonly OpenActiveLevel = 8;
  static readonly FiveBlessLevel = 8;
  /** The level from which the quiz's entrance shows its hint. */
  static readonly MonkeyLevel = 10;
  static readonly PinballLevel = 12;
  /** The level from which the jackpot's entrance shows its hint. */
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
  /** Coins, coins and one red packet. */
  static readonly Task_Share_RewardNum = [30_000, 50_000, 1];
  /** The chests on the day's bar of 100 activity points: type 0 pays coins, type 1 a red packet. */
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
  /** Only reported: what a sign-in pays stands in the table. */
  static readonly Sign_Coin = 40_000;
  static readonly Identification_Coin = 20_000;
  static readonly BindPhone_Coin = 20_000;

  // Conditions of the cash-out tiers by their server id. The videos of 3, 8 and 9 are told by the server.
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
  /** Local hours in which the quiz is open: from the first up to, not including, the second. */
  static readonly Judge_OpenTimeList = [
    [6, 14],
    [15, 23],
  ];
  /** Yuan at which the extra red packet of a mini-game or of the sect is full. */
  static readonly ExtraRedMax = 0.3;
}
