/*
 * Writes API requests, answers and session events to the development log. Each of the three log
 * functions returns at once where such logs are off, which also spares the work of redacting and
 * serialising. Bodies take one path through describeBody: it decides whether the body may be
 * shown, redacts it, turns it into text and cuts that to the limit. Redaction has to come first,
 * because it works on the fields of an object.
 */
import { areDevelopmentLogsEnabled, devLog } from './developmentLog';
import { type HeaderSource, redactHeaders, redactSensitiveData } from './redaction';

export type ApiClient = 'walletCore' | 'request' | 'walletRequest' | 'appRequest';

interface ApiExchange {
  client: ApiClient;
  method: string;
  url: string;
  /** Left out by callers whose body is private. */
  body?: unknown;
}

interface ApiRequestLog extends ApiExchange {
  headers?: HeaderSource;
}

interface ApiResponseLog extends ApiExchange {
  status: number;
  /** A short failure text. */
  error?: string;
}

const REQUEST_BODY_LIMIT = 2000;
const RESPONSE_BODY_LIMIT = 16000;

/** Only announcements and messages are public enough to be printed. */
const PRINTED_BODIES = ['/app/announcements', '/wallet-app/v1/messages'];

export function logApiRequest({ client, method, url, headers, body }: ApiRequestLog): void {
  if (!areDevelopmentLogsEnabled()) return;
  devLog(
    `[API][REQ][${client}] ${method} ${url}`,
    headers ? { headers: redactHeaders(headers) } : '',
    describeBody({ client, url, body }, REQUEST_BODY_LIMIT),
  );
}

export function logApiResponse({ client, method, url, status, body, error }: ApiResponseLog): void {
  if (!areDevelopmentLogsEnabled()) return;
  // A failure text marks the entry as an error even when the status is below 400.
  const kind = status >= 400 || error ? 'ERR' : 'RES';
  devLog(
    `[API][${kind}][${client}] ${method} ${url} -> ${status}`,
    error ? `error=${error}` : '',
    describeBody({ client, url, body }, RESPONSE_BODY_LIMIT, 2),
  );
}

/** What happens to sessions and tokens, without the tokens. */
export function logApiAuth(
  client: ApiClient | 'walletCoreSession',
  message: string,
  details?: unknown,
): void {
  if (!areDevelopmentLogsEnabled()) return;
  const text = details === undefined ? '' : serialise(redactSensitiveData(details));
  devLog(`[API][AUTH][${client}] ${message}`, text);
}

function describeBody(
  { client, url, body }: Pick<ApiExchange, 'client' | 'url' | 'body'>,
  limit: number,
  indentation?: number,
): string {
  // No body prints nothing, while a hidden one prints a notice, so the log still tells the two
  // apart.
  if (body === undefined) return '';
  // Both conditions must hold: a listed path called through another client stays hidden.
  const isPrinted = client === 'walletCore' && PRINTED_BODIES.some((path) => url.includes(path));
  if (!isPrinted) return 'body=[log body hidden]';
  return `body=${truncate(serialise(redactSensitiveData(body), indentation), limit)}`;
}

function serialise(value: unknown, indentation?: number): string {
  if (typeof value === 'string') return value;
  try {
    // This throws on a BigInt, for example. The log then falls back to the plain string form, so
    // that a log entry can't make the API call fail.
    return JSON.stringify(value, null, indentation);
  } catch {
    return String(value);
  }
}

function truncate(text: string, limit: number): string {
  if (text.length <= limit) return text;
  // The limit counts the kept text, without the notice: 20,000 characters at a limit of 16,000
  // keep 16,000 and report 4000 as cut.
  return `${text.slice(0, limit)}... [truncated ${text.length - limit} chars]`;
}
