import { trace, traceError } from '../../com/index.ts';
import { clock, type FileRequest, loader } from '../../engine/index.ts';
import { EventDef } from '../def/EventDef.ts';
import { GameDef } from '../def/GameDef.ts';
import { LoadDef } from '../def/LoadDef.ts';
import { LEVEL_UP_EFFECT_KINDS } from '../model/confvo/levelRows.ts';
import { AniMgr, skeletonFiles } from '../utils/AniMgr.ts';
import { ConfigMgr } from './ConfigMgr.ts';
import { EventMgr } from './event/EventMgr.ts';

const TOP_PRIORITY = { priority: 0 };
const LOBBY_FILES_MAX_WAIT_MS = 3000;

/** Loads the files that the start needs, and preloads files that the player will see soon. */
export class LoadMgr {
  private static _inst: LoadMgr | undefined;

  static get Inst(): LoadMgr {
    LoadMgr._inst ??= new LoadMgr();
    return LoadMgr._inst;
  }

  /** Resolves when all fonts have loaded, or after a font has failed twice. */
  fonts?: Promise<void>;

  /** Loads the files of the loading scene. The fonts are large, so they go on loading in the background. */
  async loadLoading(): Promise<void> {
    await this._loadWithTopPriority(LoadDef.RES_LOADING, 'LoadMgr::LoadLoading->加载异常');
    const loadFonts = () => loader.load(LoadDef.RES_FONTS, TOP_PRIORITY);
    // Retry once. Otherwise the game would show the phone's own font until the next start.
    this.fonts ??= loadFonts()
      .catch(loadFonts)
      .catch(error => traceError('LoadMgr::loadLoading->', error));
    trace('LoadMgr::loadLoading->加载完成');
    EventMgr.Inst.SendEvent(EventDef.RES_LOADINGOVER);
  }

  async loadGame(): Promise<void> {
    await this._loadWithTopPriority(LoadDef.RES_GAME, 'LoadMgr::Res_Game=>加载异常', true);
    // Wait for the fonts, because a text that is laid out too early keeps the wrong size.
    await this.fonts;
    EventMgr.Inst.SendEvent(EventDef.RES_GAMEOVER);
  }

  /** Preloads the lobby's background and the player's avatar. If they load slowly or fail, the start continues without them. */
  async loadLobby({ level, bgLevel }: { level?: unknown; bgLevel?: unknown }): Promise<void> {
    const files = skeletonFiles(AniMgr.urlRole(Math.min(Number(level) || 1, ConfigMgr.Inst.MaxLevel)));
    const landscape = ConfigMgr.Inst.GetSceneBgConfigById(Number(bgLevel) || 1);
    if (landscape) files.push({ url: this.getBgUrlByName(landscape.skin), kind: 'image' });
    const loading = loader
      .load(files, TOP_PRIORITY)
      .catch(error => traceError('LoadMgr::loadLobby->', error));
    await Promise.race([loading, clock.wait(LOBBY_FILES_MAX_WAIT_MS)]);
  }

  loadDynamic(): void {
    loader
      .load(skeletonFiles(LoadDef.Sk_juanzhou))
      .catch(error => traceError('LoadMgr::loadDynamic->', error));
  }

  /** Preloads the avatar and the animations that the player sees when they reach this level. */
  loadLevelAni(level: number): void {
    const config = ConfigMgr.Inst.GetLevelConfigByLevel(level);
    if (!config) return;
    const effects = ConfigMgr.Inst.GetLevelUpEffectById(config.LevelUpEffect);
    const names = LEVEL_UP_EFFECT_KINDS.flatMap(column => effects?.[column] || []);
    const files = [AniMgr.urlRole(level), ...names.map(name => AniMgr.urlLeveUpAni(name))].flatMap(
      skeletonFiles,
    );
    loader.load(files).then(
      () => trace('loadNextCar over', files),
      error => trace('loadNextCar error', error),
    );
  }

  getFiveCarById(id: string): string {
    return `${GameDef.PACKAGENAME}wufu_${id}`;
  }

  getBgUrlByName(name: string): string {
    return `${LoadDef.GAME_BG}${name}.jpg`;
  }

  private async _loadWithTopPriority(
    files: readonly FileRequest[],
    failure: string,
    stays = false,
  ): Promise<void> {
    try {
      await loader.load(files, { ...TOP_PRIORITY, stays });
    } catch (error) {
      traceError(failure, error);
      throw error;
    }
  }
}
