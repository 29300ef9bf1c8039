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

/** "Bricks" is an app that can run games, like the messenger. The SDK reaches it through the global object `BK`. */
export interface Bricks {
  GameStatusInfo: { openId: string; sex: number; platform: string; src?: number; gameParam?: string };
  files: {
    exists(path: string): boolean;
    readText(path: string): string;
    writeText(path: string, text: string): void;
  };
  /** Sends a POST request if `postData` is given, otherwise a GET request. */
  request(
    request: { url: string; postData?: string },
    done: (buffer: BricksBuffer, status: number) => void,
  ): void;
  createTicker(frames: number, tick: () => void): { paused: boolean; dispose(): void };
  getNick(openId: string, done: (nickName: string) => void): void;
  skipGame(gameId: number, extendInfo: string): void;
  /** `code` is 0 if the share was successful. */
  share(message: BricksShare, done: (code: number, destination: number, isFirst: boolean) => void): void;
}

export const bricks = () => hostObject<Bricks>('BK')!;
