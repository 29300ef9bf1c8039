import type { HostRequest, MiniGameHost } from './MiniGameHost.ts';

/**
 * Requests that wait for their turn: the host refuses an eleventh. The engine and the SDK have a lane each, so that reports
 * to a silent server hold up no player, and the game's own requests hardly ever wait.
 */
export class RequestLane {
  private waiting: (() => void)[] = [];
  private sent = 0;

  constructor(private readonly mostAtOnce = 6) {}

  /** Returns the way to give the request up. */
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
