/*
 * Plays small GIF files through the players for two foreign engines and checks which frames they
 * decode, when they switch and what they release. Each test puts the file bytes into the fake
 * engine's `files`, loads a player by URL and then moves the clock with `advance`, so the timing
 * is exact. The expected frames come from a `GifReader` that runs directly in the test. One group
 * also loads through a worker of the fake messenger, which must not change the pictures.
 */
import { describe, expect, test, vi } from 'vitest';
import { bareHardware } from '../../../../../hosts/messenger/bareHardware.ts';
import { Messenger } from '../../../../../hosts/messenger/Messenger.ts';
import { newPhone } from '../../../../../hosts/shell/phone.ts';
import { ScriptedScreen } from '../../../../../hosts/shell/ScriptedScreen.ts';
import {
  advance,
  type FakeNode,
  type FakeObject,
  onSecondEngine,
  onThirdEngine,
} from '../../../../../tests/doubles/foreignEngines.ts';
import { GIF_SIZE, noiseGif } from '../../../../../tests/doubles/gifFiles.ts';
import { GifReader } from './GifReader.ts';
import { serveAsGifWorker } from './gifWorker.ts';
import type { SecondEngineGifMovie } from './SecondEngineGifMovie.ts';
import type { ThirdEngineGifMovie } from './ThirdEngineGifMovie.ts';

/**
 * The numbers in the list are frame delays in milliseconds. 10 is below the shortest delay that
 * `delayOf` accepts, so the first frame stays for 100 ms, while 20 is just long enough to be kept.
 * One round therefore takes 120 ms.
 */
const ANIMATED = await noiseGif(8, [10, 20]);
const STILL = await noiseGif(8, [100]);

describe('SecondEngineGifMovie', () => {
  // The 5 ms let the load finish, and they already count towards the time of the first frame.
  async function load(run: Awaited<ReturnType<typeof onSecondEngine>>, ...worker: string[]) {
    const players: SecondEngineGifMovie[] = [];
    run.tovik.gif.SecondEngineGifMovie.loadByUrl('a.gif', player => players.push(player), null, ...worker);
    await advance(5);
    return players[0].movie;
  }

  test('the GIF player decodes each frame only once, and frees the memory when it is removed from the stage', async () => {
    const run = await onSecondEngine();
    run.files.set('a.gif', ANIMATED);
    const movie = await load(run);
    const shown = [];
    for (const ms of [90, 10, 20, 100]) {
      await advance(ms);
      shown.push((run.decoded as unknown[]).indexOf(movie.texture));
    }
    // The samples are taken 95, 105, 125 and 225 ms after the load began. The second frame is
    // visible from 100 to 120 ms and again from 220 ms, which gives 0, 1, 0, 1. A frame that was
    // decoded again would appear under a higher index.
    expect(shown).toEqual([0, 1, 0, 1]);
    (movie as FakeObject).emit('removedFromStage');
    // The list has one count for each decoded texture, so it also proves that two rounds produced
    // only two textures, each disposed once.
    expect([vi.getTimerCount(), ...run.decoded.map(({ dispose }) => dispose.mock.calls.length)]).toEqual([
      0, 1, 1,
    ]);

    // Without the file, this load can succeed only from the cache. The cached entry must stay
    // usable after the textures of the first player are disposed.
    run.files.clear();
    expect((await load(run)).texture).toBeDefined();
  });

  test('the GIF player starts no timer for a file with a single frame', async () => {
    const run = await onSecondEngine();
    run.files.set('a.gif', STILL);
    await load(run);
    // A file with one frame reaches the decoder with exactly its original bytes.
    expect([run.decoded.map(({ file }) => file), vi.getTimerCount()]).toEqual([[new Uint8Array(STILL)], 0]);
  });

  test.each([
    [
      'works',
      (port => serveAsGifWorker(port, () => {})) as Parameters<Messenger['workerScripts']['set']>[1],
      true,
    ],
    [
      'replies with an error',
      (port => port.onMessage(({ id }) => port.postMessage({ msg: 'error', id }))) as Parameters<
        Messenger['workerScripts']['set']
      >[1],
      false,
    ],
    ['is missing', undefined, false],
  ])(
    'a GIF shows the same frames with or without help from a worker: the worker %s',
    async (_, script, isPrepared) => {
      const run = await onSecondEngine();
      // Delays inside the fake phone use the same faked clock, so `advance` moves them together
      // with the player.
      const later = (ms: number, step: () => void) => void setTimeout(step, ms);
      const hardware = bareHardware(run.services, later);
      const messenger = new Messenger({
        phone: newPhone(),
        screen: new ScriptedScreen(later),
        later,
        hardware,
      });
      if (script) messenger.workerScripts.set('workers/gif.js', script);
      // The global must exist before `load`, which receives its name as the text 'wx'.
      vi.stubGlobal('wx', messenger.api);
      run.files.set('a.gif', ANIMATED);
      await load(run, 'wx', 'workers/gif.js');
      // Only the second frame tells the cases apart. The player needs the first one at once, but 5
      // ms after the start only a worker can have prepared the second.
      expect(!!run.tovik.gif.SecondEngineGifMovie.gifCache.get('a.gif')!.images[1].frameData).toBe(
        isPrepared,
      );
      // This moves the clock to 115 ms, when the second frame is visible and both have been
      // decoded.
      await advance(110);
      const expected = new GifReader(ANIMATED);
      expect(run.decoded.map(({ file }) => file)).toEqual([expected.getFrame(0), expected.getFrame(1)]);
    },
  );
});

describe('ThirdEngineGifMovie', () => {
  test('the GIF player shows the frames in their own colours until `dispose` is called', async () => {
    const { tovik, files } = await onThirdEngine();
    files.set('a.gif', ANIMATED);
    const players: ThirdEngineGifMovie[] = [];
    for (const url of ['a.gif', 'missing.gif'])
      tovik.gif.ThirdEngineGifMovie.loadByUrl(url, player => players.push(player));
    // After 110 ms the second frame is showing, so the colours below must come from that frame's
    // own palette.
    await advance(110);
    expect(players).toHaveLength(1);
    const [{ sprite, movie }] = players;
    const reader = new GifReader(ANIMATED);
    // A palette holds three bytes per colour, so the colour with index 5 starts at byte 15. The
    // pictures are grey, so the first byte stands for all three.
    const grey = reader.images[1].localPalette![reader.getPixels(1)[0] * 3];
    const frame = sprite.spriteFrame as unknown as { texture: { rgba: Uint8Array }; destroy(): void };
    expect(frame.texture).toMatchObject(GIF_SIZE);
    expect([...frame.texture.rgba.subarray(0, 4)]).toEqual([grey, grey, grey, 255]);

    players[0].dispose();
    // 200 ms is longer than a whole round, so a timer that survived `dispose` would have switched
    // the frame by now.
    await advance(200);
    expect(frame.destroy).toHaveBeenCalledOnce();
    expect([(movie as FakeNode).components.sprite, vi.getTimerCount()]).toEqual([undefined, 0]);
  });
});
