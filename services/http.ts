export const SERVICES_ROOT = '/services/';

export interface ServiceRequest {
  method: string;
  /** "/services/<service>/<path>?<query>", with or without an origin. */
  url: string;
  body?: string;
}

export class Answer {
  /** How many ms to wait before sending this answer to the game. */
  delay = 0;

  constructor(
    readonly status: number,
    readonly body: string,
    readonly headers: Record<string, string> = { 'Content-Type': 'text/plain;charset=UTF-8' },
  ) {}

  static json(value: unknown, status = 200): Answer {
    return new Answer(status, JSON.stringify(value), { 'Content-Type': 'application/json;charset=UTF-8' });
  }

  static redirect(location: string): Answer {
    return new Answer(302, '', { Location: location });
  }
}

export type Params = Record<string, string | undefined>;

export interface ParsedRequest {
  service: string;
  /** The path after the service's name, without a leading "/". */
  path: string;
  /** The unchanged query string with its "?". */
  search: string;
  /** The decoded parameters of the query and the body together. */
  params: Params;
}

/** Reads the parameters in a request's body. Some requests post JSON, others post `name=value` text. */
function bodyFields(body: string): Params {
  try {
    return Object.fromEntries(Object.entries(JSON.parse(body)).map(([name, value]) => [name, String(value)]));
  } catch {
    return Object.fromEntries(new URLSearchParams(body));
  }
}

export function parseRequest({ url, body = '' }: ServiceRequest): ParsedRequest {
  const { pathname, search, searchParams } = new URL(url, 'http://localhost');
  const below = pathname.startsWith(SERVICES_ROOT) ? pathname.slice(SERVICES_ROOT.length) : '';
  const [service = '', ...path] = below.split('/').filter(Boolean);
  const params = { ...Object.fromEntries(searchParams), ...bodyFields(body) };
  return { service, path: path.join('/'), search, params };
}
