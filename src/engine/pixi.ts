import './polyfills.ts';
import 'pixi.js/filters';
import 'pixi.js/unsafe-eval';

export {
  CanvasSource,
  ColorMatrixFilter,
  Container,
  DOMAdapter,
  Graphics,
  ImageSource,
  Matrix,
  NineSliceSprite,
  Rectangle,
  RenderContainer,
  Sprite,
  Texture,
  TextureSource,
  Ticker,
  WebGLRenderer,
} from 'pixi.js';
