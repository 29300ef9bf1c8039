import { describe, expect, test, vi } from 'vitest';
import { bareHardware } from '../../hosts/messenger/bareHardware.ts';
import type { Hardware } from '../../hosts/messenger/Hardware.ts';
import { Messenger } from '../../hosts/messenger/Messenger.ts';
import { newPhone } from '../../hosts/shell/phone.ts';
import { ScriptedScreen } from '../../hosts/shell/ScriptedScreen.ts';
import type { Later } from '../../hosts/shell/Shell.ts';
import { createServices } from '../../services/index.ts';
import { MessengerAudio } from '../../src/engine/platform/messenger/MessengerAudio.ts';
import { MessengerFiles } from '../../src/engine/platform/messenger/MessengerFiles.ts';
import { MessengerKeyboard } from '../../src/engine/platform/messenger/MessengerKeyboard.ts';
import { MessengerStorage } from '../../src/engine/platform/messenger/MessengerStorage.ts';
import type { HostMixer } from '../../src/engine/platform/messenger/MiniGameHost.ts';
import { Packages } from '../../src/engine/platform/messenger/Packages.ts';
import { RequestLane } from '../../src/engine/platform/messenger/RequestLane.ts';
import type { TextFieldRequest } from '../../src/engine/platform/Platform.ts';

const waitForPendingWork = () => new Promise(resolve => setTimeout(resolve));

function createMessenger(changes: Partial<Hardware> = {}): Messenger {
  const later: Later = (ms, step) => void setTimeout(step, ms);
  const hardware = { ...bareHardware(createServices({ now: Date.now }), later), ...changes };
  return new Messenger({
    phone: newPhone(),
    screen: new ScriptedScreen(later),
    later,
    hardware,
    subpackages: ['lobby'],
  });
}

describe('storage', () => {
  /** Creates a storage with a record and its version, both already stored on the device. */
  function createFilledStorage() {
    const device = new Map<string, unknown>();
    const messenger = createMessenger({ storage: device });
    const storage = new MessengerStorage(messenger.api);
    storage.set('record', 'r0');
    storage.set('version', 'v0');
    return { device, messenger, storage, onDevice: () => [...device.values()].join(' ') };
  }

  test('a stored value can be read at once, although it is written to the device only later', async () => {
    const { device, storage, onDevice } = createFilledStorage();
    const writes = vi.spyOn(device, 'set');
    for (const text of ['r1', 'r2', 'r3', 'v1', 'r4'])
      storage.set(text[0] === 'r' ? 'record' : 'version', text);
    expect([storage.get('record'), onDevice()]).toEqual(['r4', 'r0 v0']);
    await waitForPendingWork();
    expect(writes.mock.calls.map(([, text]) => text)).toEqual(['r1', 'r3', 'v1', 'r4']);
  });

  test('when the game goes to the background, all values are stored at once, and no older value replaces them later', async () => {
    const { messenger, storage, onDevice } = createFilledStorage();
    storage.set('record', 'r1');
    storage.set('record', 'r2');
    messenger.hide();
    storage.set('version', 'v1');
    expect(onDevice()).toBe('r2 v1');
    await waitForPendingWork();
    expect(onDevice()).toBe('r2 v1');
  });

  test("if the device has no space for a record, its version isn't stored either, and storing fails until there is space", async () => {
    const { device, storage, onDevice } = createFilledStorage();
    const full = vi.spyOn(device, 'set').mockImplementation((key, value) => {
      if (key !== 'version') throw new Error('full');
      return Map.prototype.set.call(device, key, value);
    });
    storage.set('record', 'r1');
    storage.set('version', 'v1');
    await waitForPendingWork();
    expect([onDevice(), storage.get('record')]).toEqual(['r0 v0', 'r0']);
    expect(() => storage.set('record', 'r2')).toThrow();
    expect(() => storage.set('backup', 'b')).toThrow();
    full.mockRestore();
    storage.set('record', 'r3');
    expect(onDevice()).toBe('r3 v0');
  });
});

