/** Which call failed; error reports take it along. */
export interface HttpContext {
  /** The client's label and the path. */
  requestName: string;
  method: string;
  /** Without query and fragment. */
  url: string;
  httpStatus?: number;
  requestId?: string;
  retryAfterMs?: number;
}

/** An answer outside 200 to 299 that says nothing else. */
export class HttpStatusError extends Error {
  override readonly name = 'HttpStatusError';

  constructor(
    readonly status: number,
    readonly httpContext: HttpContext,
  ) {
    super(`HTTP ${status}`);
  }
}

/** A refusal by the app API or the older product API. */
export class AppBusinessError extends Error {
  override readonly name = 'AppBusinessError';

  constructor(
    /** The server's code, else the HTTP status. */
    readonly code: number,
    message: string,
    readonly httpContext: HttpContext,
  ) {
    super(message);
  }
}

/** A refusal by the older wallet API. */
export class WalletBusinessError extends Error {
  override readonly name = 'WalletBusinessError';

  constructor(
    readonly code: number,
    message: string,
    readonly httpContext: HttpContext,
  ) {
    super(message);
  }
}
