/** Converts a bargain's id to the number that the backend expects in the parameter `extId`. */
export const bargainExtId = (id: number): number => id + 100;