test('a package of the game reports its loading progress, and is requested again after a failure', async () => {
  const messenger = createMessenger();
  const packages = new Packages(messenger.api, {
    'res/a.ogg': { subpackage: 'lobby', name: 'res/a.ogg.mp3' },
  });
  messenger.setNetwork('none');
  await expect(packages.read('res/a.ogg')).rejects.toBeDefined();
  messenger.setNetwork('wifi');
  const came = vi.fn();
  expect(await packages.open('res/a.ogg', came)).toBe('lobby/res/a.ogg.mp3');
  expect(came).toHaveBeenCalled();
  await expect(packages.read('res/a.ogg')).resolves.toBeDefined();
});

test("a picture from another server is shown unless it is huge, and a huge one isn't loaded again", async () => {
  const readFile = vi.fn(async () => new ArrayBuffer(0));
  const { api } = createMessenger({ readFile });
  const files = new MessengerFiles(api, new Packages(api, {}));
  const { createImage } = api;
  const isShown = (url: string, side: number) => {
    api.createImage = () => Object.assign(createImage(), { width: side, height: side });
    return new Promise(done => files.image(url, source => done(Boolean(source)), vi.fn(), true));
  };
  expect(await isShown('https://heads.example/1', 640)).toBe(true);
  expect(await isShown('https://heads.example/2', 4000)).toBe(false);
  expect(await isShown('https://heads.example/2', 4000)).toBe(false);
  expect(readFile).toHaveBeenCalledTimes(2);
});

test('the messenger never gets more requests at once than it allows, and each request is answered', async () => {
  const replies: (() => void)[] = [];
  const send = () =>
    new Promise<{ status: number; bytes: ArrayBuffer }>(reply =>
      replies.push(() => reply({ status: 200, bytes: new ArrayBuffer(1) })),
    );
  const messenger = createMessenger({ send });
  const lane = new RequestLane();
  const request = { url: 'https://pictures.example/1', method: 'GET' } as const;
  const [success, fail] = [vi.fn(), vi.fn()];
  const abort = Array.from({ length: 14 }, () => lane.send(messenger.api, { ...request, success, fail }));
  abort[1]();
  abort[13]();
  for (let turn = 0; turn < 4; turn++) {
    await waitForPendingWork();
    for (const reply of replies.splice(0)) reply();
  }
  expect([success.mock.calls.length, fail.mock.calls.length, messenger.complaints]).toEqual([12, 1, []]);
});

