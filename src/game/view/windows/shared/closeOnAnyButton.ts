import type { Component } from '../../../../ui/index.ts';
import { Button } from '../../../../ui/index.ts';
import { QJCommonMgr } from '../../../control/game/QJCommonMgr.ts';

/** Makes all buttons of a window with rules close it. If `clicks` is set, the buttons make a clicking sound. */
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
