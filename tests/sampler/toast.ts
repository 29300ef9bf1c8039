import { stage, tweens } from '../../src/engine/index.ts';
import { fui_Tips } from '../../src/game/view/fui/game.ts';

export function toast(words: string): void {
  const view = fui_Tips.createInstance();
  const { txtNotice, imgNotice } = view;
  txtNotice.text = words;
  imgNotice.width = txtNotice.textWidth + 64;
  imgNotice.x = (view.width - imgNotice.width) / 2;
  view.touchable = false;
  view.y = stage.height / 3;
  stage.addChild(view.displayObject);
  tweens.to(view, { y: view.y - 60 }, 200);
  tweens.to(view, { alpha: 0 }, 300, { delay: 1200, done: () => view.dispose() });
}
