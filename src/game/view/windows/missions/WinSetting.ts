import { platform, qj_common } from '../../../../com/index.ts';
import { GameMgr } from '../../../control/game/GameMgr.ts';
import { playMusicOf } from '../../../control/game/LevelMgr.ts';
import { QJCommonMgr } from '../../../control/game/QJCommonMgr.ts';
import { BGMSceneType } from '../../../def/SoundDef.ts';
import { Notice } from '../../component/Notice.ts';
import { fui_winsetting } from '../../fui/game.ts';
import { copyInviteCode } from '../social/friends/copyInviteCode.ts';
import WindowBase from '../WindowBase.ts';

/** The settings: a switch for the sound, the player's invite code, and the game's version. */
export default class WinSetting extends WindowBase {
  declare contentPane: fui_winsetting;

  override onConstructor(): void {
    this.contentPane = fui_winsetting.createInstance();
  }

  override onAllEvent(): void {
    const pane = this.contentPane;
    pane.effect_switch.onClick(this._toggleSound, this);
    pane.btn_copy.onClick(() => copyInviteCode(() => Notice.show('内容已复制')));
    pane.btn_sure.onClick(this.hide, this);
    pane.btn_close.onClick(this.hide, this);
  }

  override show(): void {
    super.show();
    const pane = this.contentPane;
    pane.effect_switch.state.selectedIndex = qj_common.sound.soundState;
    pane.t_version.text = `版本：${platform.version}`;
    pane.t_id.text = GameMgr.Inst.getInviteCode();
  }

  private _toggleSound(): void {
    const { sound } = qj_common;
    const { state } = this.contentPane.effect_switch;
    state.selectedIndex = 1 - state.selectedIndex;
    sound.soundState = state.selectedIndex;
    sound.bgmState = state.selectedIndex;
    QJCommonMgr.Inst.playButton();
    if (sound.bgmState) playMusicOf(BGMSceneType.lobby);
    else sound.stopMusic();
  }
}
