/*
 * Runs build jobs in child processes, at most eight at a time and fewer on a machine with less
 * parallelism. A job first gets a place, then a process, preferably one that has already worked
 * for the same family. After the job, the process returns to the idle list, and its place goes to
 * the next waiting job.
 */
import { type ChildProcess, fork } from 'node:child_process';
import { availableParallelism } from 'node:os';
import { join } from 'node:path';
import { ROOT } from './cache.ts';
import type { Family } from './families.ts';
import type { Job, Outcome } from './worker.ts';

interface Worker {
  process: ChildProcess;
  loaded: Set<Family>;
}

const MAX_WORKERS = Math.min(8, availableParallelism());

/**
 * Makes resources in several processes, which start when they are needed. It uses processes because threads can't load
 * TypeScript on Node 20.
 */
export class WorkerPool {
  private idle: Worker[] = [];
  private waiting: (() => void)[] = [];
  private busy = 0;
  private closed = false;

  /** Starts processes in advance, so that the next jobs begin sooner. */
  warmUp(count: number): this {
    while (this.idle.length < count) this.idle.push(startWorker());
    return this;
  }

  async run(job: Job): Promise<void> {
    // A job that had to wait doesn't raise `busy`, because it takes over the place of the job that
    // has just finished.
    if (this.busy < MAX_WORKERS) this.busy++;
    else await new Promise<void>(resolve => this.waiting.push(resolve));
    const worker = this.takeWorker(job.family);
    const { failure } = await runJob(worker.process, job);
    // Release the process before throwing. Otherwise a failed job would keep its place, and
    // waiting jobs could hang.
    this.releaseWorker(worker);
    if (failure) throw new Error(failure);
  }

  /** Ends all idle processes. Busy processes finish their jobs first. */
  close(): void {
    this.closed = true;
    for (const worker of this.idle.splice(0)) worker.process.kill();
  }

  private takeWorker(family: Family): Worker {
    const warm = this.idle.findIndex(worker => worker.loaded.has(family));
    // If no idle process knows the family, `warm` is -1 and the first idle one is taken. If none
    // is idle, `splice` returns an empty array and a new process starts.
    const worker = this.idle.splice(Math.max(0, warm), 1)[0] ?? startWorker();
    worker.loaded.add(family);
    return worker;
  }

  private releaseWorker(worker: Worker): void {
    const next = this.waiting.shift();
    // After `close`, a process is still kept while jobs wait. A process that has died is no longer
    // connected, so it isn't reused.
    if (this.closed && !next) worker.process.kill();
    else if (worker.process.connected) this.idle.push(worker);
    if (next) next();
    else this.busy--;
  }
}

function startWorker(): Worker {
  const options = { cwd: ROOT, execArgv: ['--import', 'tsx'] };
  return { process: fork(join(ROOT, 'resources/build/worker.ts'), options), loaded: new Set() };
}

function runJob(worker: ChildProcess, job: Job): Promise<Outcome> {
  return new Promise(resolve => {
    const end = (outcome: Outcome) => {
      // Remove both listeners, because the process is reused and would otherwise collect old ones
      // with each job.
      worker.off('message', end).off('exit', died);
      resolve(outcome);
    };
    const died = () => end({ failure: `The process that made ${job.path ?? job.family} has died.` });
    worker.on('message', end).on('exit', died).send(job);
  });
}
