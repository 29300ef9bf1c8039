// Simulates how fast a regular player gains levels, with the lobby's rules and with the average instead of each random amount.
// Leaves out the rewards of missions, the wheel, cash games, the sect and companions. Also leaves out the coins that other
// players plunder.
import { EShakeRewardType } from '../../src/game/def/EShakeRewardType.ts';
import { GameDef } from '../../src/game/def/GameDef.ts';
import { coinsInBowlAfter } from '../../src/game/utils/coinsInBowlAfter.ts';
import { NEW_PLAYER } from './conditions.ts';
import type { Tables } from './tables.ts';

export interface Arrival {
  level: number;
  /** Hours since the first start of the game, including the time without play. */
  hours: number;
  /** The first day is 1. */
  day: number;
}

type Session = { hour: number; minutes: number };

const FIRST_DAY: Session[] = [
  { hour: 12, minutes: 60 },
  { hour: 20, minutes: 20 },
];
const LATER_DAYS: Session[] = [
  { hour: 8, minutes: 20 },
  { hour: 12.5, minutes: 20 },
  { hour: 20, minutes: 20 },
];
const FIRST_START = FIRST_DAY[0].hour * 3600;
const LAST_DAY = 365;

/** How many seconds the player needs for each action. */
const SECONDS_FOR = { levelUp: 15, video: 35, betweenVideos: 90, shake: 6, bar: 3, airdrop: 20, waiting: 10 };
const COOL_DOWN = { bars: 8, seconds: 30 };
const FREE_AIRDROPS = 2;
/** The first shakes of a day always bring coins. */
const SHAKES_WITH_SURE_COINS = 2;
const MAX_VIDEOS_FOR_COINS = 50;

const mean = (numbers: number[]) => numbers.reduce((total, number) => total + number) / numbers.length;
const newDay = () => ({ shakes: 0, bars: 0, airdrops: 0, videos: 0 });

class Player {
  readonly arrivals: Arrival[] = [{ level: 1, hours: 0, day: 1 }];
  private level = 1;
  private coins = NEW_PLAYER.coins;
  private bowl = NEW_PLAYER.bowl;
  /** Seconds since the midnight before the first start. */
  private now = FIRST_START;
  private day = 1;
  private today = newDay();
  private nextVideo = 0;
  private nextBar = 0;

  constructor(
    private readonly tables: Tables,
    private readonly watchesVideos: boolean,
  ) {}

  private get row() {
    return this.tables.Car.rows[this.level - 1];
  }

  /** True on the highest level that can be reached. The last row only contains the price for a level-up that always fails. */
  get atTop(): boolean {
    return this.level === this.tables.Car.rows.length - 1;
  }

  playDay(day: number): void {
    this.day = day;
    this.today = newDay();
    this.signIn();
    for (const { hour, minutes } of day === 1 ? FIRST_DAY : LATER_DAYS) {
      const start = ((day - 1) * 24 + hour) * 3600;
      this.passTime(start - this.now);
      while (this.now < start + minutes * 60 && !this.atTop) this.playNext();
    }
  }

  private signIn(): void {
    const { Sign, SignExtra } = this.tables;
    const { type, num } = Sign.rows[(this.day - 1) % Sign.rows.length];
    if (type === 1) this.coins += num + (SignExtra.rows.find(row => this.level <= row.maxLv)?.extra ?? 0);
  }

  private passTime(seconds: number): void {
    this.now += seconds;
    this.bowl = coinsInBowlAfter(seconds / this.row.gold_speed, this.bowl, this.row);
  }

  private playNext(): void {
    this.emptyBowl();
    if (this.buyLevel() || this.videoForCoins() || this.tapBar() || this.shake() || this.airdrop()) return;
    this.passTime(SECONDS_FOR.waiting);
  }

  private watchVideo(): boolean {
    // On level 1, the guide is still running, which offers no videos.
    if (!this.watchesVideos || this.level === 1 || this.now < this.nextVideo) return false;
    this.nextVideo = this.now + SECONDS_FOR.betweenVideos;
    this.passTime(SECONDS_FOR.video);
    return true;
  }

  private emptyBowl(): void {
    const { bowl } = this;
    this.coins += bowl > this.row.gold_limit / 3 && this.watchVideo() ? bowl * 2 : bowl;
    this.bowl = 0;
  }

  private buyLevel(): boolean {
    const price = this.tables.Car.rows[this.level].gold_lv;
    if (this.coins < price) return false;
    this.level++;
    this.coins += (this.level > 2 ? this.row.gold_reward : 0) - price;
    this.arrivals.push({ level: this.level, hours: (this.now - FIRST_START) / 3600, day: this.day });
    this.passTime(SECONDS_FOR.levelUp);
    return true;
  }

  private videoForCoins(): boolean {
    if (this.today.videos === MAX_VIDEOS_FOR_COINS || !this.watchVideo()) return false;
    this.today.videos++;
    this.coins += this.row.gold_video;
    return true;
  }

  private tapBar(): boolean {
    if (this.today.bars === GameDef.ClickRewardMax_ByBtnGetCoin || this.now < this.nextBar) return false;
    this.today.bars++;
    this.coins += this.row.gold_click;
    this.passTime(SECONDS_FOR.bar);
    if (this.today.bars % COOL_DOWN.bars === 0) this.nextBar = this.now + COOL_DOWN.seconds;
    return true;
  }

  private shake(): boolean {
    if (this.today.shakes === GameDef.Shake_DailyCountMax) return false;
    const { shake, shake_rate, shake_reward } = this.row;
    const planned = shake_reward[EShakeRewardType.Coin] / GameDef.Shake_DailyCountMax;
    this.coins += shake * mean(shake_rate) * (this.today.shakes++ < SHAKES_WITH_SURE_COINS ? 1 : planned);
    this.passTime(SECONDS_FOR.shake);
    return true;
  }

  /** Takes a free airdrop. Skips later airdrops: they cost a video, and a video for coins pays more. */
  private airdrop(): boolean {
    if (this.today.airdrops === FREE_AIRDROPS) return false;
    this.today.airdrops++;
    this.coins += this.row.drop * mean(this.row.drop_rate);
    this.passTime(SECONDS_FOR.airdrop);
    return true;
  }
}

/**
 * Returns when a player reaches each level. They play for an hour at noon and for 20 minutes in the evening of the first day,
 * and then three times 20 minutes a day.
 */
export function simulateClimb(tables: Tables, watchesVideos: boolean): Arrival[] {
  const player = new Player(tables, watchesVideos);
  for (let day = 1; day <= LAST_DAY && !player.atTop; day++) player.playDay(day);
  return player.arrivals;
}
