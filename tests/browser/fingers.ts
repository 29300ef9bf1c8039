import type { Page } from 'playwright-core';
import type { Point } from '../../src/engine/index.ts';

/** Real input of the browser, at points of the page. */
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
    // The browser confirms a move before the page has it, and time moved by hand would overtake it.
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

/** Where on the page a finger reaches an object, or a place that lies so many px of the stage lower. */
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
