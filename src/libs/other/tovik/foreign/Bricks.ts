import { hostObject } from '../platform/hostObject.ts';

export interface BricksBuffer {
  length: number;
  readAsString(): string;
}

export interface BricksShare {
  summary: string;
  picUrl?: string;
  localPicPath?: string;
  extendInfo: string;
}

/** All that the SDK asks of the bricks host. A game there offers it as the global `BK`. */
export interface Bricks {
  GameStatusInfo: { openId: string; sex: number; platform: string; src?: number; gameParam?: string };
  files: {
    exists(path: string): boolean;
    readText(path: string): string;
    writeText(path: string, text: string): void;
  };
  /** With `postData` it posts. */
  request(
    request: { url: string; postData?: string },
    done: (buffer: BricksBuffer, status: number) => void,
  ): void;
  createTicker(frames: number, tick: () => void): { paused: boolean; dispose(): void };
  getNick(openId: string, done: (nickName: string) => void): void;
  skipGame(gameId: number, extendInfo: string): void;
  /** Code 0 is success. */
  share(message: BricksShare, done: (code: number, destination: number, isFirst: boolean) => void): void;
}

export const bricks = () => hostObject<Bricks>('BK')!;
