/** A bargain among the codes that a video or a binding carries to the backend. */
export const bargainExtId = (id: number): number => id + 100;
