import { platform, qj_common, qj_common_def_event, TimeUtils, traceError } from '../../../../com/index.ts';
import { device, native } from '../../../../engine/index.ts';
import { DataDef } from '../../../def/DataDef.ts';
import { EventDef } from '../../../def/EventDef.ts';
import { type LoginReply, readLoginReply } from '../../../model/datavo/LoginReply.ts';
import { numberOf } from '../../../model/datavo/numberOf.ts';
import { CSCheckUserDataNetVO, CSLoginNetVO } from '../../../model/netvo/account.ts';
import { CSAllServerActiveLoginNetVO } from '../../../model/netvo/campaign.ts';
import { readReply } from '../../../model/netvo/reply.ts';
import { ConfigMgr } from '../../ConfigMgr.ts';
import { DataMgr, EDataType } from '../../DataMgr.ts';
import { EventMgr } from '../../event/EventMgr.ts';
import { NetMgr } from '../../NetMgr.ts';
import { AllServerAwardActiveMgr } from '../AllServerAwardActiveMgr.ts';
import { activityPeriod } from '../blessings/ActivityPeriod.ts';
import { cashOutCounters } from '../cashOut/CashOutCounters.ts';
import { notifyCashOutScreens } from '../cashOut/counters.ts';
import { dividends } from '../dividends/Dividends.ts';
import { NewCashOutMgr } from '../NewCashOutMgr.ts';
import { checkPendingRequests } from '../payout/PendingRequests.ts';
import { gameTime, record } from '../save/access.ts';
import { jackpotQueue, RepeatedRequest } from '../shared/RepeatedRequest.ts';
import { bargaining } from '../social/Bargaining.ts';
import { invitations } from '../social/Invitations.ts';
import { backend } from './backend.ts';
import { dayChange, isFromFastClock } from './DayChange.ts';
import { RecordOwner } from './RecordOwner.ts';
import { switches } from './Switches.ts';

/** Prepares the game at the app's start, and logs in to the backend on each new day. Also holds values that aren't saved. */
class Session {
  /** True while the lobby's guide for new players is running. */
  isGuide = false;
  /** How many airdrops the player has tapped since the app's start. */
  clickAirDropCount = 0;

  private _isJackpotLoginSent = false;
  private readonly _login = new RepeatedRequest(answered => tryLogin(answered));

  /** `serverCopy` is the server's copy of the save record, if it might contain more than the record on the device. */
  init(serverCopy: unknown, loginReply: LoginReply): void {
    // An invitation might have been confirmed while the game was loading. The login reply is older, so copy the inviter
    // (`Teacher`) into it.
    if (backend.serverdata.Teacher) loginReply.Teacher = backend.serverdata.Teacher;
    backend.serverdata = loginReply;
    ConfigMgr.Inst.player = {
      get data() {
        return record();
      },
      GetShareRedDay: () => dividends.GetShareRedDay(),
    };
    RecordOwner.Inst.settleRecord(serverCopy);
    NetMgr.Inst.sendMsg(CSCheckUserDataNetVO.creat(Math.floor(record().currency.Coin))).catch(() => {});
    this.setLoginCountToday(this.getLoginCountToday() + 1);
    dividends.refreshRedTowerData();
  }

  /**
   * Starts everything that depends on the time. Call this after the `init` of the other managers, because a new day resets
   * their data.
   */
  initOther(): void {
    const owner = RecordOwner.Inst;
    dayChange.checkDailyData();
    if (!isTodaysLogin(backend.serverdata) && !this._login.isUnanswered) this.loginAgain();
    // `checkDailyData` (above) can send this event, too. Add the listener afterwards, so that it doesn't reset an invite count
    // that has just arrived.
    EventMgr.Inst.AddListener(EventDef.GAME_NEXTDAY, invitations.resetInviteCount, invitations);
    dayChange.startTimeChecks();
    device.on('hide', owner.uploadEarnings, owner);
    // This event can also mean that an ad covers the game. Upload then, too: some players close the app to escape an ad.
    qj_common.event.on(qj_common_def_event.EVT_PLATFORM_ONHIDE, owner, owner.uploadEarnings);
    // The back key can close the app. After that, it would be too late for an upload.
    native.on('back', owner.uploadEarnings, owner);
    EventMgr.Inst.AddListener(EventDef.GAME_START_INIT_ACTIVE, activityPeriod.initActive, activityPeriod);
    activityPeriod.initActive();
    bargaining.startWinnerCountGrowth();
  }

