/*
 * Checks what is audible on a headless host, which lists the sounds that were started, with their
 * current volumes. Each test calls `start` for its own engine and moves time forward with
 * `advance` where the result depends on it.
 */
import { expect, test, vi } from 'vitest';
import { freshEngine } from '../platform/headless/startHeadless.ts';

/**
 * Every URL gives a sound of 500 ms, except "missing", which has no file.
 */
async function start() {
  const { host, engine } = await freshEngine({
    files: url => (url === 'missing' ? undefined : { duration: 500 }),
  });
  const audible = () => host.sounds.filter(each => each.playing).map(each => `${each.url} ${each.volume}`);
  return { host, sound: engine.sound, audible };
}

test('new music replaces the old music, but effects overlap until stopEffect stops all copies', async () => {
  const { host, sound, audible } = await start();
  const done = vi.fn();
  sound.playMusic('lobby');
  sound.playMusic('sect');
  sound.playEffect('coin', { done });
  sound.playEffect('coin', { loop: true });
  expect(audible()).toEqual(['sect 1', 'coin 1', 'coin 1']);
  sound.stopEffect('coin');
  // This is four times the length of a sound, so even a late call of `done` would be noticed.
  await host.advance(2000);
  expect(audible()).toEqual(['sect 1']);
  expect(done).not.toHaveBeenCalled();
});

test('playing the same music again lets it go on, but starts it if it was stopped or could not be played', async () => {
  const { host, sound } = await start();
  const starts = (url: string) => host.sounds.filter(each => each.url === url).length;
  for (let asked = 0; asked < 3; asked++) sound.playMusic('lobby').volume = 0.5;
  // A single entry after three requests shows that the song was not started again.
  expect(host.sounds).toMatchObject([{ url: 'lobby', playing: true, volume: 0.5 }]);
  sound.stopMusic();
  sound.playMusic('lobby');
  expect(starts('lobby')).toBe(2);
  sound.playMusic('missing');
  // A channel learns through the clock that its sound has ended. Without this step, the failed
  // music would still count as playing.
  await host.advance(17);
  sound.playMusic('missing');
  expect(starts('missing')).toBe(2);
});

test.each([
  ['voice', 500],
  ['missing', 17],
  ['', 17],
])('the effect "%s" calls done once, after %i ms', async (url, length) => {
  const { host, sound } = await start();
  const done = vi.fn();
  sound.playEffect(url, { done });
  // Where the length is 17, this advances by 0 ms and shows that `done` doesn't run inside
  // `playEffect`.
  await host.advance(length - 17);
  expect(done).not.toHaveBeenCalled();
  await host.advance(17);
  expect(done).toHaveBeenCalledOnce();
});

test('music is silent in the background, and has its old volume when the game returns', async () => {
  const { host, sound, audible } = await start();
  sound.autoStopMusic = true;
  sound.playMusic('lobby').volume = 0.5;
  sound.musicVolume = 0.1;
  host.setForeground(false);
  // The song is still in the list of playing sounds, so it was silenced, not stopped.
  expect(audible()).toEqual(['lobby 0']);
  host.setForeground(true);
  expect(audible()).toEqual(['lobby 0.05']);
});

test('while the game is muted, all sounds are silent, even new ones, until every reason to mute it is gone', async () => {
  const { sound, audible } = await start();
  sound.playMusic('lobby').volume = 0.5;
  sound.mute('ad');
  sound.mute('pause');
  sound.playMusic('sect').volume = 0.5;
  sound.playEffect('coin');
  sound.musicVolume = 0.1;
  sound.unmute('ad');
  expect(audible()).toEqual(['sect 0', 'coin 0']);
  sound.unmute('pause');
  // The music volume that was set during the mute counts now: 0.5 * 0.1 = 0.05. It doesn't affect
  // the coin.
  expect(audible()).toEqual(['sect 0.05', 'coin 1']);
});
