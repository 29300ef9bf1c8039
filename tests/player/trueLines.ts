import { readFileSync } from 'node:fs';
import { SourceMap } from 'node:module';

// Tests run the game as one bundled script. This maps stack traces back to the original files and lines.
const { prepareStackTrace } = Error;
let map: SourceMap | undefined;

Error.prepareStackTrace = (error, frames) =>
  prepareStackTrace!(error, frames).replace(
    /(file:\S*\/game-\d+\.mjs):(\d+):(\d+)/g,
    (_: string, script: string, line: string, column: string) => {
      map ??= new SourceMap(JSON.parse(readFileSync(new URL(`${script}.map`), 'utf8')));
      const place = map.findEntry(Number(line) - 1, Number(column) - 1);
      if (!('originalSource' in place)) return `${script}:${line}`;
      return `${place.originalSource}:${place.originalLine + 1}:${place.originalColumn + 1}`;
    },
  );
