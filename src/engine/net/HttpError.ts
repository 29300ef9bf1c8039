/** Why a request brought no reply. `status` is 0 unless the server answered. */
export class HttpError extends Error {
  constructor(
    readonly reason: 'status' | 'timeout' | 'network',
    readonly status = 0,
  ) {
    super(reason === 'status' ? `Request failed with status ${status}` : `Request failed: ${reason}`);
  }
}
