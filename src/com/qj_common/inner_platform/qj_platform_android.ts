import { trace } from '../inner_utils/trace.ts';
import type { Framework } from '../qj_common.ts';
import { androidAds } from './shell/androidAds.ts';
import { ShellHost } from './shell/ShellHost.ts';

export class qj_platform_android extends ShellHost {
  readonly showsModals = false;

  constructor(common: Framework) {
    super(common, {
      logTag: 'qj_platform_andriod',
      bridgeClass: 'demo.JSBridge',
      loginCall: 'qj_jsbridge_loginplatform',
      ads: androidAds,
    });
  }

  showModal(): void {
    trace(this.shellSettings.logTag, '::showModal->暂未实现');
  }

  refreshBannerAd(): void {
    trace(this.shellSettings.logTag, '::refreshBannerAd->: 安卓下暂不支持');
  }
}
