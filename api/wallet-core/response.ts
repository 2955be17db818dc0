/*
 * Turns an HTTP answer into the data of its envelope, the result of a binary reader, or an error.
 * The order matters: first the caller's scope, then the HTTP status, then the content type if
 * there is a reader, and last the envelope, which needs `success: true`. The scope is checked
 * again once a successful body has been read, since it may go stale in the meantime.
 */
import { isRecord } from '../isRecord';
import { logApiResponse } from '../log/apiLog';
import { parseJson } from '../parseJson';
import { WalletCoreApiError } from './errors';

/** Turns the content of an answer that is not JSON into the caller's result. */
export type BinaryReader<T> = (response: Response) => Promise<T>;

export interface ResponseContext {
  /**
   * As the caller gave it, without the API root; the refresh route is recognised by it.
   */
  path: string;
  method: string;
  url: string;
  privateBody: boolean;
  /** Throws when the caller's scope has gone stale. */
  requireCurrent(): void;
}

const LOWER_CASE_UUID = /^[0-9a-f]{8}(-[0-9a-f]{4}){3}-[0-9a-f]{12}$/;

/** Gives the data of a success; everything else becomes an error. */
export async function readWalletCoreResponse<T>(
  response: Response,
  context: ResponseContext,
  reader?: BinaryReader<T>,
): Promise<unknown> {
  // `requireCurrent` is taken off its object here, so an implementation can't rely on `this`.
  const { method, url, privateBody, requireCurrent } = context;
  const { status } = response;
  requireCurrent();
  const proofDiagnosticId = readProofDiagnosticId(response, context);
  // A private body is left out, but the status and the error are still logged.
  const log = (body?: unknown, error?: string) =>
    logApiResponse({
      client: 'walletCore',
      method,
      url,
      status,
      body: privateBody ? undefined : body,
      error,
    });

  if (!response.ok) {
    // A body that can't be read counts as empty, so the caller still gets an error with the HTTP
    // status.
    const text = await response.text().catch(() => '');
    log(text, `HTTP ${status}`);
    throw readHttpError(status, text, proofDiagnosticId);
  }
  if (reader && !isJson(response)) {
    log();
    const content = await reader(response);
    requireCurrent();
    return content;
  }

  const envelope: unknown = await response.json();
  requireCurrent();
  log(envelope);
  // An HTTP 200 is no success by itself: a missing flag, or one that isn't exactly `true`, ends
  // here.
  if (!isRecord(envelope) || envelope.success !== true) {
    throw readEnvelopeError(envelope, proofDiagnosticId);
  }
  // Comes after the envelope check, so a refusal has already been thrown with its own code.
  if (reader) throw new WalletCoreApiError(status, 'Expected a binary response');
  return envelope.data;
}

function isJson(response: Response): boolean {
  const contentType = response.headers.get('content-type') ?? '';
  // `Application/JSON; charset=utf-8` counts as JSON; an answer without the header does not and
  // goes to the reader.
  return contentType.split(';', 1)[0]?.trim().toLowerCase() === 'application/json';
}

/** Only refused refreshes are traced this way. */
function readProofDiagnosticId(response: Response, { path }: ResponseContext): string | undefined {
  if (path !== '/wallet-app/v1/auth/refresh') return undefined;
  const id = response.headers.get('X-Zant-Proof-Diagnostic-ID');
  return id !== null && LOWER_CASE_UUID.test(id) ? id : undefined;
}

/**
 * Takes any value without throwing: fields are checked one by one, and one of the wrong type gets
 * its fallback.
 */
function readEnvelopeError(envelope: unknown, proofDiagnosticId?: string): WalletCoreApiError {
  const { error, requestId, data } = isRecord(envelope) ? envelope : {};
  const { code, message } = isRecord(error) ? error : {};
  return new WalletCoreApiError(
    typeof code === 'number' || typeof code === 'string' ? code : -1,
    typeof message === 'string' ? message : 'Unknown wallet-core error',
    typeof requestId === 'string' ? requestId : undefined,
    data,
    proofDiagnosticId,
  );
}

/** A code that is a text gives way to the HTTP status. */
function readHttpError(
  status: number,
  text: string,
  proofDiagnosticId?: string,
): WalletCoreApiError {
  const envelope = parseJson(text);
  const error = isRecord(envelope) ? envelope.error : undefined;
  // Code and message must both be there: under a 500, `{ code: 40006 }` alone ends as code 500
  // with the message `HTTP 500`.
  const isKnown =
    isRecord(error) &&
    (typeof error.code === 'number' || typeof error.code === 'string') &&
    typeof error.message === 'string';
  if (!isKnown) return new WalletCoreApiError(status, `HTTP ${status}`);

  const known = readEnvelopeError(envelope, proofDiagnosticId);
  if (typeof known.code === 'number') return known;
  return new WalletCoreApiError(
    status,
    known.message,
    known.requestId,
    known.data,
    proofDiagnosticId,
  );
}
