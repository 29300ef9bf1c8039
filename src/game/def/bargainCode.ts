/** A bargain among the codes that a video or a binding carries to the backend. */
export const bargainCode = (id: number): number => id + 100;
