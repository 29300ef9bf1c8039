/** After this time, a request has been answered or has timed out. */
export const TIMEOUT_MS = 2500;
/** After this time, the reply to a request has come, and the reply to a follow-up request too. */
export const REPLY_MS = 300;

export const REFUSAL = { backend: 'refuses', order: { error: 7 } } as const;
export const NONSENSE = { backend: 'talks nonsense', order: 'nonsense' } as const;
export const SILENCE = { backend: 'is silent', order: 'nothing' } as const;
