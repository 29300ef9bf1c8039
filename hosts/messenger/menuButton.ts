/** The capsule with the host's menu and its way out, in points. It lies over every mini-game's upper right corner. */
export function menuButtonOn(screen: { screenWidth: number; statusBarHeight: number }) {
  const [width, height] = [87, 32];
  const [right, top] = [screen.screenWidth - 7, screen.statusBarHeight + 4];
  return { left: right - width, top, right, bottom: top + height, width, height };
}
