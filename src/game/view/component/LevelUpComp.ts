// Still to come.
export const LevelUpComp = {
  show: (_parent: unknown, _level: number, _lastLevel: number, done?: () => void) => done?.(),
};
