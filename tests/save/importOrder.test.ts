import { expect, test, vi } from 'vitest';

const CONTROL_FOLDER = '../../src/game/control/game';
const modules = import.meta.glob([
  '../../src/game/control/game/{GameMgr,GameDataMgr}.ts',
  '../../src/game/control/game/{state,fields,save}/*.ts',
  '!../../src/game/control/game/**/*.test.ts',
]);

test('the modules that manage the save record work, no matter which of them is imported first', async () => {
  expect(Object.keys(modules)).toContain(`${CONTROL_FOLDER}/state/RecordOwner.ts`);
  for (const load of Object.values(modules)) {
    vi.resetModules();
    await load();
    const { GameMgr } = await import('../../src/game/control/game/GameMgr.ts');
    const { GameDataMgr } = await import('../../src/game/control/game/GameDataMgr.ts');
    expect([GameMgr.Inst.canSave, typeof GameDataMgr.Inst.setSignTime]).toEqual([true, 'function']);
  }
});
