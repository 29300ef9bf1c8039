/*
 * Plays two scenes from end to end: the gallery of reached levels, and the rain of red packets
 * with its reward. The tests begin with a save, move on by taps and waits, and then compare what
 * is shown or stored. The rain has no fixed buttons for its packets, so playRain looks them up
 * among the display objects of the sky and sends pointer events to the engine.
 */
import { expect, test, vi } from 'vitest';
import { type HeadlessPlayer, play } from '../player/play.ts';
import { sleepOverNight, withoutBlessings } from '../player/steps.ts';

const LEVEL_LIST = 'garageSecen.list_car';
const CARD = 'garageSecen.carMessage';
const RAIN_AREA = 'redBagRainSecen.redBagContainer';

test('the gallery shows the levels that the player has reached, each with the companions won by then', async () => {
  // The companions 1, 2 and 3 were won at the levels 3, 12 and 9. At level 10 the card names
  // companion 3: level 12 is still ahead, and 9 is the latest one before 10.
  const wifes = [3, 12, 9].map((getLevel, index) => ({ id: index + 1, getLevel }));
  const player = await play({ save: { level: 10, wifes } });
  const tables = player.game.ConfigMgr.Inst;
  const card = () => [player.text(`${CARD}.t_name`), player.text(`${CARD}.t_type`)];
  await player.tap('lobbyscene.btn_garage', 1000);
  expect(card()).toEqual([tables.GetLevelConfigByLevel(10)!.name, tables.GetWifeConfigById(3)!.name]);
  // The list counts from 0, so index 9 is the player's level 10. Index 8 lies behind the player,
  // and index 10 hasn't been reached, which is why a tap on it only brings a message.
  expect([8, 9, 10].map(index => player.page(`${LEVEL_LIST}.${index}`, 'state'))).toEqual([0, 1, 2]);
  await player.tap(`${LEVEL_LIST}.10`);
  expect(player.words).toContain('未拥有');

  await player.scrollTo(LEVEL_LIST, '1');
  await player.tap(`${LEVEL_LIST}.1`);
  expect(player.sees(CARD)).toBe(false);
  await player.waitFor(CARD);
  // Index 1 is level 2, before the first companion was won at level 3, so the card says 无 and no
  // hero is shown.
  expect(card()).toEqual([tables.GetLevelConfigByLevel(2)!.name, '无']);
  expect(player.sees('garageSecen.carGround.hero1')).toBe(false);

  await player.tap('garageSecen.btn_question');
  await player.tap('winGameStrategy.btn_back');
  await player.tap('garageSecen.btn_back');
  expect([player.sees('lobbyscene'), player.stored.level]).toEqual([true, 10]);
});

test('while the app is under review, the gallery has no help button, because the help speaks of money', async () => {
  const player = await play({ before: (_run, game) => Object.assign(game.platform, { noMoney: true }) });
  await player.tap('lobbyscene.btn_garage');
  expect([player.sees(CARD), player.sees('garageSecen.btn_question')]).toEqual([true, false]);
});

/** Plays a rain of red packets, catches this many in the lower half of the screen, and opens the reward. */
async function playRain(player: HeadlessPlayer, catches: number): Promise<void> {
  const { input, hitTest } = player.run.engine;
  await player.open('RedBagRainScene');
  const sky = player.find(RAIN_AREA).displayObject;
  // A scene that is opened again must not still hold packets of the rain before.
  expect(sky.children).toEqual([]);
  await player.doubleTap('redBagRainSecen.readyComp', 2400);
  // Let the first packets fall out of the screen, so that their objects are reused for later packets.
  await player.advance(5000);
  for (let left = catches; !player.sees('winGetRedBag'); await player.advance(100)) {
    // A packet is caught only if a touch at its place would really hit a child of the sky, so
    // packets that are covered by something else are passed over.
    const packet = sky.children.find(({ x, y }) => y > 600 && hitTest(x, y).parent === sky);
    // The number of catches falls only when a packet is within reach. With 0 catches, or after the
    // last one, the loop just waits for the window with the reward.
    if (!packet || left-- <= 0) continue;
    input.handlePointer('down', packet.x, packet.y);
    input.handlePointer('up', packet.x, packet.y);
  }
  await player.advance(200);
  await player.tap('winGetRedBag', 1500);
  await player.tap('winHasGetRedBag.btn_sure');
}

test('a red-packet rain pays for each caught packet, at least one cent in all, and is counted as played when the player opens its reward', async () => {
  const player = withoutBlessings(await play({ save: { level: 8, currency: { RedBag: 1 } } }));
  const ads = vi.spyOn(player.game.QJCommonMgr.Inst, 'showInterstitial');
  await playRain(player, 12);
  // Twelve packets at one cent each raise 1 yuan to 1.12. The second rain has no catch but still
  // pays the minimum of one cent, which makes 1.13.
  expect(player.stored).toMatchObject({ dailyRedBagRainCount: 1, currency: { RedBag: 1.12 } });
  await playRain(player, 0);
  expect(player.stored).toMatchObject({ allRedBagRainCount: 2, currency: { RedBag: 1.13 } });
  expect(player.reports(202)).toEqual(['0.12 1', '0.01 2']);
  expect(ads.mock.calls.filter(([occasion]) => occasion === 4)).toHaveLength(2);
  expect(player.canTap('lobbyscene.btn_LevelUp')).toBe(true);
});

test("a red-packet rain that the player paid for yesterday and plays today doesn't use up one of today's", async () => {
  const player = await play({ save: { isRedBagRainPaid: true, dailyRedBagRainCount: 2 } });
  await sleepOverNight(player);
  await playRain(player, 0);
  // The 2 rains counted yesterday are back to 0 after the night. The paid rain uses up
  // isRedBagRainPaid instead of adding to the new day's count.
  expect(player.stored).toMatchObject({ dailyRedBagRainCount: 0, isRedBagRainPaid: false });
});

test('one start brings one rain of red packets, even if a new design still showed the start button afterwards', async () => {
  const player = await play({ save: { level: 8 } });
  await player.open('RedBagRainScene');
  await player.tap('redBagRainSecen.readyComp');
  await player.waitFor('winGetRedBag');
  // The tap is sent straight to the button's display object, so it arrives even when the button
  // can't be touched on the screen.
  player.find('redBagRainSecen.readyComp').displayObject.emit('tap');
  await player.advance(15_000);
  expect(player.stored.allRedBagRainCount).toBe(1);
});

test('a rain of red packets ends without a reward when the player leaves it for another scene', async () => {
  const player = await play();
  await player.open('RedBagRainScene');
  await player.tap('redBagRainSecen.readyComp', 4000);
  await player.open('LobbyScene');
  // Timers of the rain that outlived its scene would open the reward or count the rain during this
  // wait.
  await player.advance(12_000);
  expect([player.windows, player.stored.dailyRedBagRainCount]).toEqual([[], 0]);
});
