/** One part of the lobby's screen. Its constructor adds all listeners, and they are never removed. */
export interface LobbyPart {
  /** Runs whenever the lobby is shown. Redraws the part with the current data. */
  refresh?(): void;
  /** Runs once a second, even if another scene is on the screen. */
  tick?(): void;
}
