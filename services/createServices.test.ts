/*
 * Tests the simulated services from outside, by sending requests to `handle` and steering the
 * answers through `control`. `open` builds a new set of services on a clock that stands still
 * until the test moves it. State passes from one set to another only through a shared store, which
 * is how a restart is imitated. Later tests order wrong, late or missing answers, then check both
 * the answer and what was stored.
 */
import { describe, expect, test } from 'vitest';
import { createServices, memoryStore, type Order } from './index.ts';

const START = 1_715_000_000_000;
const LOGIN = 'login/MiniLogin/data/GetOpenIdApp.action';
const SWITCHBOARD = 'switchboard/MiniGame/data/getIp.action';
const saveAction = (name: string, key = 'a') =>
  `save/MiniFriend/data/${name}.action?gameId=7&openId=p&dataKey=${key}`;

/**
 * `ask` sends a POST if there is a body, and otherwise a GET. `json` needs an answer with a JSON
 * body, so tests of missing or empty answers use `ask`.
 */
function open(store = memoryStore()) {
  const machine = { time: START };
  const { handle, control } = createServices({ now: () => machine.time, store });
  const ask = (path: string, body?: string) =>
    handle({ method: body ? 'POST' : 'GET', url: `/services/${path}`, body });
  const json = (path: string, body?: string) => JSON.parse(ask(path, body)!.body);
  return { machine, control, ask, json };
}

test('a first login creates an openid, and only a new player has no `lastLoginTime`', () => {
  const { json } = open();
  const first = json(`${LOGIN}?openId=&sourceId=link_1_2`);
  expect(first).toMatchObject({
    openid: expect.stringMatching(/^\w{28}$/),
    createTime: START,
    lastLoginTime: 0,
  });
  const second = json(`${LOGIN}?openId=${first.openid}&sourceId=tovik`);
  expect(second).toMatchObject({ openid: first.openid, createTime: START, sourceId: 'link_1_2' });
  // The test hasn't moved its clock since the first login, but the reported login time must still
  // be later than `START`.
  expect(second.lastLoginTime).toBeGreaterThan(START);
  expect(json(LOGIN).openid).not.toBe(first.openid);
});

test('the save service keeps the highest version for each key, even after a restart', () => {
  const store = memoryStore();
  const { json } = open(store);
  expect(json(saveAction('getBigDataVersion'))).toEqual({ server_time: START });
  // The order matters: compared as text, '9' would beat '10', and the late '8' must not replace a
  // higher version.
  for (const version of ['9', '10', '8']) {
    const upload = { gameId: '7', openId: 'p', version, data: `zip+${version}=`, dataKey: 'a' };
    json('save/MiniFriend/data/saveBigData.action', JSON.stringify(upload));
  }
  const next = open(store);
  expect(next.json(saveAction('getBigDataVersion')).version).toBe(10);
  expect(next.json(saveAction('getBigData'))).toEqual({ data: 'zip+10=' });
  expect(next.json(saveAction('getBigData', 'b'))).toEqual({});
});

test('a device counts as first seen when its oldest account was created', () => {
  const { json, machine } = open();
  for (const openId of ['old', 'new']) {
    json(`friend/MiniFriend/data/setAccount4info.action?openId=${openId}&imei=49&mac=`);
    machine.time += 1000;
  }
  expect(json('earliest-sighting/sdk/get.do', 'imei=49&mac=')).toEqual({ code: 0, data: START });
  // Both accounts were stored with an empty `mac`, so empty identifiers must not count as a match.
  expect(json('earliest-sighting/sdk/get.do', 'imei=&mac=').code).toBe(1);
});

// Each row has the path, the status and the `Location` header. `constructor` is a property that
// plain objects inherit, so a simple lookup by service name could find something there.
test.each([
  ['pictures/aratar_1599.jpg', 302, '/res/rankicon/20.jpg'],
  ['landing/test/index?type=share&haggle=3', 302, '/?type=share&haggle=3'],
  ['log/MiniGameLog/log/event.action', 200, undefined],
  ['ad-tag/MiniVideoTag/data/requestTag/v1?openId=', 400, undefined],
  ['friend/MiniFriend/data/getWorld.action', 404, undefined],
  ['constructor/name', 404, undefined],
])('the simulated services answer a request for %s with status %i', (path, status, location) => {
  const answer = open().ask(path);
  expect([answer?.status, answer?.headers.Location]).toEqual([status, location]);
});

