import settings from '#settings';
import { Env } from './Env.ts';
import { fieldsOf, sameValue } from './fields.ts';
import { print } from './log.ts';
import { Platform } from './platform/Platform.ts';
import { get } from './requests.ts';
import { currentHour, getFormatNowDate } from './utils/time.ts';

function logNewerVersion(reply: unknown): void {
  const { version, build } = fieldsOf(reply);
  if (!version || (sameValue(version, Env.version) && sameValue(build, Env.build))) return;
  print('tovik 当前版本号：', Env.version, ' build ', Env.build);
  print('tovik 最新版本号：', version, ' build ', build);
  print('tovik 建议更新SDK，详情：', `${settings.sdk.versionServer}/tovik`);
}

/** Logs a notice for developers if there is a newer SDK. */
export function checkUpdate(): void {
  const host = Platform.instance;
  const halfDay = `${getFormatNowDate()}/${Math.floor(currentHour() / 12)}`;
  if (host.getStorage('lastUpdate') === halfDay) return;
  host.setStorage('lastUpdate', halfDay);
  const isForeignEngine = ['secondEngine', 'thirdEngine'].includes(Platform.platformType);
  if (!isForeignEngine && host.getSystem().platform !== 'devtools') return;

  const { versionServer } = settings.sdk;
  print(
    `tovik ${versionServer} `,
    '仅在调试环境检测SDK版本更新，如果发生错误可关闭合法域名校验或忽略此问题（不必添加到合法域名）',
  );
  get(`${versionServer}/tovik/media/version.php`).then(logNewerVersion, () => {});
}
