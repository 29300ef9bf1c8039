import { expect, test, vi } from 'vitest';
import { play } from '../player/play.ts';

const LOBBY_BUTTON = 'lobbyscene.btn_LevelUp';

async function withCurtain() {
  const player = await play();
  const { LoadingCompent } = await import('../../src/game/view/component/LoadingCompent.ts');
  return { player, curtain: LoadingCompent.Inst };
}

test('the curtain between two scenes blocks taps from its first frame on, and stays closed until code opens it', async () => {
  const { player, curtain } = await withCurtain();
  curtain.gatherTogether();
  expect([player.canTap(LOBBY_BUTTON), curtain.isTogether]).toEqual([false, false]);
  await player.advance(5000);
  expect([player.canTap(LOBBY_BUTTON), curtain.isTogether]).toEqual([false, true]);

  const opened = vi.fn();
  curtain.disperse(opened);
  await player.advance(500);
  curtain.disperse();
  await player.advance(600);
  expect([player.canTap(LOBBY_BUTTON), curtain.isTogether]).toEqual([true, false]);
  expect(opened).toHaveBeenCalledOnce();
});

test.each(['when it begins to close', 'while it closes'])(
  'the curtain between two scenes closes completely before it opens, even if it is told to open %s',
  async how => {
    const { player, curtain } = await withCurtain();
    const closed = vi.fn(() => curtain.isTogether);
    curtain.gatherTogether(how === 'when it begins to close', closed);
    await player.advance(500);
    if (how === 'while it closes') curtain.disperse();
    await player.advance(1400);
    expect(closed).toHaveReturnedWith(true);
    expect(player.sees('loadingComp')).toBe(true);
    await player.advance(400);
    expect(player.sees('loadingComp')).toBe(false);
  },
);

test.each([
  { lateMs: 0, opensWithin: 200 },
  { lateMs: 2500, opensWithin: 3800 },
  { lateMs: 20_000, opensWithin: 6300 },
])(
  'a scene whose pictures take $lateMs ms to load stays covered until they are there, but for at most 5 s',
  async run => {
    const player = await play({ save: { level: 12 } });
    player.run.files.late.set('res/later/quiz.png', run.lateMs);
    await player.open('JudgeScene');
    const isCovered = () => !player.canTap('judgescene.btn_start');
    expect(isCovered()).toBe(run.lateMs > 0);
    await player.advance(run.opensWithin - 1500);
    expect(isCovered()).toBe(run.lateMs > 0);
    await player.advance(1500);
    expect(isCovered()).toBe(false);
  },
);
