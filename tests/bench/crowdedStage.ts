// Shows more objects than any screen of the game: a thousand turning sprites, forty animated figures, and fifty texts, ten of
// which change in each frame.
import {
  clock,
  loader,
  Picture,
  Skeleton,
  SkeletonTemplate,
  stage,
  startEngine,
  Text,
  timers,
} from '../../src/engine/index.ts';
import { createWebPlatform } from '../../src/engine/platform/web/WebPlatform.ts';
import { LoadDef } from '../../src/game/def/LoadDef.ts';
import { offerPlayer } from '../player/onPage.ts';

function scatter<Thing extends Picture | Skeleton | Text>(
  count: number,
  make: (index: number) => Thing,
): Thing[] {
  return Array.from({ length: count }, (_, index) => {
    const thing = stage.addChild(make(index));
    thing.position.set(Math.random() * stage.width, Math.random() * stage.height);
    return thing;
  });
}

const host = await createWebPlatform({ parent: document.body, halfSize: true });
startEngine(host);
loader.folders = { 'res/': '/res/' };
const [head, figure] = await Promise.all([
  loader.image('res/rankicon/1.jpg'),
  SkeletonTemplate.load('res/ani/role/role_14.sk'),
  loader.load(LoadDef.RES_FONTS),
]);

const sprites = scatter(1000, () => new Picture(head));
const figures = scatter(40, () => new Skeleton(figure));
const texts = scatter(50, index => new Text({ size: 28, edgeWidth: 3 }, { changing: index < 10 }));
for (const sprite of sprites) sprite.setSize(24, 24);
for (const text of texts) text.text = '修为精进 1280';
for (const skeleton of figures) {
  skeleton.scale.set(0.15);
  skeleton.play(0, { loop: true });
}

function move(): void {
  for (const sprite of sprites) sprite.rotation += 2;
  for (const text of texts.slice(0, 10)) text.text = String(clock.frame * 137);
}
timers.frameLoop(1, move, stage);
offerPlayer(host);
