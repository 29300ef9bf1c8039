import { afterEach, expect, test, vi } from 'vitest';
import { freshEngine } from '../../../engine/platform/headless/startHeadless.ts';

afterEach(() => vi.unstubAllGlobals());

async function startSound(ios = false) {
  const { host } = await freshEngine({ device: { ios }, files: () => ({ duration: 1000 }) });
  const { qj_common } = await import('../../index.ts');
  return { host, sound: qj_common.sound };
}

/** Replaces the messenger with a stub. Returns the log of all calls to its audio players, each with the player's number. */
function stubMessengerAudio(): string[] {
  const calls: string[] = [];
  let made = 0;
  const createInnerAudioContext = () => {
    const number = ++made;
    const methods = ['play', 'stop', 'seek', 'destroy'].map(name => [
      name,
      () => calls.push(`${name} ${number}`),
    ]);
    calls.push(`create ${number}`);
    return Object.fromEntries(methods);
  };
  vi.stubGlobal('wx', { getSystemInfoSync: () => ({}), createInnerAudioContext });
  return calls;
}

test('music and sound effects are on at first, and each has its own switch', async () => {
  const { host, sound } = await startSound();
  const playBoth = (name: string) => {
    sound.playMusic(`${name}.mp3`);
    sound.playSound(`${name}.wav`);
  };
  playBoth('a');
  sound.bgmState = 0;
  playBoth('b');
  sound.bgmState = 1;
  sound.soundState = 0;
  playBoth('c');
  expect(host.sounds.map(({ url, loop }) => [url, loop])).toEqual([
    ['a.mp3', true],
    ['a.wav', false],
    ['b.wav', false],
    ['c.mp3', true],
  ]);
});

test('music at volume 0 can be turned up again, and a looping sound effect can be stopped', async () => {
  const { host, sound } = await startSound();
  sound.playMusic('lobby.mp3', true, 0.8);
  sound.playSound('rain.wav', true);
  sound.setMusicVolume(0);
  expect(host.sounds.map(played => played.volume)).toEqual([0, 1]);
  sound.setMusicVolume(0.5);
  sound.stopSound('rain.wav');
  expect(host.sounds).toMatchObject([{ volume: 0.4, playing: true }, { playing: false }]);
});

test('the same sound is not repeated within 30 ms, but a different sound plays', async () => {
  const { host, sound } = await startSound();
  const playAll = () => ['click.wav', 'click.wav', 'coin.wav'].map(url => sound.playSound(url));
  playAll();
  await host.advance(17);
  playAll();
  await host.advance(17);
  sound.playSound('click.wav');
  expect(host.sounds.map(({ url }) => url)).toEqual(['click.wav', 'coin.wav', 'click.wav']);
});

test('in the messenger, the same audio player is used until different music starts', async () => {
  const told = stubMessengerAudio();
  const { sound } = await startSound();
  for (const url of ['lobby.mp3', 'lobby.mp3', 'sect.mp3']) sound.playMusic(url);
  expect(told).toEqual(['create 1', 'play 1', 'destroy 1', 'create 2']);
});

test.each([
  [false, 'stop 1'],
  [true, 'seek 1'],
])('in the messenger, repeating a sound effect restarts its audio player (iOS: %s)', async (ios, rewind) => {
  const told = stubMessengerAudio();
  const { host, sound } = await startSound(ios);
  sound.playSound('coin.wav');
  await host.advance(50);
  sound.playSound('coin.wav');
  expect(told).toEqual(['create 1', 'play 1', rewind, 'play 1']);
});
