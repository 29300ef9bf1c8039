import { qj_common } from '../../../com/index.ts';
import { timers } from '../../../engine/index.ts';
import { EventDef } from '../../def/EventDef.ts';
import { LoadDef } from '../../def/LoadDef.ts';
import { BGMSceneType, SoundDef } from '../../def/SoundDef.ts';
import type { CarConfig } from '../../model/confvo/CarConfig.ts';
import type { CurrencyDataVO } from '../../model/datavo/CurrencyDataVO.ts';
import { ConfigMgr } from '../ConfigMgr.ts';
import { EventMgr } from '../event/EventMgr.ts';
import { LoadMgr } from '../LoadMgr.ts';
import { type Lobby, screens } from '../screens.ts';
import { ViewMgr } from '../ViewMgr.ts';
import { GameDataMgr } from './GameDataMgr.ts';
import { gameTime, record } from './save/access.ts';

/** The count of landed coins that the lobby draws as a full bowl. */
export const FULL_BOWL = 100;
/** What landing coins sound like, in turn. */
const CLINKS = [SoundDef.COIN1, SoundDef.COIN1B, SoundDef.COIN1C];
const MUSIC_COLUMNS = {
  [BGMSceneType.lobby]: 'bgm_1',
  [BGMSceneType.garage]: 'bgm_2',
  [BGMSceneType.getWife]: 'bgm_3',
} as const;

/** Holds the table row of the player's level, and fills the lobby's bowl at that row's rate. */
export class LevelMgr {
  private static _inst: LevelMgr | undefined;

  static get Inst(): LevelMgr {
    LevelMgr._inst ??= new LevelMgr();
    return LevelMgr._inst;
  }

  private _config!: CarConfig;
  private _sinceLastCoin = 0;

  /** Missing only before `Init`, which runs before any scene or window of the game. */
  get config(): CarConfig {
    return this._config;
  }

  get currency(): CurrencyDataVO {
    return record().currency;
  }

  private get _period(): number {
    return this._config.gold_speed * 1000;
  }

  Init(): void {
    timers.frameLoop(1, this.UpdateFrame, this);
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
    GameDataMgr.Inst.TimeCoin += Math.floor(away / this._period) * this._config.gold_output;
    LoadMgr.Inst.loadLevelAni(level + 1);
  }

  /** Has the lobby throw one coin a period, also while another scene is on screen. */
  UpdateFrame(elapsed: number): void {
    this._sinceLastCoin += elapsed;
    const lobby = ViewMgr.Inst.getScene(screens.LobbyScene);
    if (!this._config || !lobby) return;
    const period = this._period;
    const isFull = this.checkIsMaxTimeCoin();
    lobby.UpdateTimeCoinProgress(isFull ? period : this._sinceLastCoin, period);
    if (this._sinceLastCoin < period) return;
    this._sinceLastCoin = 0;
    if (isFull) drawHeap(lobby, FULL_BOWL);
    else lobby.parabolaCoin();
  }

  /** A thrown coin has landed. */
  addCoinByTime(): void {
    if (!this._config) return;
    GameDataMgr.Inst.TimeCoin += this._config.gold_output;
    const lobby = ViewMgr.Inst.getScene(screens.LobbyScene);
    if (!lobby) return;
    lobby.checkTimeCoinGuide();
    const isFull = this.checkIsMaxTimeCoin();
    drawHeap(lobby, isFull ? FULL_BOWL : lobby.showJumpSkeCount + 1);
    if (!isFull && ViewMgr.Inst.isInSight(screens.LobbyScene))
      qj_common.sound.playSound(CLINKS[lobby.showJumpSkeCount % CLINKS.length]);
  }

  checkIsMaxTimeCoin(): boolean {
    return this.currency.TimeCoin >= this._config.gold_limit;
  }

  /** The address of the scene's music at the player's level; empty before `Init`. */
  getBGMByScene(scene: BGMSceneType): string {
    return this._config ? LoadDef.GAME_SOUND + this._config[MUSIC_COLUMNS[scene]] : '';
  }
}

/** The scene's music at the player's level. */
export function playMusicOf(scene: BGMSceneType): void {
  qj_common.sound.playMusic(LevelMgr.Inst.getBGMByScene(scene));
}

function drawHeap(lobby: Lobby, landedCoins: number): void {
  lobby.showJumpSkeCount = landedCoins;
  lobby.updataTimeCoinState();
}