describe('control of the simulated services', () => {
  test('after a test has set the clock of the simulated services, the clock continues from the new time', () => {
    const { control, machine, json } = open();
    control.setClock(START + 5000);
    machine.time += 10;
    // The clock was set 5000 ms ahead of the machine and keeps that distance: 5000 + 10 = 5010.
    expect(json(saveAction('getBigDataVersion')).server_time).toBe(START + 5010);
  });

  test("setPlayer changes single fields of a player's record, and adds the sections that an old record lacks", () => {
    const { control } = open(new Map([['p', '{"account":{"createTime":5}}']]));
    control.setPlayer('p', { account: { unionid: 'u' } });
    expect(control.player('p')).toMatchObject({ account: { createTime: 5, unionid: 'u' }, ads: { tag: 6 } });
  });

  test('`setSwitches` removes a feature switch if its new value is null, and all switches if called with null', () => {
    const { control, json } = open();
    control.setSwitches({ video_times: '3', active: null });
    const switches = JSON.parse(json(SWITCHBOARD).open);
    expect([switches.video_times, switches.active, switches.status]).toEqual(['3', undefined, '1']);
    control.setSwitches(null);
    expect(json(SWITCHBOARD)).not.toHaveProperty('open');
  });

  // The last column is the number of accounts afterwards. Orders with 0 are answered without
  // running the login; `gateway` and `delay` run it first, so the player exists although the
  // client sees a failure or has to wait.
  test.each<[Order, object | undefined, number]>([
    [{ error: 102 }, { body: '{"error":102}' }, 0],
    [{ status: 503 }, { status: 503 }, 0],
    ['empty', { status: 200, body: '' }, 0],
    ['nonsense', { status: 200, body: expect.stringMatching(/^</) }, 0],
    ['nothing', undefined, 0],
    [{ gateway: 504 }, { status: 504, body: '' }, 1],
    [{ delay: 3000 }, { delay: 3000, body: expect.stringContaining('openid') }, 1],
  ])(
    'a test can make a simulated service answer wrongly, late or not at all: %j',
    (order, answer, accounts) => {
      const { control, ask } = open();
      control.answer('GetOpenIdApp.action', order);
      // Wrapped in an object, because `toMatchObject` can't take the bare `undefined` of a request
      // without an answer.
      expect({ answer: ask(LOGIN) }).toMatchObject({ answer });
      expect(control.players()).toHaveLength(accounts);
    },
  );

  test('if a test prepares several errors for the same request, the simulated services return the oldest error first', () => {
    const { control, json } = open();
    // `Ip.action` is only the end of a path segment, so this order must not match, and 9 must not
    // appear below.
    control.answer('Ip.action', { error: 9 });
    control.answer('getIp.action', { error: 1 }, 2);
    control.answer('switchboard', { error: 2 });
    const errors = () => [SWITCHBOARD, LOGIN, SWITCHBOARD, SWITCHBOARD].map(path => json(path).error);
    // The order for two requests is used up first, so the switchboard gives 1, 1 and then 2. The
    // login between them gives its own normal 0.
    expect(errors()).toEqual([1, 0, 1, 2]);
    control.lift('switchboard');
    expect(errors()).toEqual([undefined, 0, undefined, undefined]);
    expect(control.requests('login')).toHaveLength(2);
  });
});

test('a test can make the simulated services answer slowly, with outdated counters, and with numbers as texts', () => {
  const { control, ask, json, machine } = open();
  const game = (action: string) => `game/${action}.action?openId=p&gameId=7`;
  control.setPlayer('p', { cashOut: { signIns: 1 } });
  machine.time += 5000;
  control.setPlayer('p', { cashOut: { signIns: 2 } });
  control.setManner({ numbersAsTexts: true, emptyIfUnread: true, countsLateMs: 3000 });
  expect(ask(game('vrkstartVideo'))!.body).toBe('');
  // At `START` + 5000, counters that are 3000 ms late come from `START` + 2000, when `signIns` was
  // still 1. After 3000 ms more they come from `START` + 5000, when it became 2.
  expect(json(game('vrkGetPlayerShow2'))).toMatchObject({ error: '0', SignInCount: '1' });
  machine.time += 3000;
  expect(json(game('vrkGetPlayerShow2')).SignInCount).toBe('2');
  control.setManner({ slowMs: 1500 });
  const times = Array.from({ length: 200 }, () => ask(game('vrkLogin'))!.delay);
  expect(new Set(times)).toEqual(new Set([0, 1500, 3000]));
});

// `lost` runs the upload and then drops the answer, so version 3 is stored; `nothing` returns
// before the action runs.
test.each([
  ['after', 'lost', 3],
  ['before', 'nothing', undefined],
] as const)(
  'a test can make an upload to the simulated save service fail %s the data has been stored',
  (_moment, order, version) => {
    const { ask, json, control } = open();
    control.answer('saveBigData.action', order);
    const upload = { gameId: '7', openId: 'p', version: '3', data: 'zip', dataKey: 'a' };
    expect(ask('save/MiniFriend/data/saveBigData.action', JSON.stringify(upload))).toBeUndefined();
    expect(json(saveAction('getBigDataVersion')).version).toBe(version);
  },
);
