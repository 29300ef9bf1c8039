/** A request has been answered or given up by then. */
export const TIMEOUT_MS = 2500;
/** An answer, and that to the request which follows it, have come by then. */
export const REPLY_MS = 300;

export const REFUSAL = { backend: 'refuses', order: { error: 7 } } as const;
export const NONSENSE = { backend: 'talks nonsense', order: 'nonsense' } as const;
export const SILENCE = { backend: 'is silent', order: 'nothing' } as const;
