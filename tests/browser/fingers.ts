import type { Page } from 'playwright-core';
import type { Point } from '../../src/engine/index.ts';

/** Sends real mouse or touch input to points of the page. */
export interface Finger {
  down(point: Point): Promise<unknown>;
  move(point: Point): Promise<unknown>;
  up(): Promise<unknown>;
}

export async function mouseOn({ mouse }: Page): Promise<Finger> {
  const move = ({ x, y }: Point) => mouse.move(x, y);
  return { down: point => move(point).then(() => mouse.down()), move, up: () => mouse.up() };
}

export async function touchOn(page: Page): Promise<Finger> {
  const session = await page.context().newCDPSession(page);
  const send = (type: 'touchStart' | 'touchMove' | 'touchEnd', ...touchPoints: Point[]) =>
    session.send('Input.dispatchTouchEvent', { type, touchPoints });
  return {
    down: point => send('touchStart', point),
    // Wait until the page has received the move. `send` alone doesn't wait for that.
    async move(point) {
      const next = await page.evaluateHandle(() => ({
        move: new Promise<void>(resolve => addEventListener('pointermove', () => resolve(), { once: true })),
      }));
      await send('touchMove', point);
      await next.evaluate(({ move }) => move);
    },
    up: () => send('touchEnd'),
  };
}

/** Returns where to touch the page to reach an object. `lower` moves the point down, in px of the game's stage. */
export function pointOnPage(page: Page, path: string, lower = 0): Promise<Point> {
  return page.evaluate(
    ({ path, lower }) => {
      const { x, y } = window.player.pointOf(path);
      const { left, top, width } = window.host.canvas.getBoundingClientRect();
      return { x: left + (x * width) / 720, y: top + ((y + lower) * width) / 720 };
    },
    { path, lower },
  );
}
