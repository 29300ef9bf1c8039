// The host runs this script separately from the game. Only this script can read the data of the player's friends. The game
// doesn't show such data yet, so the script draws nothing. But it must exist, because the host otherwise offers no open-data
// context.
declare const wx: { onMessage(listener: (message: { command?: string }) => void): void };

wx.onMessage(({ command }) => console.info('open data:', command));

export {};
