import { readFile } from 'node:fs/promises';
import type { IncomingMessage, ServerResponse } from 'node:http';
import { transformWithOxc } from 'vite';
import type { Control } from './control/Control.ts';
import { runCommand, stateOf } from './control/commands.ts';
import { createServices, type Services } from './createServices.ts';
import { FolderStore } from './FolderStore.ts';
import { Answer, parseRequest, SERVICES_ROOT, type ServiceRequest } from './http.ts';

const PAGE_FILES = new Map([
  ['', { file: 'index.html', type: 'text/html' }],
  ['page.css', { file: 'page.css', type: 'text/css' }],
  ['page.js', { file: 'page.ts', type: 'text/javascript' }],
]);
/** Far above the largest request of the game, an upload of the save record with about 10 kB. */
const MAX_BODY_BYTES = 1_000_000;
const PICTURE_PATH = /^ad\/images\/(\w+)\.png$/;
const CORS_HEADERS = { 'Access-Control-Allow-Origin': '*', 'Access-Control-Allow-Headers': 'Content-Type' };
/**
 * These services answer even if a test has told them not to. The game sends them many reports, and waiting requests could use
 * up the browser's six connections.
 */
const ALWAYS_ANSWERED = ['log', 'promotion-log'];

type Middleware = (
  request: IncomingMessage,
  response: ServerResponse,
  next: (error?: unknown) => void,
) => void;

/** Serves the control page at "control" and its state as JSON at "control/state". A POST to "control/state" runs a command. */
async function serveControl(
  { control }: Services,
  path: string,
  request: ServiceRequest,
  type = '',
): Promise<Answer> {
  if (path === 'state' && request.method !== 'POST') return Answer.json(stateOf(control));
  if (path === 'state') {
    // Accept only JSON. Browsers let other websites post forms and plain text here, but not JSON.
    if (!type.startsWith('application/json')) return new Answer(415, 'Commands are application/json');
    return runCommand(control, request.body ?? '');
  }
  const page = PAGE_FILES.get(path);
  if (!page) return new Answer(404, 'No such page');
  const source = await readFile(new URL(`./control/page/${page.file}`, import.meta.url), 'utf8');
  const content = page.file.endsWith('.ts') ? (await transformWithOxc(source, page.file)).code : source;
  return new Answer(200, content, { 'Content-Type': `${page.type};charset=UTF-8` });
}

async function servePicture(name: string, response: ServerResponse): Promise<void> {
  // Import this module when the first picture is requested, because its icons take a second to load.
  const { drawPicture } = await import('./outside/pictures.ts');
  const png = await drawPicture(name);
  response.writeHead(png ? 200 : 404, { ...CORS_HEADERS, 'Content-Type': 'image/png' }).end(png);
}

/**
 * Returns the body, or undefined if it is too large. Reads a large body to its end, so that the sender can receive the answer.
 */
async function readBody(incoming: IncomingMessage): Promise<string | undefined> {
  const chunks: Buffer[] = [];
  let size = 0;
  for await (const chunk of incoming) {
    size += chunk.length;
    if (size <= MAX_BODY_BYTES) chunks.push(chunk);
  }
  return size > MAX_BODY_BYTES ? undefined : Buffer.concat(chunks).toString();
}

async function serve(services: Services, incoming: IncomingMessage, response: ServerResponse): Promise<void> {
  const body = await readBody(incoming);
  if (body === undefined) return void response.writeHead(413).end('The body is too large');
  const request = { method: incoming.method ?? 'GET', url: incoming.url ?? '', body };
  const { service, path } = parseRequest(request);
  const send = ({ status, headers, body }: Answer, access = {}) => {
    response.writeHead(status, { ...headers, ...access, 'Cache-Control': 'no-store' }).end(body);
  };
  if (service === 'control')
    return send(await serveControl(services, path, request, incoming.headers['content-type']));
  if (request.method === 'OPTIONS') return send(new Answer(204, ''), CORS_HEADERS);
  const picture = service === 'cdn' && PICTURE_PATH.exec(path);
  if (picture) return servePicture(picture[1], response);

  const answer = services.handle(request);
  if (ALWAYS_ANSWERED.includes(service)) return send(answer ?? new Answer(504, ''), CORS_HEADERS);
  // If there is no answer, leave the connection open until the client gives up.
  if (!answer) return;
  const timer = setTimeout(() => send(answer, CORS_HEADERS), answer.delay);
  response.on('close', () => clearTimeout(timer));
}

interface MiddlewareOptions {
  /** The folder for the players' records. Without a folder, the records are kept in memory. */
  folder?: string;
  /** Set when the services' code has changed and was loaded again. The new middleware copies the settings of this one. */
  previous?: { control: Control };
}

/** Answers all requests to "/services/", and passes all others on to the next middleware. */
export function servicesMiddleware({
  folder,
  previous,
}: MiddlewareOptions): Middleware & { control: Control } {
  const services = createServices({ now: Date.now, store: folder ? new FolderStore(folder) : undefined });
  const { control } = services;
  if (previous) control.copyStateFrom(previous.control);
  const middleware: Middleware = (request, response, next) => {
    if (!request.url?.startsWith(SERVICES_ROOT)) return next();
    // If the page was closed during a request, ignore the error.
    serve(services, request, response).catch(error => response.destroyed || next(error));
  };
  return Object.assign(middleware, { control });
}
