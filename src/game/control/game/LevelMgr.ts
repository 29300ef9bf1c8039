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

/** Holds the table row of the player's level, and lets coins gather in the lobby's bowl as fast as that row says. */
export class LevelMgr {
  private static _inst: LevelMgr | undefined;

  static get Inst(): LevelMgr {
    LevelMgr._inst ??= new LevelMgr();
    return LevelMgr._inst;
  }

  private _config!: CarConfig;

  /** The table row of the player's level. It is set by `Init`, before any scene or window of the game opens. */
  get config(): CarConfig {
    return this._config;
  }

  get currency(): CurrencyDataVO {
    return record().currency;
  }

  /** The interval at which coins fall into the bowl, in milliseconds. */
  get coinPeriod(): number {
    return this._config.gold_speed * 1000;
  }

  Init(): void {
    // The game stands still in the background, so add the bowl's missing coins when the player returns.
    EventMgr.Inst.AddListener(EventDef.GAME_AWAKE, this.UpdateLevelData, this);
    this.UpdateLevelData();
    LoadMgr.Inst.loadLevelAni(record().level);
  }

  /** Loads the table row of the player's level, and adds the coins that have gathered in the bowl since it was last updated. */
  UpdateLevelData(): void {
    const { level } = record();
    // If the save record comes from a newer version of the game with more levels, use the highest level that this version has.
    this._config = ConfigMgr.Inst.GetLevelConfigByLevel(Math.min(level, ConfigMgr.Inst.MaxLevel))!;
    const away = Math.max(0, gameTime() - this.currency.LastTimeCoinTime);
    this._addBowlCoins(Math.floor(away / this.coinPeriod));
    LoadMgr.Inst.loadLevelAni(level + 1);
  }

  /** The lobby calls this when its animated coin has landed in the bowl. Adds the coins of one period, not only one coin. */
  addCoinByTime(): void {
    this._addBowlCoins(1);
  }

  checkIsMaxTimeCoin(): boolean {
    return this.currency.TimeCoin >= this._config.gold_limit;
  }

  /** Returns the URL of the scene's music, which depends on the player's level. */
  getBGMByScene(scene: BGMSceneType): string {
    return this._config ? LoadDef.GAME_SOUND + this._config[MUSIC_COLUMNS[scene]] : '';
  }

  /**
   * Sets how many coins are in the bowl, up to the level's limit. Doesn't store the record, because lost coins gather again by
   * themselves.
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

export function playMusicOf(scene: BGMSceneType): void {
  qj_common.sound.playMusic(LevelMgr.Inst.getBGMByScene(scene));
}
