import { MathUtils, qj_common, TimeUtils } from '../../../../com/index.ts';
import { clock } from '../../../../engine/index.ts';
import { GameDef } from '../../../def/GameDef.ts';
import { OpenInterstitialType } from '../../../def/OpenInterstitialType.ts';
import { TimeBindType, TimeMgr } from '../../TimeMgr.ts';
import { GameDataMgr } from '../GameDataMgr.ts';
import { gameTime, record } from '../save/access.ts';
import {
  type InterstitialGate,
  type InterstitialRate,
  readDelaysBeforeInterstitial,
  readInterstitialGate,
  readInterstitialRatesByOccasion,
} from '../shared/switchboard.ts';
import { backend } from '../state/backend.ts';
import type { AdScreen, Interstitial } from './AdScreen.ts';

type DelayRange = [minMs: number, maxMs: number];

/** How late an interstitial can appear if the player wasn't idle, or had left the app, when it was due. */
const LONGEST_WAIT_MS = 60_000;

/**
 * Decides when interstitials appear: full-screen ads that the player hasn't asked for. The switchboard sets who gets them, when
 * and how often.
 */
export class Interstitials {
  constructor(private readonly _screen: AdScreen) {}

  get gate(): InterstitialGate {
    return readInterstitialGate(qj_common.config.getText('ad_late'));
  }

  /**
   * The chances that an interstitial appears, in percent. They depend on the player's ad tag, a group that the ad tag service
   * assigns. Returns the defaults if the tag can't be found out.
   */
  rates(): Promise<InterstitialRate[]> {
    const { config, tovik } = qj_common;
    return tovik.getADTag().then(
      tag =>
        readInterstitialRatesByOccasion(
          config.getText(`chaping_reta_${tag}`) ?? config.getText('chaping_reta'),
        ),
      () => readInterstitialRatesByOccasion(),
    );
  }

  /**
   * Shows up to two interstitials. The chances decide how many. The first comes after a short delay. When it has closed, the
   * second comes after another delay, in which the host can load it.
   */
  async show(occasion: OpenInterstitialType): Promise<void> {
    if (!this._isAllowed()) return;
    if (occasion === OpenInterstitialType.rain) {
      const delays: DelayRange = [GameDef.Duration_InRain_ms - 2000, GameDef.Duration_InRain_ms - 1000];
      this._showAfter(delays, { canInterruptPlay: true });
      return;
    }
    const rates = await this.rates();
    const [, firstChance, secondChance] = rates.find(([type]) => type === occasion) ?? [occasion, 0, 0];
    if (!rollUnder(firstChance)) return;
    const delays = readDelaysBeforeInterstitial(qj_common.config.getText('chaping_time'));
    const showSecond = () => this._showAfter(delays);
    this._showAfter(delays, { onOver: rollUnder(secondChance) ? showSecond : undefined });
  }

  private _isAllowed(): boolean {
    const [onFirstDay, fromLevel, fromVideosToday] = this.gate;
    if (onFirstDay === 0 && TimeUtils.IsSameDay(backend.CreateTime ?? 0, gameTime())) return false;
    return record().level >= fromLevel && GameDataMgr.Inst.getDailyPlayVideoCount() >= fromVideosToday;
  }

  private _showAfter([minMs, maxMs]: DelayRange, interstitial: Interstitial = {}): void {
    const delay = MathUtils.randomBetween_Int(minMs, maxMs);
    const latest = clock.now + delay + LONGEST_WAIT_MS;
    // Create a new function each time. Otherwise this timer would replace the previous one.
    const show = () => this._screen.showInterstitial(interstitial, latest);
    TimeMgr.Inst.addNativeTimer(delay, TimeBindType.Delay, show, this);
  }
}

function rollUnder(percent: number): boolean {
  return MathUtils.randomBetween_Int(0, 100) < percent;
}
