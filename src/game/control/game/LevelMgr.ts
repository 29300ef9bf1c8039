import { qj_common } from '../../../com/index.ts';
import { EventDef } from '../../def/EventDef.ts';
import { LoadDef } from '../../def/LoadDef.ts';
import { BGMSceneType } from '../../def/SoundDef.ts';
import type { CarConfig } from '../../model/confvo/CarConfig.ts';
import type { CurrencyDataVO } from '../../model/datavo/CurrencyDataVO.ts';
import { coinsInBowlAfter } from '../../utils/coinsInBowlAfter.ts';
import { ConfigMgr } from '../ConfigMgr.ts';
import { EventMgr } from '../event/EventMgr.ts';
import { LoadMgr } from '../LoadMgr.ts';
import { gameTime, record } from './save/access.ts';
import { debugCheck } from './save/debugCheck.ts';

const MUSIC_COLUMNS = {
  [BGMSceneType.lobby]: 'bgm_1',
  [BGMSceneType.garage]: 'bgm_2',
  [BGMSceneType.getWife]: 'bgm_3',
} as const;

/** Holds the table row of the player's level, and the coins that the lobby's bowl gathers at that row's rate. */
export class LevelMgr {
  private static _inst: LevelMgr | undefined;

  static get Inst(): LevelMgr {
    LevelMgr._inst ??= new LevelMgr();
    return LevelMgr._inst;
  }

  private _config!: CarConfig;

  /** Missing only before `Init`, which runs before any scene or window of the game. */
  get config(): CarConfig {
    return this._config;
  }

  get currency(): CurrencyDataVO {
    return record().currency;
  }

  /** In ms, from one coin of the bowl to the next. */
  get coinPeriod(): number {
    return this._config.gold_speed * 1000;
  }

  Init(): void {
    // No frame runs in the background, so that time is credited like the time between two runs.
    EventMgr.Inst.AddListener(EventDef.GAME_AWAKE, this.UpdateLevelData, this);
    this.UpdateLevelData();
    LoadMgr.Inst.loadLevelAni(record().level);
  }

  /** Takes the row of the current level and credits the whole periods since the bowl last changed. */
  UpdateLevelData(): void {
    const { level } = record();
    // A record may come from a version whose table has more levels.
    this._config = ConfigMgr.Inst.GetLevelConfigByLevel(Math.min(level, ConfigMgr.Inst.MaxLevel))!;
    const away = Math.max(0, gameTime() - this.currency.LastTimeCoinTime);
    this._addBowlCoins(Math.floor(away / this.coinPeriod));
    LoadMgr.Inst.loadLevelAni(level + 1);
  }

  /** A coin has landed in the bowl. */
  addCoinByTime(): void {
    this._addBowlCoins(1);
  }

  checkIsMaxTimeCoin(): boolean {
    return this.currency.TimeCoin >= this._config.gold_limit;
  }

  /** The address of the scene's music at the player's level; empty before `Init`. */
  getBGMByScene(scene: BGMSceneType): string {
    return this._config ? LoadDef.GAME_SOUND + this._config[MUSIC_COLUMNS[scene]] : '';
  }

  /**
   * Sets the coins in the bowl, at most the level's limit, and notes the time. The record isn't stored here, but with its next
   * other change: coins of the bowl that are lost until then gather again.
   */
  setBowlCoins(coins: number): void {
    const limit = this._config?.gold_limit;
    debugCheck(Number.isFinite(coins), 'TimeCoin type error');
    debugCheck(limit !== undefined, 'GameDataMgr::TimeCoin,error');
    this.currency.TimeCoin = Math.min(coins, limit ?? coins);
    this.currency.LastTimeCoinTime = gameTime();
    EventMgr.Inst.SendEvent(EventDef.GAME_TIMECOINCHANGE);
  }

  private _addBowlCoins(periods: number): void {
    this.setBowlCoins(coinsInBowlAfter(periods, this.currency.TimeCoin, this._config));
  }
}

/** The scene's music at the player's level. */
export function playMusicOf(scene: BGMSceneType): void {
  qj_common.sound.playMusic(LevelMgr.Inst.getBGMByScene(scene));
}
