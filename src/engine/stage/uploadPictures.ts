import type { Container, Texture, TextureSource } from '../pixi.ts';
import { platform } from '../platform/current.ts';

/** Pictures that are never removed from the graphics card, because most screens show them. */
export const permanentPictures = new WeakSet<TextureSource>();

/**
 * Copies all pictures of a node and its children to the graphics card. Returns a promise for each picture that isn't there yet.
 */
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
