/*
 * Builds the client for the app API on the shared HTTP client, with GET and POST shorthands on
 * top. The shared client calls prepare for the language header, sends the request and hands the
 * parsed answer to readAppEnvelope. That function gives back the envelope's data or throws, so
 * callers receive an unknown value that they must parse themselves.
 */
import { getAppApiBaseUrl } from '@/config/environment';
import { isRecord } from '../isRecord';
import { resolveAcceptLanguageHeader } from './acceptLanguage';
import { appLinks } from './appLinks';
import { AppBusinessError, HttpStatusError } from './errors';
import { createHttpClient, type HttpAnswer, type HttpOptions } from './httpClient';

export const AppEndpoints = {
  versions: 'app/versions',
  securityAnalyzeTransaction: 'app/security/transaction/analyze',
  securityTransactionFeedback: 'app/security/transaction/feedback',
  securityCheckToken: 'app/security/check/token',
  securityCheckAddress: 'app/security/check/address',
  securityCheckUrl: 'app/security/check/url',
} as const;

/** The wallet-core API's paths that need no device session; callers add credentials of their own. */
export const appRequest = createHttpClient({
  label: 'appRequest',
  getBaseUrl: getAppApiBaseUrl,
  prepare: (headers) => headers.set('Accept-Language', resolveAcceptLanguageHeader()),
  readResult: readAppEnvelope,
});

function readAppEnvelope({ status, ok, body, context }: HttpAnswer): unknown {
  // Without a boolean success the body is no envelope, as with a gateway's web page: status 502
  // and "Bad gateway" give code 502 and a translated general text.
  if (!isRecord(body) || typeof body.success !== 'boolean') {
    throw new AppBusinessError(status || 502, appLinks().translate('home.refreshFailed'), context);
  }
  if (!body.success) {
    const { code, message } = isRecord(body.error) ? body.error : {};
    // The server's own code wins over the HTTP status; a 409 without an error object gives code
    // 409 and an empty message.
    throw new AppBusinessError(
      typeof code === 'number' ? code : status,
      typeof message === 'string' ? message : '',
      {
        ...context,
        requestId: typeof body.requestId === 'string' ? body.requestId : undefined,
      },
    );
  }
  // Asked last, so that a refusal in the envelope keeps its own code and text.
  if (!ok) throw new HttpStatusError(status, context);
  return body.data;
}

export function appHttpGet(path: string, options?: HttpOptions): Promise<unknown> {
  return appRequest(path, options);
}

export function appHttpPost(path: string, json?: unknown, options?: HttpOptions): Promise<unknown> {
  // The options are spread last: a method or json given there replaces these.
  return appRequest(path, { method: 'POST', json, ...options });
}

export interface VersionRequest {
  platform: 1;
  packageName?: string;
  channel?: string;
  versionName: string;
  versionCode?: number;
}

/** The newest release for this installation; the update feature parses it. */
export function fetchLatestVersion(version: VersionRequest): Promise<unknown> {
  return appHttpPost(AppEndpoints.versions, version);
}
