import type { Framework } from '../qj_common.ts';
import type { ModalRequest } from './Host.ts';
import { iosAds } from './shell/iosAds.ts';
import { ShellHost } from './shell/ShellHost.ts';

export class qj_platform_ios extends ShellHost {
  readonly showsModals = true;

  constructor(common: Framework) {
    super(common, {
      logTag: 'qj_platform_ios',
      bridgeClass: 'JSBridge',
      loginCall: 'qj_jsbridge_loginplatform:',
      ads: iosAds,
    });
  }

  showModal({ content, cancelText, confirmText, confirmCallback, cancelCallback }: ModalRequest): void {
    this.bridge.send('showModal:', { title: '提示', content, cancelText, confirmText });
    this.bridge.on('lurvnative_showmodalconfirm', () => confirmCallback?.());
    this.bridge.on('lurvnative_showmodalcancel', () => cancelCallback?.());
  }
}
