/** Tells why a request failed. `status` is the HTTP status, or 0 if no reply came. */
export class HttpError extends Error {
  constructor(
    readonly reason: 'status' | 'timeout' | 'network',
    readonly status = 0,
  ) {
    super(reason === 'status' ? `Request failed with status ${status}` : `Request failed: ${reason}`);
  }
}
