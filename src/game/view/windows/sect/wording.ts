import { plainName } from '../../../../ui/index.ts';
import { ConfigMgr } from '../../../control/ConfigMgr.ts';

export const sectNameOf = (id: number): string => ConfigMgr.Inst.GetSectConfigById(id)?.sect ?? '';

export const cleanName = (name: string): string => name.replace(/[&%]/g, '');

export const memberText = (sectId: number, name: string): string =>
  `[color=#CE3F35]${sectNameOf(sectId)}的${plainName(cleanName(name))}[/color]`;

export const newestFirst = <Entry extends { time: number }>(entries: readonly Entry[]): Entry[] =>
  [...entries].sort((a, b) => b.time - a.time);
