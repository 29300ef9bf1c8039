// Decodes GIF files in a worker, so that they don't block the game. The SDK starts it with `createWorker`.
import { serveAsGifWorker } from '../../../src/libs/other/tovik/gif/gifWorker.ts';
import type { MessengerWorker } from '../../../src/libs/other/tovik/platform/MessengerApi.ts';

declare const worker: MessengerWorker;

serveAsGifWorker(worker, console.error);
