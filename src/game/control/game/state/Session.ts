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
import { notifyCashOutScreens } from '../cashOut/counters.ts';
import { NewCashOutMgr } from '../NewCashOutMgr.ts';
import { checkPendingRequests } from '../payout/PendingRequests.ts';
import { gameTime, record } from '../save/access.ts';
import { jackpotQueue, RepeatedRequest } from '../shared/RepeatedRequest.ts';
import { activityPeriod } from './ActivityPeriod.ts';
import { bargaining } from './Bargaining.ts';
import { backend } from './backend.ts';
import { cashOutCounters } from './CashOutCounters.ts';
import { dayChange, isFromFastClock } from './DayChange.ts';
import { dividends } from './Dividends.ts';
import { invitations } from './Invitations.ts';
import { RecordOwner } from './RecordOwner.ts';
import { switches } from './Switches.ts';

/** The run: its start, its logins, and the few things that are remembered only until it ends. */
class Session {
  /** The lobby's guide for new players is running. */
  isGuide = false;
  /** Airdrops tapped in this run. */
  clickAirDropCount = 0;

  private _isJackpotLoginSent = false;
  private readonly _login = new RepeatedRequest(answered => loginOnce(answered));

  /** `serverCopy` is the remote save's record, when it may hold what the device's lacks. */
  init(serverCopy: unknown, loginReply: LoginReply): void {
    // An invitation can be confirmed while the game still loads.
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

  /** Starts what runs by the clock. It resets other managers at a new day, so it comes after their `init`. */
  initOther(): void {
    const owner = RecordOwner.Inst;
    dayChange.checkDailyData();
    if (!isTodaysLogin(backend.serverdata) && !this._login.isUnanswered) this.loginAgain();
    // Only from here on: what the backend has told during this start is today's count already.
    EventMgr.Inst.AddListener(EventDef.GAME_NEXTDAY, invitations.resetInviteCount, invitations);
    dividends.rememberShareRedDay();
    dayChange.startTimeChecks();
    // Also under an ad, of which some players are rid by ending the app.
    device.on('hide', owner.uploadEarnings, owner);
    qj_common.event.on(qj_common_def_event.EVT_PLATFORM_ONHIDE, owner, owner.uploadEarnings);
    // The back key may end the app, and then it is too late for an upload.
    native.on('back', owner.uploadEarnings, owner);
    EventMgr.Inst.AddListener(EventDef.GAME_START_INIT_ACTIVE, activityPeriod.initActive, activityPeriod);
    activityPeriod.initActive();
    bargaining.startHaggleCounters();
  }

  /** The backend counts login days, so a run that lasts into a new day has to tell it. */
  loginAgain(): void {
    this._login.send();
  }

  takeNewLogin(reply: LoginReply): void {
    const { Teacher, isBind, LoginDayCount } = backend.serverdata;
    backend.serverdata = { Teacher, isBind, LoginDayCount, ...reply };
    backend.CreateTime = reply.CreateTime ?? backend.CreateTime;
    this.createCashServerMessage();
    // To windows that were left open over midnight, too.
    notifyCashOutScreens();
    // Not at midnight: until the backend's day has begun, it tells of yesterday's friends, and of the income before.
    invitations.requestInviteCount();
    dividends.refreshRedTowerData();
  }

  /** Takes what the login reply says of withdrawals. */
  createCashServerMessage(): void {
    const { serverdata } = backend;
    cashOutCounters.fillCounters(serverdata);
    // The index comes first, since it picks the interval of the countdown.
    record().newCashOutSecondDayIndex = numberOf(serverdata.RegisterUserCashIndex) ?? 0;
    NewCashOutMgr.Inst.setRegisterUserCashCountDown(numberOf(serverdata.RegisterUserCashLastTime) ?? 0);
    checkPendingRequests();
  }

  /** Logs in to the jackpot, once in a run, as soon as both the account and the switch are there. */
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

/** Of the answer nothing is needed: only a refusal keeps him out, and it has to be repeated. */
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

/** One without the reference time is a refusal: no video could be signed, and the counters would start over. */
function isTodaysLogin(reply?: LoginReply): reply is LoginReply {
  return reply?.ttTime !== undefined && !countsForYesterday(reply);
}

/** The phone's clock has brought midnight early: this login has counted for the day before. */
function countsForYesterday({ nowTime = gameTime() }: LoginReply): boolean {
  const { loginTime } = record();
  // A backend whose clock stands still is soon believed.
  const today = Math.max(loginTime, gameTime());
  return isFromFastClock(today, nowTime) && !TimeUtils.IsSameDay(loginTime, nowTime);
}

async function loginOnce(answered: () => void): Promise<void> {
  try {
    const reply = readLoginReply(await NetMgr.Inst.sendMsg(CSLoginNetVO.ofHostUser()));
    if (!isTodaysLogin(reply)) return;
    answered();
    session.takeNewLogin(reply);
  } catch (error) {
    traceError('获取到服务器登录信息异常:', error);
  }
}
