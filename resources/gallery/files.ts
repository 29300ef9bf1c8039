import { loader, Node, Picture, Skeleton, SkeletonTemplate, stage } from '../../src/engine/index.ts';
import { getPackage, Image } from '../../src/ui/index.ts';
import type { Exhibit } from './Exhibit.ts';

/** Side length of the square for a picture or skeleton, in px. Three fit into a row. */
const CELL_SIZE = 212;

const nameOf = (path: string) => path.replace(/^.*\/|\.\w+$/g, '');
const folderOf = (path: string) => path.replace(/^res\/|\/[^/]*$/g, '');

/** Returns an exhibit for each picture of a UI package. */
export function pictureExhibits(packageName: string): Exhibit[] {
  const pack = getPackage(packageName);
  return Object.keys(pack.pictures).map(name => ({
    shelf: `pictures/${packageName}`,
    name,
    views() {
      const image = new Image(pack, { picture: name });
      image.url = `ui://${packageName}/${name}`;
      return [{ caption: name, node: image.displayObject }];
    },
  }));
}

/** Returns an exhibit for each skeleton, and for each picture that is a file of its own, such as landscapes and heads. */
export function fileExhibits(paths: string[]): Exhibit[] {
  return paths.flatMap(path => {
    if (path.endsWith('.sk')) return skeletonExhibit(path);
    return path.endsWith('.jpg') ? pictureFileExhibit(path) : [];
  });
}

function pictureFileExhibit(path: string): Exhibit {
  return {
    shelf: `pictures/${folderOf(path)}`,
    name: nameOf(path),
    async views() {
      const picture = new Picture(await loader.image(path));
      const scale = Math.min(1, CELL_SIZE / picture.width, stage.height / picture.height);
      picture.setSize(picture.width * scale, picture.height * scale);
      return [{ caption: nameOf(path), node: picture }];
    },
  };
}

function skeletonExhibit(path: string): Exhibit {
  // Each landscape has its own folder of effects, named "bg…". The gallery shows all of them together as "landscapes".
  const folder = folderOf(path).replace(/bg\w+$/, 'landscapes');
  const name = folder === folderOf(path) ? nameOf(path) : `${nameOf(folderOf(path))}/${nameOf(path)}`;
  return {
    shelf: `skeletons/${folder}`,
    name,
    async views() {
      const template = await SkeletonTemplate.load(path);
      const { animations } = template.armatures[0];
      return animations.map((animation, index) => ({
        caption: animations.length > 1 ? `${name}: ${animation.name}` : name,
        node: putInCell(new Skeleton(template), index),
      }));
    },
  };
}

function putInCell(skeleton: Skeleton, animation: number): Node {
  const { x, y, width, height } = skeleton.localBounds();
  skeleton.scale.set(Math.min(1, CELL_SIZE / Math.max(width, height)));
  skeleton.pivot.set(x + width / 2, y + height / 2);
  skeleton.position.set(CELL_SIZE / 2, CELL_SIZE / 2);
  skeleton.play(animation, { loop: true });
  const cell = new Node();
  cell.setSize(CELL_SIZE, CELL_SIZE);
  cell.addChild(skeleton);
  return cell;
}
