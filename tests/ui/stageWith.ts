import type { HeadlessOptions } from '../../src/engine/platform/headless/HeadlessPlatform.ts';
import { freshEngine } from '../../src/engine/platform/headless/startHeadless.ts';
import type { ComponentData, PackageData, PictureData, UIObject } from '../../src/ui/index.ts';

const FRAME = 1000 / 60;

const picture = (width: number, height: number, more?: Partial<PictureData>): PictureData => ({
  atlas: 'atlas.png',
  frame: [0, 0, (width + 20) * 2, (height + 20) * 2],
  scale: 2,
  width,
  height,
  margin: 10,
  ...more,
});

export function packageOf(components: Record<string, ComponentData>): PackageData {
  return {
    id: 'pack0001',
    name: 'test',
    pictures: {
      red: picture(40, 40),
      绿: picture(80, 40),
      fill: picture(84, 26, { slice: { left: 26, right: 26, top: 0, bottom: 0 } }),
      frame: picture(92, 92, { slice: { left: 30, right: 30, top: 30, bottom: 30 } }),
    },
    styles: { body: { size: 20, fill: '#111111' }, gold: { size: 40, fill: ['#ffffff', '#ffcc00'] } },
    components,
  };
}

/** Starts a new engine and UI runtime with a small package, and puts the package's component `main` on the stage. */
export async function stageWith(
  components: { main: ComponentData } & Record<string, ComponentData>,
  options: HeadlessOptions = {},
) {
  const { host, engine } = await freshEngine({
    files: url => (url.includes('missing') ? undefined : { width: 400, height: 200 }),
    ...options,
  });
  const ui = await import('../../src/ui/index.ts');
  const atlas = engine.loader.image('atlas.png');
  await host.advance(100);
  await atlas;
  ui.addPackageData(packageOf(components));
  ui.uiRoot.attach();
  const main = ui.uiRoot.addChild(ui.createObject('test', 'main'));

  const child = <Child extends UIObject = UIObject>(name: string) => main.getChild<Child>(name)!;
  const tap = (object: UIObject) => host.tap(object.stageCenter().x, object.stageCenter().y);
  /** Presses and moves the finger evenly, frame by frame. Call `release` to lift the finger. */
  const drag = async (x: number, y: number, across: number, down: number, frames = 10) => {
    host.press(x, y);
    for (let frame = 1; frame <= frames; frame++) {
      await host.advance(FRAME);
      host.move(x + (across * frame) / frames, y + (down * frame) / frames);
    }
  };
  const release = () => host.release(engine.input.x, engine.input.y);
  return { host, engine, ui, main, child, tap, drag, release };
}
