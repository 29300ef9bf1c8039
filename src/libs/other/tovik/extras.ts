// The whole SDK, with additional parts for other games. Our game imports only `index.ts`, so that its script stays small.

import { PDD } from './ext/PDD.ts';
import { SecondEngineSuggestBar } from './ext/SecondEngineSuggestBar.ts';
import { EngineAtlasAnim, EngineAtlasAnimLoader } from './gif/EngineAtlasAnim.ts';
import { GifImage } from './gif/GifImage.ts';
import { GifReader } from './gif/GifReader.ts';
import { ImageCanvas } from './gif/ImageCanvas.ts';
import { lzw } from './gif/lzw.ts';
import { SecondEngineGifMovie } from './gif/SecondEngineGifMovie.ts';
import { ThirdEngineAtlasAnim } from './gif/ThirdEngineAtlasAnim.ts';
import { ThirdEngineGifMovie } from './gif/ThirdEngineGifMovie.ts';
import { tovik as core } from './index.ts';
import { Quiz } from './Quiz.ts';
import { Reward } from './Reward.ts';
import { EngineADGridUI } from './widgets/EngineADGridUI.ts';
import { EngineADListUI } from './widgets/EngineADListUI.ts';
import { EngineADSingleUI } from './widgets/EngineADSingleUI.ts';
import { ThirdEngineADGridUI } from './widgets/ThirdEngineADGridUI.ts';
import { ThirdEngineADListUI } from './widgets/ThirdEngineADListUI.ts';

/**
 * Copies the members of the core object into a new one, so `core` itself stays unchanged. The copy
 * is shallow: both objects hold the same classes, and state kept in those is shared. Names listed
 * after the spread win over core members of the same name. `SecondEngineSuggestBar` looks up its
 * engine only when an instance is created, so listing it here doesn't require that engine to be
 * present.
 */
export const tovik = {
  ...core,
  Quiz,
  Reward,
  ext: { SecondEngineSuggestBar, PDD },
  gif: {
    GifImage,
    GifReader,
    ImageCanvas,
    lzw,
    SecondEngineGifMovie,
    ThirdEngineGifMovie,
    EngineAtlasAnim,
    EngineAtlasAnimLoader,
    ThirdEngineAtlasAnim,
  },
  ui: { EngineADGridUI, EngineADListUI, EngineADSingleUI, ThirdEngineADGridUI, ThirdEngineADListUI },
};
