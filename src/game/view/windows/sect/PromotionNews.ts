import { MathUtils, qj_common } from '../../../../com/index.ts';
import { timers } from '../../../../engine/index.ts';
import { plainName } from '../../../../ui/index.ts';
import { ConfigMgr } from '../../../control/ConfigMgr.ts';
import { QJCommonMgr } from '../../../control/game/QJCommonMgr.ts';
import { oneOf } from '../../../utils/chance.ts';
import { dateAndTime } from '../../component/wording.ts';
import type { fui_SectBroadcast } from '../../fui/game.ts';

/**
 * A ticker that says who has risen to a higher rank in the sect. Shows the player's own rise at once, and an invented one every
 * 30 to 60 seconds.
 */
export class PromotionNews {
  constructor(private readonly _strip: fui_SectBroadcast) {
    this._scheduleNext();
  }

  showOwnPromotion(post: string): void {
    this._playBroadcast(qj_common.platform.userInfo?.nickName || '你', post);
  }

  private _scheduleNext(): void {
    timers.once(1000 * MathUtils.randomBetween_Int(30, 60), this._showInventedPromotion, this);
  }

  private _showInventedPromotion(): void {
    this._scheduleNext();
    if (!this._strip.onStage || this._strip.visible) return;
    const tables = ConfigMgr.Inst;
    // Leave out the first post, because every member begins with it.
    const posts = tables.GetSectAdvancedConfigList().slice(1);
    this._playBroadcast(tables.getRandomName(), oneOf(posts)?.title ?? '');
  }

  private _playBroadcast(name: string, post: string): void {
    const strip = this._strip;
    const time = dateAndTime(QJCommonMgr.Inst.nowTime);
    strip.t_desc.text = `[color=#FF0000]${plainName(name)}[/color]于[color=#978A87]${time}[/color]，达成宗门贡献任务，成功晋升为[color=#1E96EA]${post}[/color]`;
    strip.visible = true;
    strip.t0.play(() => {
      strip.visible = false;
    });
  }
}
