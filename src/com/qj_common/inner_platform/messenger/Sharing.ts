import { callSafely, clock } from '../../../../engine/index.ts';
import { type MessengerApi, type MessengerShare, tovik } from '../../../../libs/other/tovik/index.ts';
import { platform } from '../../../platform.ts';
import { ShareFailure } from '../../inner_rule/ShareFailure.ts';
import { qj_common_def_report } from '../../inner_tovik/qj_common_def_report.ts';
import type { Framework } from '../../qj_common.ts';
import type { HostShareRequest } from '../Host.ts';
import { qj_common_def_platformtype } from '../qj_common_def_platformtype.ts';
import { drawIdiomCard } from './idiomCard.ts';

const DECISION_DELAY_MS = 100;

/**
 * Shares through the messenger, which never reports whether a share was sent. So `_decideOutcome` guesses the result when the
 * player returns to the game.
 */
export class Sharing {
  /** -1 before the first share. With the setting `first_sharefail`, the first share always counts as failed. */
  private _shareFailCNT = -1;
  private _shareStartStamp = 0;
  private _shareInfo?: HostShareRequest;

  constructor(
    private readonly _common: Framework,
    private readonly _wx: MessengerApi,
  ) {}

  /** Enables sharing from the host's own menu. Such a share earns no reward. */
  enableMenuShare(): void {
    this._wx.updateShareMenu({ withShareTicket: true });
    this._wx.showShareMenu({ withShareTicket: true });
    this._wx.onShareAppMessage(() => this._menuContent());
  }

  /** Starts a share. If the result of the previous share isn't decided yet, the callbacks of that share never run. */
  share(request: HostShareRequest): void {
    this._shareStartStamp = clock.wallTime;
    this._shareInfo = request;
    const { serial, params } = request;
    this._wx.shareAppMessage(tovik.Share.commonShare({ serial, params, version: platform.version }, ''));
  }

  async shareIdiom(characters: string, pinyin: string): Promise<void> {
    const image = await drawIdiomCard(this._wx, characters, pinyin);
    const content = tovik.Share.commonShare({ serial: 0, image });
    this.share(
      image
        ? Object.assign(content, { imageUrl: image, title: '@你 又会了一个新成语，来看看你会几个！' })
        : content,
    );
  }

  onReturn(): void {
    clock.setTimeout(() => this._decideOutcome(), DECISION_DELAY_MS);
  }

  private _menuContent(): MessengerShare {
    const { defaultShareImage: image, defaultShareTitle = '' } = this._common.config;
    const content = tovik.Share.commonShare({ serial: 0, image }, qj_common_def_platformtype.PF_XYX);
    this._common.tovik.reportEvent(qj_common_def_report.REPORT_SHARE, '0', '0');
    return image ? { ...content, imageUrl: image, title: content.prefix + defaultShareTitle } : content;
  }

  private async _decideOutcome(): Promise<void> {
    const { _shareInfo: request, _shareStartStamp: startedAt } = this;
    if (!request?.success) return;
    // Clear the request before the check. Otherwise, the same share could be decided twice.
    this._shareInfo = undefined;
    const outcome = (await this._isAccepted(startedAt)) ? request.success : request.fail;
    if (outcome) callSafely(outcome, request);
  }

  private async _isAccepted(startedAt: number): Promise<boolean> {
    const { config, rule_shareorvideo } = this._common;
    if (config.first_sharefail && this._shareFailCNT < 0) {
      this._shareFailCNT = 0;
      return false;
    }
    const failWith = (type: ShareFailure) => {
      rule_shareorvideo.shareFailType = type;
      return false;
    };
    const wasOpened = await tovik.Share.checkValidShare().catch(() => undefined);
    if (wasOpened === false) return failWith(ShareFailure.neverOpened);
    return wasOpened
      ? this._passesTimeAndChance(
          startedAt,
          config.sharetime_success_android,
          config.sharefail_chance_android,
        ) || failWith(ShareFailure.openedButRefused)
      : this._passesTimeAndChance(startedAt, config.sharetime_success, config.sharefail_chance) ||
          failWith(ShareFailure.unchecked);
  }

  private _passesTimeAndChance(startedAt: number, leastMs: number, failureChance: number): boolean {
    if (clock.wallTime - startedAt < leastMs) return false;
    const isLucky = Math.random() > failureChance;
    this._shareFailCNT = isLucky ? 0 : this._shareFailCNT + 1;
    return isLucky;
  }
}
