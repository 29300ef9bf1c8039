/** Returns the area of the host's menu button, in points. The button covers the upper right corner of every mini-game. */
export function menuButtonOn(screen: { screenWidth: number; statusBarHeight: number }) {
  const [width, height] = [87, 32];
  const [right, top] = [screen.screenWidth - 7, screen.statusBarHeight + 4];
  return { left: right - width, top, right, bottom: top + height, width, height };
}
