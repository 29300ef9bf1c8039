import { readFileSync } from 'node:fs';
import type { ShellUser } from '../../hosts/shell/phone.ts';

/**
 * Returns the script that a native app runs before the page's own scripts. It is the sample from the guide to native apps, with
 * an app that can only log in.
 */
export function realShell(system: string, user: ShellUser): string {
  const [, sample] = /```js\n(.*?)```/s.exec(readFileSync('docs/shells.md', 'utf8'))!;
  const app = `const app = {
    call(className, name) {
      const complete = () => script.invoke('qj_jsbridge_logincomplete', ${JSON.stringify(JSON.stringify(user))});
      if (name.startsWith('qj_jsbridge_loginplatform')) setTimeout(complete, 100);
      return name === 'getAppLaunchOptions' ? 'type=ad&adid=7' : '';
    },
  };`;
  return `{${app}${sample.replace('android', system)}}`;
}
