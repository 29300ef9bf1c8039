import type { Container, Texture, TextureSource } from '../pixi.ts';
import { platform } from '../platform/current.ts';

/** What most screens show never leaves the graphics card. */
export const permanentPictures = new WeakSet<TextureSource>();

/** Brings all that a node shows to the graphics card. Empty when all of it is there. */
export function uploadPictures(node: Container): Promise<void>[] {
  const { surface } = platform();
  const sources = new Set<TextureSource>();
  collect(node, sources);
  return [...sources].flatMap(source => surface?.uploadPicture(source) ?? []);
}

function collect(node: Container & { texture?: Texture }, sources: Set<TextureSource>): void {
  if (!node.visible) return;
  if (node.texture?.source) sources.add(node.texture.source);
  for (const child of node.children) collect(child, sources);
}
