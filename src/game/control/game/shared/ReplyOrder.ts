/**
 * Recognizes outdated replies. If the game repeats a question before the first reply has arrived, that reply can arrive last.
 * It would then bring back an old state.
 */
export class ReplyOrder {
  private _lastAsked = 0;
  private _lastUsed = 0;

  /**
   * Call this when you send the question, and the returned function before you use the reply. It returns false if the reply to
   * a later question was already used.
   */
  ask(): () => boolean {
    const number = ++this._lastAsked;
    return () => {
      if (number < this._lastUsed) return false;
      this._lastUsed = number;
      return true;
    };
  }
}
