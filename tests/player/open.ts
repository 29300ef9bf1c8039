import type { SceneClass, WindowClass } from '../../src/game/control/screens.ts';
import { ViewMgr } from '../../src/game/control/ViewMgr.ts';

const modules = import.meta.glob<Record<string, unknown>>(
  ['../../src/game/view/**/{Win*,winGM,CattleHelp,*Scene}.ts', '!../../src/game/view/**/*.test.ts'],
  { eager: true },
);

/** Shows any window or scene by the name of its class. */
export function open(name: string, record?: unknown): void {
  const module = Object.entries(modules).find(([path]) => path.endsWith(`/${name}.ts`))?.[1];
  if (!module) throw new Error(`There is no window or scene "${name}".`);
  if (module.default) ViewMgr.Inst.showWindow(module.default as WindowClass<unknown>, record);
  else ViewMgr.Inst.showScene(module[name] as SceneClass<unknown>, record);
}
