/*
 * Checks how `qj_common_config` turns the texts of the server's configuration into typed answers,
 * and what it answers if they are missing or malformed. `startConfig` gives each case a fresh
 * engine and passes the configuration in directly, without a request to the server. The cases that
 * depend on the time or the player then set the server time, the account or the last share before
 * they read the setting.
 */
import { expect, test } from 'vitest';
import { freshEngine } from '../../../engine/platform/headless/startHeadless.ts';

const DAY = 86_400_000;
/**
 * The short id that belongs to this openid is `abcdwxyz`, which the whitelist cases below use.
 */
const OPENID = 'o0123456789abcd012345678wxyz';
const DEFAULT_LIST = [{ code: 'default', channel: 'csj' }];

/**
 * Without `values`, no configuration is set at all, which is the state before the server's reply.
 * With them, `level` is "2" unless the case overrides it, so that `safe` is true even if a status
 * is set.
 */
async function startConfig(values?: Record<string, string>) {
  const { host } = await freshEngine();
  // Imported here because a static import would load these modules before `freshEngine` has run.
  const { qj_common, qj_common_def_config } = await import('../../index.ts');
  qj_common_def_config.DEFAULT_PFCONFIG_REWARDSADS = DEFAULT_LIST;
  if (values) qj_common.config._setOPXConfig({ level: '2', ...values });
  return { host, qj_common, config: qj_common.config };
}

// Two rows show what counts as missing: the text "0" is a real value, but an empty text gets the
// default. In the last row, the weight "x" is not a number, so only the second text can be picked.
test.each([
  [
    undefined,
    { safe: true, forceShare: true, gm_open: false, sharefail_chance_android: 0.3, gm_whitelist: [''] },
  ],
  [{ level: '0' }, { safe: true, shareLimitByCity: false }],
  [
    { status: '1', level: '1' },
    { safe: false, sharefail_toasttips: '' },
  ],
  [{ status: '1', level: '2' }, { safe: true }],
  [{ forceshare_tipstype: '0' }, { forceshare_tipstype: 0, forceShare: false }],
  [{ forceshare_tipstype: '' }, { forceshare_tipstype: 1 }],
  [{ sharemodecity: 'all' }, { shareLimitByCity: true, onlyVideoByCity: false, forceShare: false }],
  [
    { sharetime_success: '500', first_sharefail: '2' },
    { sharetime_success_android: 500, first_sharefail: false },
  ],
  [{ sharefail_modaltips: '不行:x,再试一次:5' }, { sharefail_secondui: '再试一次' }],
] as [Record<string, string> | undefined, object][])(
  "the texts in the server's configuration become typed settings, and missing texts get defaults: %j becomes %j",
  async (values, answers) => {
    const { config } = await startConfig(values);
    // Reads only the settings that the case names, so each row can leave out the others.
    const asked = Object.keys(answers).map(name => [name, Reflect.get(config, name)]);
    expect(Object.fromEntries(asked)).toEqual(answers);
  },
);

test.each([
  [7, 'may give up', false],
  [8, 'has to share again', true],
  [12, 'has to share again', true],
  [23, 'may give up', false],
])(
  "the hour decides whether a player must repeat a failed attempt to share the game: at %i o'clock, the player %s",
  async (hour, _duty, forced) => {
    // Only `0_8` and `22_24` count. The empty entry and the one with three parts are ignored, so
    // at 12 o'clock the player has to share again although 12 lies between 9 and 13. Hour 8 shows
    // that the end of a range is not part of it.
    const { qj_common, config } = await startConfig({ forceshare_closetime: '0_8,,9_13_14,22_24' });
    // Built from local time because the setting is compared with the local hour. The test
    // therefore gives the same result in every time zone.
    qj_common.servertime.setServertime(new Date(2025, 0, 1, hour, 30).getTime());
    expect(config.forceShare).toBe(forced);
  },
);

