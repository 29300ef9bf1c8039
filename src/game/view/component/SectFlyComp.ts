// Still to come.
export const SectFlyComp = { show: (_sectId: number, done: () => void) => done() };
