// Still to come.
export const LoadingCompent = { gatherTogether: (_opensAgain: boolean, done?: () => void) => done?.() };
