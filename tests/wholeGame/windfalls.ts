// Gives players what they could reach only by days of videos or much luck, because random taps would never get there.
import { NewPlayerCashOut } from '../../resources/tables/sources/money.ts';
import type { Patch } from '../../services/Players.ts';
import type { PlayerRecord } from '../../services/playerRecord.ts';
import type { HeadlessPlayer } from '../player/play.ts';
import { oneOf, sometimes } from './chance.ts';

// Use `Math.max`, so that no value falls. Otherwise, the game would conclude that the backend has paid the player.
const withAlmostFullPacket = ({ packetCents }: { packetCents: number }) => ({
  packetCents: Math.max(28, packetCents),
});
const withTriesAndVideos = (game: { packetCents: number; tries: number; videos: number }) => ({
  ...withAlmostFullPacket(game),
  tries: Math.max(20, game.tries),
  videos: Math.max(65, game.videos),
  hasWonToday: false,
});

const raiseEach = (counts: Record<string, number>, least: number) =>
  Object.fromEntries(Object.entries(counts).map(([id, count]) => [id, Math.max(least, count)]));

const WINDFALLS: ((now: PlayerRecord) => Patch<PlayerRecord>)[] = [
  ({ profile, cashOut }) => ({
    profile: { loginDays: profile.loginDays + 10 },
    cashOut: {
      videos: raiseEach(cashOut.videos, 300),
      ladderDays: raiseEach(cashOut.ladderDays, NewPlayerCashOut.rows.at(-1)!.days),
    },
  }),
  ({ cashOut }) => ({
    cashOut: {
      doubled: raiseEach(cashOut.doubled, 1),
      doubleDays: raiseEach(cashOut.doubleDays, oneOf([0, 30])),
      doubleVideos: raiseEach(cashOut.doubleVideos, oneOf([0, 300])),
    },
  }),
  ({ cashOut }) => ({ cashOut: withAlmostFullPacket(cashOut) }),
  ({ newcomer }) => ({ newcomer: { videos: newcomer.videos + 20, videosSinceDraw: 10 } }),
  ({ jackpot }) => ({ jackpot: { ...withAlmostFullPacket(jackpot), prizeCents: 88, isPrizeDrawn: false } }),
  ({ blessings: { gods, lastGods } }) => ({
    blessings: {
      gods: Math.max(gods, oneOf([1, 40])),
      lastGods: Math.max(lastGods, oneOf([1, 40])),
      isLastDrawn: false,
    },
  }),
  ({ quiz }) => ({ quiz: { ...withAlmostFullPacket(quiz), reward: { yuan: 1.5, from: 0, isTaken: false } } }),
  ({ sect }) => ({ sect: { ...withAlmostFullPacket(sect), points: 500 } }),
  ({ arcade: { cattle, pinball, turtle } }) => ({
    arcade: {
      cattle: withTriesAndVideos(cattle),
      pinball: withTriesAndVideos(pinball),
      turtle: withTriesAndVideos(turtle),
    },
  }),
];

/** Gives the player some of the gains in `WINDFALLS`, and sometimes a notice. The game finds them at its next start. */
export function grantWindfalls({ services, openid }: HeadlessPlayer): void {
  for (const windfall of WINDFALLS)
    if (sometimes(0.4)) services.setPlayer(openid, windfall(services.player(openid)));
  if (sometimes(0.2))
    services.setSwitches({
      notice_open: '1',
      notice_version: String(services.now()),
      notice_content: '新版本来了<dr>祝各位道友早日飞升',
      notice_reward: oneOf(['1_5000', '2_0.3', '']),
    });
}
