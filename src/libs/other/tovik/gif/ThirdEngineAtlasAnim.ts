/*
 * Loads a picture and its description together, cuts the picture into sprite frames and plays them
 * as a looping clip on the caller's node. Errors are printed and then thrown again, so callers
 * still have to handle the rejection.
 */
import { type ThirdComponents, type ThirdNode, thirdEngine } from '../foreign/ThirdEngine.ts';
import { print } from '../log.ts';
import { rectanglesIn } from './frames.ts';

const CLIP_NAME = 'gifAnim';

/** Plays an animation on a `ThirdNode`. The animation repeats forever. */
export async function playAtlas(
  [pictureUrl, descriptionUrl]: [string, string],
  node: ThirdNode,
  framesPerSecond: number,
  order?: 'listed',
): Promise<ThirdComponents['animation']> {
  const engine = thirdEngine();
  try {
    const [picture, description] = await Promise.all([
      engine.loadTexture(pictureUrl),
      engine.loadJson(descriptionUrl),
    ]);
    const frames = rectanglesIn(description, order).map(cut => engine.createSpriteFrame(picture, cut));
    // The node can be destroyed while the files load, so it is checked after the wait and before a
    // component is added to it.
    if (!node.isValid) throw new Error('The node is gone.');
    const animation = node.addComponent('animation');
    animation.addClip({ name: CLIP_NAME, frames, framesPerSecond, loops: true });
    animation.play(CLIP_NAME);
    return animation;
  } catch (error) {
    print(error);
    throw error;
  }
}

export class ThirdEngineAtlasAnim {
  static getGifAnim(
    pictureUrl: string,
    descriptionUrl: string,
    node: ThirdNode,
  ): Promise<ThirdComponents['animation']> {
    return playAtlas([pictureUrl, descriptionUrl], node, 16);
  }
}
