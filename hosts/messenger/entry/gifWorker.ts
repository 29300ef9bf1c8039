// The script for `createWorker`, which takes the decoding of GIF files off the game's thread.
import { serveAsGifWorker } from '../../../src/libs/other/tovik/gif/gifWorker.ts';
import type { MessengerWorker } from '../../../src/libs/other/tovik/platform/MessengerApi.ts';

declare const worker: MessengerWorker;

serveAsGifWorker(worker, console.error);
