import { qj_common } from '../../../../com/index.ts';
import { timers } from '../../../../engine/index.ts';
import { ConfigMgr } from '../../../control/ConfigMgr.ts';
import { EventMgr } from '../../../control/event/EventMgr.ts';
import { ActiveMgr } from '../../../control/game/ActiveMgr.ts';
import { GameDataMgr } from '../../../control/game/GameDataMgr.ts';
import { GameMgr } from '../../../control/game/GameMgr.ts';
import { onlyOnSameDay } from '../../../control/game/save/access.ts';
import { Offer } from '../../../control/game/videos/Offer.ts';
import { ViewMgr } from '../../../control/ViewMgr.ts';
import { ActiveFrom } from '../../../def/ActiveFrom.ts';
import { EnumRedBagChangeType } from '../../../def/EnumRedBagChangeType.ts';
import { EventDef } from '../../../def/EventDef.ts';
import { LoadDef } from '../../../def/LoadDef.ts';
import { NormalMissionID } from '../../../def/NormalMissionID.ts';
import { ReportDef } from '../../../def/ReportDef.ts';
import type { SignRow } from '../../../model/confvo/missionRows.ts';
import { Effect } from '../../component/Effect.ts';
import { fui_winSign, type fui_winSignRward } from '../../fui/game.ts';
import WinGetCoin from '../reward/WinGetCoin.ts';
import WinHasGetRedBag from '../reward/WinHasGetRedBag.ts';
import { Attention } from '../shared/Attention.ts';
import { WhileOpen } from '../shared/WhileOpen.ts';
import WindowBase from '../WindowBase.ts';
import { OnlineRewards } from './OnlineRewards.ts';

enum Reward {
  Coin = 1,
  RedBag = 2,
}

/** The state of a day's card. The number selects the card's look. */
enum Day {
  later,
  today,
  done,
}

/** The window's look when the player has signed in today. */
const SIGNED_TODAY_PAGE = 1;
const DAYS_PER_ROUND = 7;
const VIDEO_FACTOR = 3;
const SHOW_EXITS_AFTER_MS = 2000;
/** In px. The card of the last day is wider, because it has a row for itself. */
const [DAY_WIDTH, LAST_DAY_WIDTH] = [147, 306];
/** In px. The light around today's card was drawn for a card of this height and of `DAY_WIDTH`. */
const LIGHT_DRAWN_FOR_HEIGHT = 174;

/** The seven days of sign-in rewards, and below them the red packets for playing time. */
export default class WinSign extends WindowBase {
  declare contentPane: fui_winSign;
  private readonly _offer = this.use(new Offer());
  private readonly _signConfigList = ConfigMgr.Inst.GetSignConfigList();
  private readonly _lights = new Map<fui_winSignRward, Effect>();
  private _curConfig?: SignRow;
  private _markSigned!: () => void;

  override onConstructor(): void {
    const pane = fui_winSign.createInstance();
    this.contentPane = pane;
    pane.list_sign.itemRenderer = (index, card) => this._renderList(this._signConfigList[index], card);
    this.use(new Attention(pane.btn_videoGet));
    this.use(new OnlineRewards(pane));
    this.use(new WhileOpen(this)).on(EventDef.GAME_NEXTDAY, this._onNextDay);
  }

  override onAllEvent(): void {
    const pane = this.contentPane;
    pane.btn_normalGet.onClick(this._signWithoutVideo, this);
    pane.btn_videoGet.onClick(this._signByVideo, this);
    pane.btn_close.onClick(this.hide, this);
    pane.btn_Sure.onClick(this.hide, this);
  }

  override show(): void {
    super.show();
    this._showDay();
    qj_common.rule_banner.show({});
  }

  override hide(): void {
    super.hide();
    timers.clear(this._showExits, this);
    EventMgr.Inst.SendEvent(EventDef.UI_SIGN_REDPOINT);
  }

  /** Shows the new day's reward. If the player hasn't taken yesterday's reward yet, that reward stays and can be taken. */
  private _onNextDay(): void {
    if (this.contentPane.state.selectedIndex === SIGNED_TODAY_PAGE) this._showDay();
  }

