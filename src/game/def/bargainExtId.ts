/** Returns the `extId` by which the backend knows that a video or an account binding belongs to this bargain. */
export const bargainExtId = (id: number): number => id + 100;
