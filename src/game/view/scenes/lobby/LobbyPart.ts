/** One thing on the lobby's screen. It wires its taps and events when it is built, for the whole run. */
export interface LobbyPart {
  /** At every show of the lobby: draws what the save record and the managers say now. */
  refresh?(): void;
  /** Once a second, whichever scene is on screen. */
  tick?(): void;
}
