/*
 * Builds the client for the product API, which gives back the parsed body unchanged once the
 * status is in order. The token is read from the store at each request, so a new one counts from
 * the next call on.
 */
import { getApiBaseUrl } from '@/config/environment';
import { useAppStore } from '@/wallet/store/appStore';
import { logApiAuth } from '../log/apiLog';
import { AppBusinessError, HttpStatusError } from './errors';
import { createHttpClient, type HttpOptions } from './httpClient';

/** The older product API, whose answers come without an envelope. */
export const request = createHttpClient({
  label: 'request',
  getBaseUrl: getApiBaseUrl,
  prepare: (headers, url) => {
    const { apiAuthToken } = useAppStore.getState();
    // Without a token the request still goes out; the log merely notes it.
    if (apiAuthToken) headers.set('Authorization', `Bearer ${apiAuthToken}`);
    else logApiAuth('request', 'Request without apiAuthToken', url);
  },
  readResult: ({ status, ok, body, context }) => {
    // Must come before the check of ok, which would turn a 401 into a plain HttpStatusError.
    if (status === 401) {
      logApiAuth('request', 'Received 401', context.url);
      throw new AppBusinessError(401, 'Token expired, please login again', context);
    }
    if (!ok) throw new HttpStatusError(status, context);
    return body;
  },
});

export function httpGet(path: string, options?: HttpOptions): Promise<unknown> {
  return request(path, options);
}

export function httpPost(path: string, json?: unknown, options?: HttpOptions): Promise<unknown> {
  return request(path, { method: 'POST', json, ...options });
}
