import './polyfills.ts';
import 'pixi.js/filters';
import 'pixi.js/unsafe-eval';

export {
  CanvasSource,
  ColorMatrixFilter,
  Container,
  DOMAdapter,
  ExtensionType,
  extensions,
  type GlTexture,
  Graphics,
  ImageSource,
  Matrix,
  Mesh,
  MeshGeometry,
  NineSliceSprite,
  Rectangle,
  RenderContainer,
  Sprite,
  Texture,
  TextureSource,
  Ticker,
  WebGLRenderer,
} from 'pixi.js';
