// The app can end at any moment, but each reward must come exactly once.
import { expect, test } from 'vitest';
import { closeWindows } from '../lobby/steps.ts';
import { type HeadlessPlayer, play, SAVE_KEY } from '../player/play.ts';
import { withoutBlessings } from '../player/steps.ts';
import { FLOWS, type Flow } from './flows.ts';

type Backend = ReturnType<HeadlessPlayer['services']['player']>;

interface State {
  phone: Map<string, string>;
  backend: Backend;
}

/** A low frame rate, as on a slow phone. The tests finish sooner, because they compute fewer frames. */
const OPTIONS = { frameRate: 20 };

/** All that the player has, and all that the player can still claim. */
function holdings(record: HeadlessPlayer['stored'], backend: Backend, { left }: Flow) {
  const { currency, phonePieces, redPieces, owed, openDraws } = record;
  return {
    coins: Math.round(currency.Coin),
    yuan: currency.RedBag,
    pieces: [phonePieces, redPieces],
    wallet: backend.payouts.map(({ yuan }) => yuan),
    listed: Object.entries(record).flatMap(([name, list]) =>
      /cash(list|log)$/i.test(name) && Array.isArray(list) ? `${name} ${list.length}` : [],
    ),
    left: left(record, backend),
    open: [...owed, ...openDraws],
  };
}

/** Waits for late replies, takes every reward on the screen, and returns what the player then has. */
async function holdingsAtRest(player: HeadlessPlayer, flow: Flow) {
  withoutBlessings(player);
  await player.advance(4000);
  if (player.classesShown[0] !== 'LobbyScene') await player.open('LobbyScene');
  await closeWindows(player);
  return holdings(player.stored, player.services.player(player.openid), flow);
}

/**
 * Stores the state of phone and backend whenever the player's holdings have changed. Returns a function that stops this and
 * returns all states.
 */
function recordStates({ run, services, openid }: HeadlessPlayer, flow: Flow): () => State[] {
  const { storage } = run.device;
  const served = run.world.services;
  const { handle } = served;
  const states = new Map<string, State>();
  const keep = () => {
    const [phone, backend] = [new Map(storage), services.player(openid)];
    states.set(JSON.stringify(holdings(JSON.parse(phone.get(SAVE_KEY)!), backend, flow)), { phone, backend });
  };
  storage.set = (key, value) => {
    Map.prototype.set.call(storage, key, value);
    if (key === SAVE_KEY) keep();
    return storage;
  };
  served.handle = request => {
    // Wait until the game's current step has ended, because it stores its changes only then. The app never ends in the middle
    // of a step.
    void Promise.resolve().then(keep);
    return handle(request);
  };
  return () => {
    served.handle = handle;
    return [...states.values()];
  };
}

test.each(Object.keys(FLOWS))('%s pays exactly once, at whatever moment the app ends', async name => {
  const flow = FLOWS[name];
  const player = await play({ ...OPTIONS, save: { level: 8, ...flow.save }, switches: flow.switches });
  const { openid } = player;
  if (flow.backend) player.services.setPlayer(openid, flow.backend(player.run.world.now()));
  await player.restart(OPTIONS);
  const before = await holdingsAtRest(player, flow);
  const statesOnTheWay = recordStates(player, flow);
  await flow.take(player);
  const after = await holdingsAtRest(player, flow);
  expect(after).not.toEqual(before);
  for (const { phone, backend } of statesOnTheWay()) {
    player.services.removePlayer(openid);
    player.services.setPlayer(openid, backend);
    await player.restart({ ...OPTIONS, device: { ...player.run.device, storage: phone } });
    if (flow.isOfferedAgain && flow.left(player.stored, backend)) await flow.take(player);
    expect([before, after]).toContainEqual(await holdingsAtRest(player, flow));
  }
});