describe('sound', () => {
  function createMusicPlayer(changes?: Partial<Hardware>) {
    const messenger = createMessenger(changes);
    const audio = new MessengerAudio(
      messenger.api,
      new Packages(messenger.api, { 'a.mp3': { subpackage: 'lobby' } }),
    );
    const player = audio.createPlayer(() => ({ start: 0.2, length: 60 }));
    Object.assign(player, { autoplay: true, loop: true, volume: 0.5, src: 'a.mp3' });
    const sounding = () => [...messenger.players].filter(each => each.isPlaying).map(each => each.src);
    return { messenger, audio, player, sounding };
  }

  test("music loops between its loop points in the messenger's audio mixer", async () => {
    const source = { connect() {}, start: vi.fn(), stop: vi.fn() };
    const fader = { gain: { value: 1 }, connect() {}, disconnect: vi.fn() };
    const mixer = {
      decodeAudioData: (bytes: unknown, decoded: (samples: unknown) => void) => decoded(bytes),
      createBufferSource: () => source,
      createGain: () => fader,
    };
    const { player, sounding } = createMusicPlayer({ createMixer: () => mixer as unknown as HostMixer });
    await waitForPendingWork();
    player.play();
    await waitForPendingWork();
    expect(source).toMatchObject({ loop: true, loopStart: 0.2, loopEnd: 60.2 });
    expect([source.start.mock.calls, fader.gain.value, sounding()]).toEqual([[[0, 0.2]], 0.5, []]);
    player.stop();
    // The music fades out before it stops.
    expect([fader.gain.value, source.stop.mock.calls]).toEqual([0, []]);
    await expect.poll(() => fader.disconnect.mock.calls.length).toBe(1);
    expect(source.stop).toHaveBeenCalledOnce();
  });

  test('without an audio mixer, music starts when its package is loaded, and plays on after a pause unless it was stopped', async () => {
    const { messenger, player, sounding } = createMusicPlayer();
    const awayAndBack = async () => {
      await waitForPendingWork();
      messenger.hide();
      messenger.show();
      await waitForPendingWork();
      return sounding();
    };
    expect(await awayAndBack()).toEqual(['lobby/a.mp3']);
    player.stop();
    expect(await awayAndBack()).toEqual([]);
  });

  test('the messenger silences the music during a video, and the game resumes it afterwards', async () => {
    let isMixerRunning = true;
    const mixer: Partial<HostMixer> = {
      // This phone can't decode the music, so a player of the messenger plays it. The mixer is interrupted, too.
      decodeAudioData: (_bytes, _decoded, failed) => failed(),
      suspend: () => {
        isMixerRunning = false;
      },
      resume: () => {
        isMixerRunning = true;
      },
    };
    const { messenger, sounding } = createMusicPlayer({ createMixer: () => mixer as HostMixer });
    const screen = messenger.screen as ScriptedScreen;
    screen.adOutcomes.rewarded = 'silent';
    const video = messenger.api.createRewardedVideoAd({ adUnitId: 'A' });
    await waitForPendingWork();
    const heard = [[isMixerRunning, ...sounding()]];
    await video.show();
    heard.push([isMixerRunning, ...sounding()]);
    screen.ads[0].finish();
    await waitForPendingWork();
    heard.push([isMixerRunning, ...sounding()]);
    expect(heard).toEqual([[true, 'lobby/a.mp3'], [false], [true, 'lobby/a.mp3']]);
  });

  test("a sound effect that can't be played still ends, and frees its audio player", async () => {
    const { messenger, audio, player } = createMusicPlayer({
      readFile: () => Promise.reject(new Error('missing')),
    });
    player.destroy();
    const ended = vi.fn();
    audio.play({ url: 'voice.mp3', kind: 'effect', loop: false, volume: 1 }, ended);
    await waitForPendingWork();
    expect([ended.mock.calls.length, messenger.players.size]).toEqual([1, 0]);
  });
});

describe('the keyboard', () => {
  function openKeyboard(keyboard: MessengerKeyboard, text = '') {
    const typed = vi.fn((value: string) => value.slice(0, 3));
    const closed = vi.fn(() => handle.close());
    const handle = keyboard.open({
      text,
      multiline: false,
      typed,
      closed,
    } as Partial<TextFieldRequest> as TextFieldRequest);
    return { typed, closed };
  }

  test("the input line of the messenger's keyboard shows only what the game's text field allows", () => {
    const { api, events } = createMessenger();
    const shown: (string | undefined)[] = [];
    events.keyboard.on(text => shown.push(text));
    openKeyboard(new MessengerKeyboard(api), '1');
    for (const value of ['12', '1234']) events.typed.send({ value });
    events.typingDone.send({ value: '123' });
    expect(shown).toEqual(['1', '123', undefined]);
  });

  test("late keyboard events for the previous text field don't change the next one", () => {
    vi.useFakeTimers();
    const { api, events } = createMessenger();
    const keyboard = new MessengerKeyboard(api);
    openKeyboard(keyboard);
    const { typed, closed } = openKeyboard(keyboard);
    // The phone confirms the unfinished word of the first field late, when the second field is already open. The second field
    // must ignore this word.
    events.typed.send({ value: '王' });
    vi.advanceTimersByTime(400);
    expect([typed.mock.calls, closed.mock.calls]).toEqual([[], []]);
    events.typed.send({ value: '1' });
    events.typingDone.send({ value: '1' });
    expect([typed.mock.calls, closed.mock.calls]).toEqual([[['1']], [[]]]);
    vi.useRealTimers();
  });
});
