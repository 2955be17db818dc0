import { httpFetch } from '@/platform/http/http';
import { type ApiClient, logApiRequest, logApiResponse } from '../log/apiLog';
import type { HttpContext } from './errors';
import { retryAfterMilliseconds } from './retryAfter';

const TIMEOUT_MS = 10_000;

export interface HttpOptions {
  method?: string;
  /** Sent as JSON. */
  json?: unknown;
  /** Sent as it is. */
  body?: FormData | string;
  headers?: Readonly<Record<string, string>>;
  searchParams?: Readonly<Record<string, string | number>>;
  /** Where the call must not follow a change of environment. */
  baseUrl?: string;
  /** null where the caller's signal keeps the time. */
  timeoutMs?: number | null;
  redirect?: RequestRedirect;
  signal?: AbortSignal;
  /** Sends the finished request by calling `send`; may complete its headers first, as a signature does. */
  dispatch?: (request: OutgoingRequest, send: () => Promise<Response>) => Promise<Response>;
}

export interface OutgoingRequest {
  readonly method: string;
  readonly url: string;
  readonly headers: Headers;
  readonly body?: FormData | string;
}

/** An answer as it came: JSON parsed where it was JSON, else its text. */
export interface HttpAnswer {
  status: number;
  ok: boolean;
  body: unknown;
  context: HttpContext;
}

interface ClientRules {
  label: Exclude<ApiClient, 'walletCore'>;
  getBaseUrl: () => string;
  /** Adds the client's own headers. */
  prepare: (headers: Headers, url: string) => void;
  /** Takes the result out of the client's envelope, or throws. */
  readResult: (answer: HttpAnswer) => unknown;
}

export type HttpClient = (path: string, options?: HttpOptions) => Promise<unknown>;

/** A JSON client for one API. Paths have no leading slash. Nothing is ever sent twice. */
export function createHttpClient(rules: ClientRules): HttpClient {
  return async (path, options = {}) => {
    const { label } = rules;
    const { method = 'GET', baseUrl = rules.getBaseUrl(), timeoutMs = TIMEOUT_MS } = options;
    const url = new URL(`${baseUrl.replace(/\/$/, '')}/${path}`);
    for (const [name, value] of Object.entries(options.searchParams ?? {})) {
      url.searchParams.append(name, String(value));
    }
    const loggedUrl = url.origin + url.pathname;
    const context: HttpContext = {
      requestName: `${label}:${url.pathname}`,
      method,
      url: loggedUrl,
    };

    const headers = new Headers();
    if (options.json !== undefined) headers.set('Content-Type', 'application/json');
    rules.prepare(headers, loggedUrl);
    for (const [name, value] of Object.entries(options.headers ?? {})) headers.set(name, value);
    const body = options.json === undefined ? options.body : JSON.stringify(options.json);
    logApiRequest({ client: label, method, url: loggedUrl, headers, body });

    const signals = timeoutMs === null ? [] : [AbortSignal.timeout(timeoutMs)];
    if (options.signal) signals.push(options.signal);
    const signal = AbortSignal.any(signals);
    const send = () =>
      httpFetch(url.href, { method, headers, body, redirect: options.redirect, signal });
    try {
      const response = await (options.dispatch?.({ method, url: url.href, headers, body }, send) ??
        send());
      const { status, ok } = response;
      context.httpStatus = status;
      context.retryAfterMs = retryAfterMilliseconds(response.headers.get('retry-after'));
      const answer = { status, ok, body: parseBody(await response.text()), context };
      logApiResponse({ client: label, method, url: loggedUrl, status, body: answer.body });
      return rules.readResult(answer);
    } catch (error) {
      if (error instanceof Error && !('httpContext' in error)) {
        Object.assign(error, { httpContext: context });
      }
      throw error;
    }
  };
}

function parseBody(text: string): unknown {
  try {
    return JSON.parse(text);
  } catch {
    return text;
  }
}