  private _showDay(): void {
    const pane = this.contentPane;
    const today = this._signConfigList.find(({ id }) => id === getDay());
    const isCoinDay = today?.type === Reward.Coin;
    this._curConfig = today;
    this._markSigned = onlyOnSameDay(() => GameDataMgr.Inst.setNewSignDataIsSign(true));
    pane.list_sign.numItems = this._signConfigList.length;
    pane.state.selectedIndex = Number(GameDataMgr.Inst.getNewSignData().isSign);
    pane.day.selectedIndex = Number(!isCoinDay);
    pane.btn_videoGet.state.selectedIndex = Number(!isCoinDay);
    pane.btn_normalGet.visible = isCoinDay;
    if (isCoinDay) pane.btn_videoGet.t_count.text = `+${coinsOf(today)}`;

    pane.t0.stop();
    pane.btn_close.visible = false;
    pane.btn_normalGet.alpha = 0;
    pane.btn_normalGet.touchable = false;
    timers.once(SHOW_EXITS_AFTER_MS, this._showExits, this);
  }

  private _showExits(): void {
    const pane = this.contentPane;
    pane.btn_normalGet.touchable = true;
    pane.btn_close.visible = true;
    pane.t0.play();
  }

  private _renderList(row: SignRow, card: fui_winSignRward): void {
    const isCoinDay = row.type === Reward.Coin;
    const state = stateOf(row.id);
    card.width = row.id === DAYS_PER_ROUND ? LAST_DAY_WIDTH : DAY_WIDTH;
    card.last.selectedIndex = Number(row.id === DAYS_PER_ROUND);
    card.t_day.text = `第${row.id}天`;
    card.t_count.text = `+${Math.floor(isCoinDay ? coinsOf(row) : row.num)}`;
    card.typeState.selectedIndex = Number(!isCoinDay);
    card.state.selectedIndex = state;

    const look = { rate: 0.8, scaleX: card.width / DAY_WIDTH, scaleY: card.height / LIGHT_DRAWN_FOR_HEIGHT };
    const light = this._lights.get(card) ?? new Effect(card.effectContainer, LoadDef.SK_qiandaokuang, look);
    this._lights.set(card, light);
    if (state === Day.today) light.loop('newAnimation');
    else light.hide();
  }

  private _signWithoutVideo(): void {
    this._offer.takeWithoutVideo(() => this._sign(this._curConfig, this._markSigned, false));
  }

  private _signByVideo(): void {
    const { _curConfig: row, _markSigned: mark } = this;
    if (row?.type !== Reward.Coin) {
      this._signWithoutVideo();
      return;
    }
    this._offer.playVideo({
      id: ReportDef.EVENT_Sign_Video,
      isStillAvailable: () => stateOf(row.id) === Day.today,
      watched: () => this._sign(row, mark, true),
    });
  }

  private _sign(row: SignRow | undefined, mark: () => void, isVideo: boolean): void {
    if (!row || stateOf(row.id) !== Day.today) return;
    const fields = GameDataMgr.Inst;
    ActiveMgr.Inst.getFiveBlessCarPart(isVideo ? ActiveFrom.SignVideo : ActiveFrom.Sign);
    if (row.type === Reward.RedBag) payPacket();
    else ViewMgr.Inst.showWindow(WinGetCoin, { value: coinsOf(row) * (isVideo ? VIDEO_FACTOR : 1) });
    fields.setNewSignDataSignDay(fields.getNewSignData().signDay + 1);
    mark();
    GameMgr.Inst.reportNormalMissionGetAward(NormalMissionID.Sign);
    this.hide();
  }
}

/** Returns the day whose card is current, from 1 to 7. Only sign-ins advance it, so a missed day costs no reward. */
function getDay(): number {
  const { signDay, isSign } = GameDataMgr.Inst.getNewSignData();
  return ((signDay - Number(isSign) - 1) % DAYS_PER_ROUND) + 1;
}

function stateOf(day: number): Day {
  if (day > getDay()) return Day.later;
  return day === getDay() && !GameDataMgr.Inst.getNewSignData().isSign ? Day.today : Day.done;
}

const coinsOf = ({ num }: SignRow) => num + GameMgr.Inst.getSignExtraAwardByLevel();

function payPacket(): void {
  const value = GameDataMgr.Inst.getCommonRedbagValue();
  ViewMgr.Inst.showWindow(WinHasGetRedBag, { value, from: EnumRedBagChangeType.Sign });
  qj_common.tovik.reportEvent(ReportDef.EVENT_Sign_GetRedBag, GameMgr.Inst.level, value);
}
