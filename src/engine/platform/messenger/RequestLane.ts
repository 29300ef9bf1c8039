import type { HostRequest, MiniGameHost } from './MiniGameHost.ts';

/**
 * A queue for requests, because the host refuses more than ten at once. The engine's queue sends up to six at once, and the
 * SDK's two queues send two each.
 */
export class RequestLane {
  private waiting: (() => void)[] = [];
  private sent = 0;

  constructor(private readonly mostAtOnce = 6) {}

  /** Sends a request as soon as the queue allows. Returns a function that cancels it. */
  send(host: Pick<MiniGameHost, 'request'>, request: Omit<HostRequest, 'complete'>): () => void {
    let giveUp = () => {
      this.waiting = this.waiting.filter(other => other !== start);
    };
    const start = () => {
      this.sent++;
      const task = host.request({ ...request, complete: () => this.end() });
      giveUp = () => task.abort();
    };
    if (this.sent < this.mostAtOnce) start();
    else this.waiting.push(start);
    return () => giveUp();
  }

  private end(): void {
    this.sent--;
    this.waiting.shift()?.();
  }
}
