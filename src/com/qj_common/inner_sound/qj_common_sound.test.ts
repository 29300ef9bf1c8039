import { afterEach, expect, test, vi } from 'vitest';
import { freshEngine } from '../../../engine/platform/headless/startHeadless.ts';

afterEach(() => vi.unstubAllGlobals());

async function startSound(ios = false) {
  const { host } = await freshEngine({ device: { ios }, files: () => ({ duration: 1000 }) });
  const { qj_common } = await import('../../index.ts');
  return { host, sound: qj_common.sound };
}

/** Stands in for the messenger and gives what its audio contexts are told, each under its number. */
function stubMessengerAudio(): string[] {
  const told: string[] = [];
  let made = 0;
  const createInnerAudioContext = () => {
    const number = ++made;
    const methods = ['play', 'stop', 'seek', 'destroy'].map(name => [
      name,
      () => told.push(`${name} ${number}`),
    ]);
    told.push(`create ${number}`);
    return Object.fromEntries(methods);
  };
  vi.stubGlobal('wx', { getSystemInfoSync: () => ({}), createInnerAudioContext });
  return told;
}

test('both switches start on, and each silences only its own kind', async () => {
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

test('music is muted at volume 0 and comes back; a looping effect can be stopped', async () => {
  const { host, sound } = await startSound();
  sound.playMusic('lobby.mp3', true, 0.8);
  sound.playSound('rain.wav', true);
  sound.setMusicVolume(0);
  expect(host.sounds.map(played => played.volume)).toEqual([0, 1]);
  sound.setMusicVolume(0.5);
  sound.stopSound('rain.wav');
  expect(host.sounds).toMatchObject([{ volume: 0.4, playing: true }, { playing: false }]);
});

test('an echo within two frames is dropped, and other sounds are not', async () => {
  const { host, sound } = await startSound();
  const playAll = () => ['click.wav', 'click.wav', 'coin.wav'].map(url => sound.playSound(url));
  playAll();
  await host.advance(17);
  playAll();
  await host.advance(17);
  sound.playSound('click.wav');
  expect(host.sounds.map(({ url }) => url)).toEqual(['click.wav', 'coin.wav', 'click.wav']);
});

test("on the messenger the music's context is kept until another piece plays", async () => {
  const told = stubMessengerAudio();
  const { sound } = await startSound();
  for (const url of ['lobby.mp3', 'lobby.mp3', 'sect.mp3']) sound.playMusic(url);
  expect(told).toEqual(['create 1', 'play 1', 'destroy 1', 'create 2']);
});

test.each([
  [false, 'stop 1'],
  [true, 'seek 1'],
])('on the messenger a repeated effect restarts its one context (iOS: %s)', async (ios, rewind) => {
  const told = stubMessengerAudio();
  const { host, sound } = await startSound(ios);
  sound.playSound('coin.wav');
  await host.advance(50);
  sound.playSound('coin.wav');
  expect(told).toEqual(['create 1', 'play 1', rewind, 'play 1']);
});
