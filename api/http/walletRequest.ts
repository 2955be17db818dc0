/*
 * Builds the client for the wallet API, which takes the activity token as its credential. Before
 * each request prepare sets the token and the language; afterwards readResult unwraps the data or
 * throws. Both the envelope's code and the HTTP status must report success before a caller gets
 * any data.
 */
import { getWalletApiBaseUrl } from '@/config/environment';
import { isRecord } from '../isRecord';
import { logApiAuth } from '../log/apiLog';
import { resolveAcceptLanguageHeader } from './acceptLanguage';
import { appLinks } from './appLinks';
import { HttpStatusError, WalletBusinessError } from './errors';
import { createHttpClient, type HttpOptions } from './httpClient';

/** The older wallet API, whose envelope is {code, msg, data}. */
export const walletRequest = createHttpClient({
  label: 'walletRequest',
  getBaseUrl: getWalletApiBaseUrl,
  prepare: (headers, url) => {
    const token = appLinks().getActivityToken();
    if (token) headers.set('satoken', token);
    else logApiAuth('walletRequest', 'Request without satoken', url);
    headers.set('Accept-Language', resolveAcceptLanguageHeader());
  },
  readResult: ({ status, ok, body, context }) => {
    if (status === 401) {
      logApiAuth('walletRequest', 'Received 401, activity token expired/missing', context.url);
      throw new WalletBusinessError(401, 'Token expired!', context);
    }
    // A body that is no object leaves code undefined, so it is refused below with the HTTP status
    // as its code and an empty message.
    const { code, msg, data } = isRecord(body) ? body : {};
    if (code !== 200) {
      // A msg such as "service.busy" is a message key and gets translated; other text is passed on
      // as the server wrote it.
      const message = typeof msg === 'string' ? msg : '';
      throw new WalletBusinessError(
        typeof code === 'number' ? code : status,
        message.startsWith('service.') ? appLinks().translate(message) : message,
        context,
      );
    }
    if (!ok) throw new HttpStatusError(status, context);
    return data;
  },
});

export function walletHttpGet(path: string, options?: HttpOptions): Promise<unknown> {
  return walletRequest(path, options);
}

export function walletHttpPost(
  path: string,
  json?: unknown,
  options?: HttpOptions,
): Promise<unknown> {
  return walletRequest(path, { method: 'POST', json, ...options });
}

export function walletHttpPostFormData(
  path: string,
  body: FormData,
  options?: HttpOptions,
): Promise<unknown> {
  // Given as body, not json, so the client sets no Content-Type and the multipart boundary is left
  // to the platform.
  return walletRequest(path, { method: 'POST', body, ...options });
}
