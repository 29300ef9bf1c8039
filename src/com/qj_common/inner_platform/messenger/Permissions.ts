import {
  ask,
  type Callbacks,
  type MessengerApi,
  type Profile,
  type Settings,
} from '../../../../libs/other/tovik/index.ts';
import { qj_common_def_event } from '../../inner_event/qj_common_def_event.ts';
import type { qj_common_userinfo } from '../../inner_info/qj_common_userinfo.ts';
import { trace } from '../../inner_utils/trace.ts';
import type { Framework } from '../../qj_common.ts';

/** `getUserInfo` rejects with one of these codes. */
const SETTINGS_UNREADABLE_REASON = 0;
const NO_PROFILE_REASON = 1;
const REFUSED_REASON = 2;

const ALBUM_SCOPE = 'scope.writePhotosAlbum';

/**
 * The host asks for the profile only after a tap on a button that the host itself has created. This invisible button covers the
 * whole screen, so that any tap counts.
 */
const INVISIBLE_FULLSCREEN_BUTTON_STYLE = {
  left: 0,
  top: 0,
  width: 750,
  height: 1334,
  lineHeight: 42,
  backgroundColor: '',
  color: '',
  textAlign: 'center',
  fontSize: 16,
  borderRadius: 4,
};

/** Asks for the player's permission to read the profile and to save pictures to the photo album. */
export class Permissions {
  private _buttonAnswer?: Promise<qj_common_userinfo>;

  constructor(
    private readonly _common: Framework,
    private readonly _wx: MessengerApi,
  ) {}

  loadUserSilently(): void {
    this._loadUser().catch(() => {});
  }

  async getUserInfo(): Promise<qj_common_userinfo> {
    const isAllowed = await this._isGranted('scope.userInfo').catch(() =>
      Promise.reject(SETTINGS_UNREADABLE_REASON),
    );
    if (isAllowed) return this._loadUser();
    this._buttonAnswer ??= this._askByButton();
    return this._buttonAnswer;
  }

  saveToAlbum(request: { filePath: string } & Callbacks): void {
    const { _wx: wx } = this;
    const askFirst = () =>
      wx.authorize({
        scope: ALBUM_SCOPE,
        success: () => {
          trace('qj_platform_wx::saveImageToPhotosAlbum->授权成功');
          wx.saveImageToPhotosAlbum(request);
        },
        fail: () => {
          trace('qj_platform_wx::saveImageToPhotosAlbum->授权失败');
          wx.showToast?.({ title: '在右上角设置中打开相册权限才能保存成功哦', icon: 'none', duration: 1500 });
        },
      });
    this._isGranted(ALBUM_SCOPE).then(
      isGranted => (isGranted ? wx.saveImageToPhotosAlbum(request) : askFirst()),
      () => {},
    );
  }

  private async _isGranted(scope: string): Promise<boolean> {
    return Boolean((await ask<Settings>(callbacks => this._wx.getSetting(callbacks))).authSetting[scope]);
  }

  private async _loadUser(): Promise<qj_common_userinfo> {
    const profile = await ask<Profile>(callbacks =>
      this._wx.getUserInfo({ withCredentials: true, lang: 'zh_CN', ...callbacks }),
    ).catch(() => undefined);
    if (!profile?.userInfo) return Promise.reject(NO_PROFILE_REASON);
    const user = { ...profile.userInfo };
    this._common.platform.userInfo = user;
    return user;
  }

  private _askByButton(): Promise<qj_common_userinfo> {
    const button = this._wx.createUserInfoButton({
      type: 'text',
      text: '',
      style: INVISIBLE_FULLSCREEN_BUTTON_STYLE,
    });
    this._common.event.event(qj_common_def_event.EVT_CREATEUSERINFOBUTTON);
    return new Promise((resolve, reject) =>
      button.onTap(({ userInfo, errMsg }) => {
        // Don't log the whole reply: it also contains the encrypted profile.
        trace('qj_platform_wx::getUserInfo->', { errMsg, userInfo });
        const user = userInfo && { ...userInfo };
        this._buttonAnswer = undefined;
        this._common.platform.userInfo = user;
        button.destroy();
        if (user) resolve(user);
        else reject(REFUSED_REASON);
      }),
    );
  }
}
