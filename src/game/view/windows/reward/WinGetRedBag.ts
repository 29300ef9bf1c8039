import { platform, qj_common } from '../../../../com/index.ts';
import { timers } from '../../../../engine/index.ts';
import { ActiveMgr } from '../../../control/game/ActiveMgr.ts';
import { GameMgr } from '../../../control/game/GameMgr.ts';
import { QJCommonMgr } from '../../../control/game/QJCommonMgr.ts';
import { roundToCents } from '../../../control/game/save/money.ts';
import { type Reward, removeOwed } from '../../../control/game/save/owed.ts';
import { ViewMgr } from '../../../control/ViewMgr.ts';
import { ActiveFrom } from '../../../def/ActiveFrom.ts';
import { EnumRedBagChangeType } from '../../../def/EnumRedBagChangeType.ts';
import { OpenInterstitialType } from '../../../def/OpenInterstitialType.ts';
import { ReportDef } from '../../../def/ReportDef.ts';
import { SoundDef } from '../../../def/SoundDef.ts';
import { Notice } from '../../component/Notice.ts';
import { yuanText } from '../../component/wording.ts';
import { fui_winGetRedBag } from '../../fui/game.ts';
import { Seal } from '../shared/Seal.ts';
import WindowBase from '../WindowBase.ts';
import WinHasGetRedBag from './WinHasGetRedBag.ts';

interface ClosedPacket extends Reward {
  /** In yuan. */
  redBagValue: number;
  from: EnumRedBagChangeType;
  /** Called once, when the packet opens, before its money is credited. */
  callBack?: (() => void) | null;
  /** Called when the dialog with the money closes. */
  callBack2?: (() => void) | null;
  isVideo?: boolean;
  isClickAd?: boolean;
}

const MAX_LEVEL_WITHOUT_VIDEO = 10;
const VIDEO_START_TIMEOUT_MS = 3000;
/** After the video was watched or skipped, wait this long for it to close. Then open the packet anyway. */
const ENDED_VIDEO_CLOSE_TIMEOUT_MS = 3000;
/** Some videos never report their end. After this time, open the packet anyway. */
const VIDEO_END_TIMEOUT_MS = 90_000;

/** A closed red packet. A tap anywhere opens it, and the dialog that follows credits the money. */
export default class WinGetRedBag extends WindowBase<ClosedPacket> {
  declare contentPane: fui_winGetRedBag;
  override readonly announces = 'WinGetRedBag';
  private _seal!: Seal;
  private _packet!: ClosedPacket;

  override onConstructor(): void {
    this.contentPane = fui_winGetRedBag.createInstance();
    this._seal = this.use(new Seal(this.contentPane));
  }

  override onAllEvent(): void {
    this.contentPane.onClick(this._open, this);
  }

  override show(packet?: ClosedPacket): void {
    super.show();
    ActiveMgr.Inst.getFiveBlessCarPart(ActiveFrom.OpenRedPack);
    qj_common.sound.playSound(SoundDef.COIN2);
    if (!this.checkParamOrClose(packet, packet?.redBagValue, 'WinGetRedBag')) return;
    this._packet = packet;
    this.contentPane.t_amount.text = yuanText(packet.redBagValue);
    this.contentPane.clapper.visible = this._asksForVideo;
    if (packet.from === EnumRedBagChangeType.LevelUp || packet.from === EnumRedBagChangeType.SpinTable) {
      QJCommonMgr.Inst.showInterstitial(OpenInterstitialType.reward);
    }
    qj_common.rule_banner.show();
  }

  private get _asksForVideo(): boolean {
    return GameMgr.Inst.level > MAX_LEVEL_WITHOUT_VIDEO && this._packet.from === EnumRedBagChangeType.LevelUp;
  }

  private _open(): void {
    if (this._seal.isBroken) return;
    if (GameMgr.Inst.isNewUser) qj_common.tovik.reportEvent(ReportDef.GAME_NEWUSER_GET_REDPACK);
    // If another ad is loading or playing, open the packet without a video.
    if (this._asksForVideo && !QJCommonMgr.Inst.adScreen.isOccupied) this._openAfterVideo();
    else this._seal.breakAndTurnOnce(() => this._handOver());
  }

  private _openAfterVideo(): void {
    // A new variable for each packet, so that a late report from this video can't open the next packet.
    let isOpened = false;
    const open = () => {
      if (isOpened) return;
      isOpened = true;
      timers.clear(open, this);
      this._handOver();
    };
    const { adScreen } = QJCommonMgr.Inst;
    const leave = () => adScreen.release(open);
    const end = () => {
      leave();
      open();
    };
    const openIn = (ms: number) => timers.once(ms, open, this);
    const awaitClose = () => {
      adScreen.releaseAtNextPress(open);
      openIn(ENDED_VIDEO_CLOSE_TIMEOUT_MS);
    };
    let hasStarted = false;
    this._seal.breakAndKeepTurning();
    openIn(VIDEO_START_TIMEOUT_MS);
    adScreen.occupy(open);
    qj_common.rule_fullad.show({
      start: () => {
        hasStarted = true;
        openIn(VIDEO_END_TIMEOUT_MS);
      },
      success: awaitClose,
      skip: awaitClose,
      end,
      close: end,
      error: () => (hasStarted ? end() : leave()),
    });
    qj_common.rule_fullad.preload();
  }

  private _handOver(): void {
    const packet = this._packet;
    const { redBagValue, from, callBack, callBack2, isVideo = false, isClickAd = false } = packet;
    const value = roundToCents(redBagValue);
    packet.claim?.();
    removeOwed(packet);
    this.hide();
    Notice.showNearTop(`红包+${value}元`);
    callBack?.();
    ViewMgr.Inst.showWindow(WinHasGetRedBag, { value, from, callBack: callBack2, isVideo, isClickAd });
    if (from === EnumRedBagChangeType.RandomRedBagInPC && !platform.noMisLead) {
      QJCommonMgr.Inst.showInterstitial(OpenInterstitialType.reward);
    }
  }
}
