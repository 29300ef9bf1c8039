import { vi } from 'vitest';
import type { HeadlessPlayer } from './play.ts';

type EventName = keyof HeadlessPlayer['game']['EventDef'];

/** A list that grows by the name of each of these events that the game sends from now on. */
export function overhearEvents({ game }: HeadlessPlayer, ...names: EventName[]): string[] {
  const heard: string[] = [];
  for (const name of names) {
    // A number is the id of a mission or a companion, and tells which one is meant.
    const note = (...[data]: unknown[]) => heard.push(typeof data === 'number' ? `${name} ${data}` : name);
    game.EventMgr.Inst.AddListener(game.EventDef[name], note, heard);
  }
  return heard;
}

/** Gives the analytics reports with these ids that were made since, each as its id and values joined by spaces. */
export function overhearReports({ game }: HeadlessPlayer, ...ids: number[]): () => string[] {
  const { calls } = vi.spyOn(game.qj_common.tovik, 'reportEvent').mock;
  return () => calls.filter(([id]) => ids.includes(Number(id))).map(values => values.join(' '));
}

/** Gives the records with which windows were opened since. */
export function overhearWindows({ game }: HeadlessPlayer): () => unknown[] {
  const { calls } = vi.spyOn(game.ViewMgr.Inst, 'showWindow').mock;
  return () => calls.map(([, param]) => param);
}
