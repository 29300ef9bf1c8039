import { relative } from 'node:path';
import { fileURLToPath } from 'node:url';
import { ROOT } from './cache.ts';

/** A mistake in a source, told with the place where it can be mended. */
export class SourceError extends Error {
  constructor(place: string, mistake: string) {
    super(`${place}: ${mistake}`);
    this.name = 'SourceError';
  }
}

/** Where something was declared. Asking is slow, so it is left until there is a mistake to report. */
export type Place = () => string;

/** The place of the nearest caller outside `kit`: the files (by the start of their path) that only relay. */
export function callerOutside(...kit: string[]): Place {
  const trace = new Error();
  return () => {
    const frames = [...(trace.stack ?? '').matchAll(/((?:file:\/\/)?(?:\/|\w:\\)[^()\n]+?):(\d+):\d+/g)];
    const places = frames.map(([, file, line]) => {
      const path = relative(ROOT, file.startsWith('file:') ? fileURLToPath(file) : file);
      return `${path.replaceAll('\\', '/')}:${line}`;
    });
    const relays = ['resources/build/source.ts', ...kit];
    return places.find(place => !relays.some(start => place.startsWith(start))) ?? places[0];
  };
}
