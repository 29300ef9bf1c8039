import { spawnSync } from 'node:child_process';

/** Runs tools of `node_modules` one after the other, until one fails. */
export function runSteps(cwd: string, steps: string[][], env: NodeJS.ProcessEnv = {}): boolean {
  return steps.every(([tool, ...args]) => {
    const options = { cwd, env: { ...process.env, ...env }, shell: process.platform === 'win32' };
    return spawnSync(tool, args, { ...options, stdio: 'inherit' }).status === 0;
  });
}

/** The game compiles against classes that come out of the UI descriptions, so these are made first. */
export const COMPILE = [
  ['tsx', 'resources/build/main.ts', '--data'],
  ['tsc'],
  ['tsc', '-p', 'tsconfig.game.json'],
];
