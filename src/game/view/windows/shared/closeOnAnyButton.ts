import type { Component } from '../../../../ui/index.ts';
import { Button } from '../../../../ui/index.ts';
import { QJCommonMgr } from '../../../control/game/QJCommonMgr.ts';

/**
 * Makes every button of a window close the window. For windows that only show a text, such as the rules of a game. If `clicks`
 * is set, the buttons make a clicking sound.
 */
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