  /** The backend counts login days. So the game has to log in on each new day, even if the app is never closed. */
  loginAgain(): void {
    this._login.send();
  }

  takeNewLogin(reply: LoginReply): void {
    const { Teacher, isBind, LoginDayCount } = backend.serverdata;
    backend.serverdata = { Teacher, isBind, LoginDayCount, ...reply };
    backend.CreateTime = reply.CreateTime ?? backend.CreateTime;
    this.createCashServerMessage();
    // Also update windows that have stayed open over midnight.
    notifyCashOutScreens();
    // Request these after the login and not at midnight. Only the login proves that the backend's new day has begun, too.
    invitations.requestInviteCount();
    dividends.refreshRedTowerData();
  }

  /** Reads the counters for withdrawals from the login reply, and checks the pending requests. */
  createCashServerMessage(): void {
    const { serverdata } = backend;
    cashOutCounters.fillCounters(serverdata);
    // Set the index of the newcomer's next withdrawal first, because the length of the countdown depends on it.
    record().newCashOutSecondDayIndex = numberOf(serverdata.RegisterUserCashIndex) ?? 0;
    NewCashOutMgr.Inst.setRegisterUserCashCountDown(numberOf(serverdata.RegisterUserCashLastTime) ?? 0);
    checkPendingRequests();
  }

  /** Logs in to the server of the jackpot (a lottery) once, as soon as the account is known and the jackpot is switched on. */
  checkAllServerActive(): void {
    if (this._isJackpotLoginSent || !qj_common.tovik.account?.openid || !switches.allServerAwardOpenFlag)
      return;
    this._isJackpotLoginSent = true;
    logInToJackpot();
  }

  getLoginCountToday(): number {
    return DataMgr.Inst.getDataByKey(DataDef.LOGIN_COUNT_TODAY, EDataType.Number) || 0;
  }

  setLoginCountToday(count: number): void {
    DataMgr.Inst.setDataByKey(DataDef.LOGIN_COUNT_TODAY, count, EDataType.Number);
  }
}

export const session = new Session();

/** Repeats the login if the server refuses it. */
function logInToJackpot(): void {
  let isLoggedIn = false;
  const login = new RepeatedRequest(answered => {
    const onReply = (text: string) => {
      isLoggedIn = !readReply(text)?.error;
      answered();
      if (isLoggedIn) AllServerAwardActiveMgr.Inst.init();
    };
    const request = CSAllServerActiveLoginNetVO.creat();
    NetMgr.Inst.sendMsg(request, null, onReply, null, 'get', platform.URL_AllServerActive);
  }, jackpotQueue);
  login.sendUntil(() => isLoggedIn);
}

/** Whether the backend has accepted this login and counted it for today. The reply to a refused login lacks `ttTime`. */
function isTodaysLogin(reply?: LoginReply): reply is LoginReply {
  return reply?.ttTime !== undefined && !countsForYesterday(reply);
}

/**
 * Whether the backend has counted this login for the day before. This happens if the phone's clock is fast, so that the game's
 * new day begins too early.
 */
function countsForYesterday({ nowTime = gameTime() }: LoginReply): boolean {
  const { loginTime } = record();
  // If the backend's clock is stuck before midnight, don't refuse the login forever: `gameTime()` moves on, until the
  // difference is too large for a fast clock.
  const today = Math.max(loginTime, gameTime());
  return isFromFastClock(today, nowTime) && !TimeUtils.IsSameDay(loginTime, nowTime);
}

async function tryLogin(answered: () => void): Promise<void> {
  try {
    const reply = readLoginReply(await NetMgr.Inst.sendMsg(CSLoginNetVO.ofHostUser()));
    if (!isTodaysLogin(reply)) return;
    answered();
    session.takeNewLogin(reply);
  } catch (error) {
    traceError('获取到服务器登录信息异常:', error);
  }
}
