import { clock, loader, sound } from '../../src/engine/index.ts';
import { LoadDef } from '../../src/game/def/LoadDef.ts';
import { musicLoops } from '../../src/game/def/musicLoops.ts';
import { SoundDef } from '../../src/game/def/SoundDef.ts';
import { gameBinder } from '../../src/game/view/fui/game.ts';
import { fui_loadingscene, loadingBinder } from '../../src/game/view/fui/loading.ts';
import { addPackage, uiConfig, uiRoot } from '../../src/ui/index.ts';
import { Lobby } from './Lobby.ts';

/** Long enough for people and tests to see the loading screen. */
const LOADING_SCREEN_MS = 1000;

/** Starts the sampler: a small scene with the game's UI components, but without the game's own code. */
export async function startSampler(): Promise<void> {
  uiConfig.modalLayerColor = 'rgba(0,0,0,0.9)';
  uiRoot.attach();

  await loader.load([...LoadDef.RES_FONTS, ...LoadDef.RES_LOADING]);
  addPackage(LoadDef.PKGNAME_LOADING);
  loadingBinder.bindAll();
  const loading = uiRoot.addChild(fui_loadingscene.createInstance());
  loading.setSize(uiRoot.width, uiRoot.height);

  await Promise.all([loader.load(LoadDef.RES_GAME), clock.wait(LOADING_SCREEN_MS)]);
  addPackage(LoadDef.PkgName_Game);
  gameBinder.bindAll();
  loading.dispose();
  new Lobby().enter();

  sound.loopPoints = musicLoops;
  sound.autoStopMusic = true;
  sound.playMusic(SoundDef.BGM);
}
