/*
 * Sends the player's character from one landscape to the next and checks that the ride always
 * reaches its end, even when animations or the new picture are missing or late. `ascend` does the
 * ride and the checks that all these tests share, and the tests add what is special to their
 * landscape or trouble. The last test is about the gift window, the same one that opens after a
 * ride.
 */
import { expect, test } from 'vitest';
import { type HeadlessPlayer, play } from '../player/play.ts';
import { withoutBlessings } from '../player/steps.ts';
import { BOWL, LEVEL_UP, PACKET } from './steps.ts';

const ASCEND_BUTTON = 'lobbyscene.btn_upall';
const AVATAR = 'lobbyscene.comp_role.roleComp';
const GIFT_WINDOWS = ['winFlyGetCoinOrRed'];
const CONTROLS = [
  LEVEL_UP,
  BOWL,
  PACKET,
  'lobbyscene.btn_mission',
  'lobbyscene.btn_sect',
  'lobbyscene.btn_levelReward',
];
/** The numbers of the landscapes from which the player's character rides up: on a crane, and later on a lotus. */
const [CRANE_BG_LEVEL, LOTUS_BG_LEVEL] = [1, 2];

/**
 * Rides to the next landscape. Checks that the lobby's controls leave the screen meanwhile, and that they come back. Returns
 * the windows that open afterwards.
 */
async function ascend(player: HeadlessPlayer): Promise<string[]> {
  // The rider, its place and the places of the controls are recorded before the tap, because the
  // ride moves them all and must put them back.
  const rider = player.find('lobbyscene.feisheng.roleComp');
  const home = rider.stageCenter();
  const controls = CONTROLS.map(path => player.find(path));
  const places = () => controls.map(control => control.stageCenter());
  const designed = places();
  await player.tap(ASCEND_BUTTON);
  expect(player.canTap(LEVEL_UP)).toBe(false);
  await player.waitFor('loadingComp');
  const { height } = player.find('lobbyscene');
  // Lists the controls that still overlap the stage, which is 720 wide and as high as the lobby.
  // None may be left.
  expect(
    controls.filter(control => {
      const { x, y, width, height: tall } = control.stageBounds();
      return x + width > 0 && x < 720 && y + tall > 0 && y < height;
    }),
  ).toEqual([]);
  // The rider's lower edge is above the top of the stage, so it has left the screen completely.
  expect(rider.stageBounds().y + rider.height * rider.scaleY).toBeLessThan(0);
  // Once this mask is gone, the ride is over and the avatar has taken the rider's place. The
  // controls get another 5 s to return and the gift window to open.
  await player.waitFor(() => !player.sees('lobbyscene.touchmaskByUpCar'));
  expect(rider.stageCenter().x).toBeCloseTo(home.x);
  expect([player.sees(AVATAR), player.sees('lobbyscene.feisheng')]).toEqual([true, false]);
  await player.advance(5000);
  expect(places()).toEqual(designed);
  return player.windows;
}

test.each([
  { bgLevel: CRANE_BG_LEVEL, stageHeight: 1280 },
  { bgLevel: LOTUS_BG_LEVEL, stageHeight: 1600 },
])(
  "the player's character can ride up from landscape $bgLevel to the next one",
  async ({ bgLevel, stageHeight }) => {
    const player = await play({ save: { level: 9, bgLevel }, stageHeight });
    expect(await ascend(player)).toEqual(GIFT_WINDOWS);
    expect(player.stored.bgLevel).toBe(bgLevel + 1);
    expect(player.find('lobbyscene.comp_bg.loader')).toHaveProperty('url', `res/bg/bg00${bgLevel + 1}.jpg`);
    const { loader } = await import('../../src/engine/index.ts');
    const keepsFormer = Boolean(loader.getImage(`res/bg/bg00${bgLevel}.jpg`));
    // The picture of landscape 1 stays loaded after the ride, while that of landscape 2 is
    // released.
    expect(keepsFormer).toBe(bgLevel === 1);
    // The button offers another ride in landscape 2, but has a different label from landscape 3
    // on.
    expect(player.text(ASCEND_BUTTON)).toBe(bgLevel === CRANE_BG_LEVEL ? '飞升' : '选仙友');
  },
);

test.each([
  { bgLevel: CRANE_BG_LEVEL, trouble: 'are missing', lateMs: 0 },
  { bgLevel: LOTUS_BG_LEVEL, trouble: 'are missing', lateMs: 0 },
  { bgLevel: CRANE_BG_LEVEL, trouble: 'load ten minutes late', lateMs: 600_000 },
  { bgLevel: LOTUS_BG_LEVEL, trouble: 'load ten minutes late', lateMs: 600_000 },
])(
  'the character gets from landscape $bgLevel to the next one even if the animations of the ride $trouble',
  async row => {
    const player = await play({ save: { level: 9, bgLevel: row.bgLevel } });
    // The animations are made late or broken before the ride starts. A delay of ten minutes is far
    // longer than the ride may take, so `ascend` succeeds only if the game goes on without them.
    for (const name of ['guangzhu', 'guang_feisheng', 'lianhua', 'n1']) {
      const file = `res/ani/${name}.sk`;
      if (row.lateMs) player.run.files.late.set(file, row.lateMs);
      else player.run.files.broken.add(file);
    }
    expect(await ascend(player)).toEqual(GIFT_WINDOWS);
  },
);

test.each([3000, 5000])(
  'the player reaches the next landscape even if its picture takes %i ms to load',
  async lateMs => {
    const player = await play({ save: { level: 3 } });
    player.run.files.late.set('res/bg/bg002.jpg', lateMs);
    expect(await ascend(player)).toEqual(GIFT_WINDOWS);
    expect(player.sees('loadingComp')).toBe(false);
    expect(player.find('lobbyscene.comp_bg.loader')).toHaveProperty('url', 'res/bg/bg002.jpg');
  },
);

test("the video for a gift pays even if the player has closed the gift's window, and the next gift stays open", async () => {
  const player = withoutBlessings(await play());
  // The slow video is still running when its window is closed and a second window of the same kind
  // opens.
  player.screen.adOutcomes.rewarded = 'slow';
  await player.open('WinFlyGetCoinOrRed', {});
  await player.tap('winFlyGetCoinOrRed.btn_getCoin');
  await player.tap('winFlyGetCoinOrRed.btn_back');
  await player.open('WinFlyGetCoinOrRed', {});
  await player.waitFor(() => player.stored.endVideoCount);
  // This tap needs the second window, so it also proves that the end of the first video hasn't
  // closed it. The coins of the first video are shown afterwards.
  await player.tap('winFlyGetCoinOrRed.btn_back');
  await player.waitFor('winGetCoin');
});
