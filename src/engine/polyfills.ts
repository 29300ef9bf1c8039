// PixiJS reads these while it loads; Node 20 and the mini-game host lack some of them.
const scope = globalThis as Record<string, unknown>;
scope.navigator ??= { userAgent: '' };
scope.Intl ??= {};
