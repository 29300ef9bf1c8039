// The host expects this script, which alone can read the data of the player's friends. The game doesn't show such data yet, so
// the script draws nothing.
declare const wx: { onMessage(listener: (message: { command?: string }) => void): void };

wx.onMessage(({ command }) => console.info('open data:', command));

export {};
