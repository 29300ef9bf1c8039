import type { Component } from '../../../../ui/index.ts';
import { Button } from '../../../../ui/index.ts';
import { QJCommonMgr } from '../../../control/game/QJCommonMgr.ts';

/** Every button of a page of rules closes it. With `clicks` it adds a click to the sound of closing. */
export function closeOnAnyButton(
  page: { contentPane: Component; hide(): void },
  { clicks = false } = {},
): void {
  const close = () => {
    page.hide();
    if (clicks) QJCommonMgr.Inst.playButton();
  };
  for (const child of page.contentPane.children) if (child instanceof Button) child.onClick(close);
}
