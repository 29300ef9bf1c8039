import { type BootOptions, boot } from '../player/boot.ts';

export interface LaunchOptions extends BootOptions {
  /** Values of the switchboard, the service that turns features on and off. Lists are sent as JSON text. */
  switches?: Record<string, string | object>;
}

export type Launch = Awaited<ReturnType<typeof launch>>;

/** Builds a list of ad ids from texts like "code@channel". */
export function ids(...entries: string[]) {
  return entries.map(entry => entry.split('@')).map(([code, channel = 'csj']) => ({ code, channel }));
}

/** Loads the SDK and the framework on a new engine, without the game. Call `start` to log in. */
export async function launch({ switches = {}, ...options }: LaunchOptions = {}) {
  const run = await boot(options);
  const { tovik } = await import('../../src/libs/other/tovik/index.ts');
  const com = await import('../../src/com/index.ts');
  const { qj_common } = com;
  tovik.load();
  for (const [key, value] of Object.entries(switches)) {
    run.services.setSwitches({ [key]: typeof value === 'string' ? value : JSON.stringify(value) });
  }

  const events: { name: string; data: unknown }[] = [];
  for (const name of Object.values(com.qj_common_def_event)) {
    qj_common.event.on(name, null, data => events.push({ name, data }));
  }

  return {
    ...run,
    ...com,
    tovik,
    events,
    advance: (ms: number) => run.host.advance(ms),

    async start(loginType = 'wx') {
      qj_common.init(1001, 'idle');
      const login = qj_common.platform.login(loginType).then(
        value => ({ resolved: value }),
        reason => ({ rejected: reason }),
      );
      await run.host.advance(1000);
      return { login };
    },

    heard: (name: string) => events.filter(event => event.name === name).map(event => event.data),

    /** All toasts that the player has seen. The browser host only writes them to its log. */
    toasts(): string[] {
      if (run.shell) return run.screen.toasts;
      return run.host.logs.flatMap(({ text }) => text.match(/^qj_platform_web::showToast(.*)/)?.[1] ?? []);
    },

    /**
     * The JSON messages that the native app has received in calls of this name. Ignores the colon that iOS adds to the name.
     */
    messages: (name: string) =>
      run.calls.filter(call => call.name.replace(':', '') === name).map(call => JSON.parse(call.text)),

    /** The analytics events that have reached the log service, each as "id param1 param2". */
    reports: () =>
      run.services
        .requests('log')
        .filter(({ params }) => params.eventid)
        .map(({ params }) => `${params.eventid} ${params.param1} ${params.param2}`),
  };
}

export async function loggedIn(options?: LaunchOptions): Promise<Launch> {
  const run = await launch(options);
  await run.start();
  run.services.clearRequests();
  return run;
}

export function recordCallbacks(heard: string[]) {
  const names = ['start', 'end', 'close', 'click', 'success', 'skip', 'error'];
  return Object.fromEntries(names.map(name => [name, () => heard.push(name)]));
}
