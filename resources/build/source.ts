import { relative } from 'node:path';
import { fileURLToPath } from 'node:url';
import { ROOT } from './cache.ts';

/** A mistake in a source file. The message begins with the file and line where it can be corrected. */
export class SourceError extends Error {
  constructor(place: string, mistake: string) {
    super(`${place}: ${mistake}`);
    this.name = 'SourceError';
  }
}

/** Returns the file and line where something was declared. This is slow, so call it only to report a mistake. */
export type Place = () => string;

/** Returns a function that finds the file and line of the caller. Ignores callers whose paths begin with a text in `kit`. */
export function callerOutside(...kit: string[]): Place {
  const trace = new Error();
  return () => {
    const frames = [...(trace.stack ?? '').matchAll(/((?:file:\/\/)?(?:\/|\w:\\).+?):(\d+):\d+\)?$/gm)];
    const places = frames.map(([, file, line]) => {
      const path = relative(ROOT, file.startsWith('file:') ? fileURLToPath(file) : file);
      return `${path.replaceAll('\\', '/')}:${line}`;
    });
    const relays = ['resources/build/source.ts', ...kit];
    return places.find(place => !relays.some(start => place.startsWith(start))) ?? places[0];
  };
}