test('getGameFuncOpen returns the configured number, or 1 for a feature that is not listed', async () => {
  const { config } = await startConfig({ gamefuncopen: 'usehyad:0,usehyadlv:30,bare' });
  const answers = ['usehyad', 'usehyadlv', 'bare', 'other'].map(name => config.getGameFuncOpen(name));
  // `usehyad` must not pick up the value of `usehyadlv`, and an entry without a colon gives NaN
  // instead of the default.
  expect(answers).toEqual([0, 30, Number.NaN, 1]);
});

test.each([
  ['allowed by openid if gm_state is 1', '1', OPENID, true],
  ['allowed by short id if gm_state is 2', '2', 'abcdwxyz', true],
  ['refused by short id if gm_state is 1', '1', 'abcdwxyz', false],
  ['refused to everybody if gm_state is 0', '0', OPENID, false],
])(
  'the developer panel can be opened only by players on the whitelist: %s',
  async (_case, gm_state, id, isOpen) => {
    const { qj_common, config } = await startConfig({ gm_state, gm_whitelist: `somebody,${id}` });
    qj_common.init(1, 'idle');
    // Not awaited: the ids have to be known as soon as the call returns. The `catch` keeps a
    // failed login from being reported as an unhandled rejection.
    qj_common.tovik._initWithAccount(OPENID).catch(() => {});
    expect(config.gm_open).toBe(isOpen);
  },
);

// Only an empty text leads to the general list `rewardads`. A text that is present but unusable
// leads directly to the built-in list, and a null among usable entries is dropped.
test.each([
  ['[{"code":"own","channel":"gdt"},null]', 'own'],
  ['', 'plain'],
  ['[{"code"', 'default'],
  ['{"code":"own"}', 'default'],
  ['[{"id":"own","channel":"gdt"}]', 'default'],
])(
  'if the configured list of video ads is %j, the game uses the video ad "%s"',
  async (rewardads_1_1, code) => {
    const { config } = await startConfig({ rewardads_1_1, rewardads: '[{"code":"plain","channel":"csj"}]' });
    expect(config.getRewardVedioIdList('rewardads_1_1')).toMatchObject([{ code }]);
  },
);

// A player is inactive only if the account is over 5 days old and the last share over 300 days
// ago. That is why the account of 2 days gets the normal settings in spite of 400 days without a
// share.
test.each([
  {
    example: 'inactive player has separate settings',
    accountDays: 10,
    daysSinceShare: 400,
    key: 'shop',
    points: [103],
  },
  {
    example: 'active player uses the settings of the feature',
    accountDays: 400,
    daysSinceShare: 1,
    key: 'shop',
    points: [102],
  },
  {
    example: 'feature without settings uses the default',
    accountDays: 2,
    daysSinceShare: 400,
    key: 'other',
    points: [101],
  },
  {
    example: 'feature with empty settings needs a video',
    accountDays: 2,
    daysSinceShare: 400,
    key: 'empty',
    points: [201],
  },
])(
  "the feature's settings decide whether a reward needs a share or a video, except for inactive players: $example",
  async player => {
    // Each list has a single alternative, so the random draw has only one possible result.
    const only = (code: number) => [{ point: [code] }];
    const table = { default: only(101), shop: only(102), inactive: only(103), empty: [] };
    const { host, qj_common, config } = await startConfig({ sharepoint: JSON.stringify(table) });
    const now = host.wallTime();
    qj_common.rule_shareorvideo._init();
    qj_common.servertime.setServertime(now);
    qj_common.tovik.account = { openid: OPENID, createTime: now - player.accountDays * DAY };
    // This event carries seconds, whereas the server time and `createTime` are in milliseconds.
    qj_common.event.event('EVT_TOVIK_LASTTRUESHARETM_OK', (now - player.daysSinceShare * DAY) / 1000);
    expect(config.getSharePoint(player.key)).toEqual(player.points);
  },
);
