import { platform, qj_common, trace } from '../../../../com/index.ts';
import { Ease, encodeQueryValue, type Point, tweens } from '../../../../engine/index.ts';
import { plainName, type UIObject } from '../../../../ui/index.ts';
import { EventMgr } from '../../../control/event/EventMgr.ts';
import { ActiveMgr } from '../../../control/game/ActiveMgr.ts';
import { GameMgr } from '../../../control/game/GameMgr.ts';
import { QJCommonMgr } from '../../../control/game/QJCommonMgr.ts';
import { type Reward, removeOwed } from '../../../control/game/save/owed.ts';
import { LoadMgr } from '../../../control/LoadMgr.ts';
import { NetMgr } from '../../../control/NetMgr.ts';
import { ViewMgr } from '../../../control/ViewMgr.ts';
import type { ActiveFrom } from '../../../def/ActiveFrom.ts';
import { EventDef } from '../../../def/EventDef.ts';
import { LoadDef } from '../../../def/LoadDef.ts';
import { nameOf } from '../../../model/datavo/nameOf.ts';
import { CSActivePushNetVO } from '../../../model/netvo/broadcast.ts';
import { Effect } from '../../component/Effect.ts';
import { fui_five_car, fui_five_car_part, fui_wingetfiveblesscar } from '../../fui/game.ts';
import { LobbyScene } from '../../scenes/lobby/LobbyScene.ts';
import { Attention } from '../shared/Attention.ts';
import WindowBase from '../WindowBase.ts';

interface Blessing extends Reward {
  /** 1 for one of the five parts that players collect, 0 for a god, which is a complete set. */
  type: number;
  /** The kind of part, if the part is already credited. If this is missing, the window credits a part of a random kind. */
  id?: string;
  /** What the player did to earn the part. */
  from?: ActiveFrom;
}

const GOD_TYPE = 0;
const PART_TYPE = 1;
const CHINESE_PART_NAMES: Record<string, string> = {
  body: '财神',
  chassis: '寿神',
  engine: '福神',
  gear: '禄神',
  tyre: '喜神',
};
const FADE_MS = 500;
const BROADCAST_EVERY_MS = 3_600_000;

/**
 * Shows a new part of the player's collection, or the god that a full set of parts becomes. When this window closes, a picture
 * of the prize flies to the lobby.
 */
export default class WinGetFiveBlessCar extends WindowBase<Blessing> {
  declare contentPane: fui_wingetfiveblesscar;
  override readonly announces = 'WinGetFiveBlessCar';
  private readonly _flyingGod = fui_five_car.createInstance();
  private readonly _flyingPart = fui_five_car_part.createInstance();
  private _blessing?: Blessing;
  private _broadcastTime = Number.NEGATIVE_INFINITY;

  override onConstructor(): void {
    this.contentPane = fui_wingetfiveblesscar.createInstance();
    new Effect(this.contentPane.sk, LoadDef.Sk_UIBG, { rate: 0.4 }).loop();
    this.use(new Attention(this.contentPane.btn_get, { file: LoadDef.SK_saoguang }));
  }

  override onAllEvent(): void {
    this.contentPane.btn_five_close.onClick(this.hide, this);
    this.contentPane.btn_get.onClick(this.hide, this);
    this.contentPane.btn_compose.onClick(this._openComposeWindow, this);
  }

  override show(blessing?: Blessing): void {
    super.show();
    removeOwed(blessing);
    this._blessing = blessing;
    this.contentPane.alpha = 1;
    const { type, id, from } = blessing ?? {};
    if (type === GOD_TYPE) this._showAndBroadcastGod();
    else if (type === PART_TYPE && id) this._showPart(id);
    else if (type === PART_TYPE && from) this._showPart(ActiveMgr.Inst.getPartByTask(from));
    else trace('获得五福神参数错误', blessing);
  }

  override hide(): void {
    if (this.isHide) return;
    super.hide();
    this._flyToLobby();
  }

  protected override doHideAnimation(): void {
    tweens.to(this.contentPane, { alpha: 0 }, FADE_MS, { done: () => this.hideImmediately() });
  }

  private _showAndBroadcastGod(): void {
    const pane = this.contentPane;
    pane.c1.selectedIndex = GOD_TYPE;
    pane.title.text = '恭喜你！成功合成五福神';
    pane.t0.play();
    this._broadcastNewGod();
  }

  private _showPart(id: string): void {
    const pane = this.contentPane;
    pane.c1.selectedIndex = PART_TYPE;
    pane.title.text = `恭喜你！获得五神之一：[color=#cc0000]${CHINESE_PART_NAMES[id] ?? '神仙'}[/color]`;
    pane.car_image.car_image.url = LoadMgr.Inst.getFiveCarById(id);
    pane.t2.play();
  }

  private _broadcastNewGod(): void {
    const user = qj_common.platform.userInfo;
    const now = QJCommonMgr.Inst.nowTime;
    if (!user || now - this._broadcastTime <= BROADCAST_EVERY_MS) return;
    this._broadcastTime = now;
    const name = nameOf(user.nickName);
    const line = `[color=#00FF00]${plainName(name)}[/color]玩家运气爆棚,成功合成[color=#FFF000]五福神[/color]`;
    const news = CSActivePushNetVO.creat(
      1,
      GameMgr.Inst.data.activeRankKey,
      encodeQueryValue(name),
      encodeQueryValue(line),
    );
    NetMgr.Inst.sendUrlMsg(platform.broadCastReportURL, news).catch(() => {});
  }

  private _openComposeWindow(): void {
    this.hide();
    EventMgr.Inst.SendEvent(EventDef.Game_OpenFiveBlessCar);
  }

  private _flyToLobby(): void {
    const lobby = ViewMgr.Inst.getScene(LobbyScene)?.view;
    if (!lobby) return;
    const { five_car, car_image } = this.contentPane;
    if (this._blessing?.type === GOD_TYPE) {
      flyAndShrink(
        lobby.addChild(this._flyingGod),
        five_car.stageCenter(),
        1.1,
        lobby.btn_bless.stageCenter(),
      );
    } else if (this._blessing?.type === PART_TYPE) {
      this._flyingPart.car_image.url = car_image.car_image.url;
      flyAndShrink(
        lobby.addChild(this._flyingPart),
        car_image.stageCenter(),
        1.2,
        lobby.btn_bless.localToStage(),
      );
    }
  }
}

function flyAndShrink(picture: UIObject, from: Point, swell: number, to: Point): void {
  const ease = Ease.sineInOut;
  tweens.clearAll(picture);
  picture.touchable = false;
  picture.setPivot(0.5, 0.5, true);
  picture.setXY(from.x, from.y);
  picture.setScale(1);
  tweens.to(picture, { scaleX: swell, scaleY: swell }, 1000, { ease });
  const done = () => picture.removeFromParent();
  tweens.to(picture, { x: to.x, y: to.y, scaleX: 0.1, scaleY: 0.1 }, 1200, { ease, delay: 1000, done });
}
