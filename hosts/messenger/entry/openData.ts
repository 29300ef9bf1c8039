// The host runs this script apart from the game, as the only one that may read the friends' data. The game shows
// nothing of its friends yet, so it draws nothing; but the host gives no open-data context without it.
declare const wx: { onMessage(listener: (message: { command?: string }) => void): void };

wx.onMessage(({ command }) => console.info('open data:', command));

export {};
