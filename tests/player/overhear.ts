import { vi } from 'vitest';
import type { HeadlessPlayer } from './play.ts';

type EventName = keyof HeadlessPlayer['game']['EventDef'];

/** A list that grows by the name of each of these events that the game sends from now on. */
export function overhearEvents({ game }: HeadlessPlayer, ...names: EventName[]): string[] {
  const heard: string[] = [];
  for (const name of names)
    game.EventMgr.Inst.AddListener(game.EventDef[name], () => heard.push(name), heard);
  return heard;
}

/** Gives the analytics reports with these ids that were made since, each as its id and values joined by spaces. */
export function overhearReports({ game }: HeadlessPlayer, ...ids: number[]): () => string[] {
  const { calls } = vi.spyOn(game.qj_common.tovik, 'reportEvent').mock;
  return () => calls.filter(([id]) => ids.includes(Number(id))).map(values => values.join(' '));
}
