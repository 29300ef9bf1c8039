import { vi } from 'vitest';
import type { HeadlessPlayer } from './play.ts';

type EventName = keyof HeadlessPlayer['game']['EventDef'];

/** Returns a list that grows from now on: whenever the game sends one of these events, the name of the event is added. */
export function overhearEvents({ game }: HeadlessPlayer, ...names: EventName[]): string[] {
  const heard: string[] = [];
  for (const name of names) {
    // Some events carry the id of a mission or companion. Add the id to the name.
    const note = (...[data]: unknown[]) => heard.push(typeof data === 'number' ? `${name} ${data}` : name);
    game.EventMgr.Inst.AddListener(game.EventDef[name], note, heard);
  }
  return heard;
}

/**
 * Records the analytics reports with these ids from now on. The returned function lists them, each as its id and values joined
 * by spaces.
 */
export function overhearReports({ game }: HeadlessPlayer, ...ids: number[]): () => string[] {
  const { calls } = vi.spyOn(game.qj_common.tovik, 'reportEvent').mock;
  return () => calls.filter(([id]) => ids.includes(Number(id))).map(values => values.join(' '));
}

/** Records the parameters of all windows that open from now on. The returned function lists them. */
export function overhearWindows({ game }: HeadlessPlayer): () => unknown[] {
  const { calls } = vi.spyOn(game.ViewMgr.Inst, 'showWindow').mock;
  return () => calls.map(([, param]) => param);
}
