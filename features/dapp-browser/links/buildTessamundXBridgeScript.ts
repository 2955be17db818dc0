/*
 * Builds a script that does nothing unless the page's origin is listed, and otherwise puts
 * promise-returning functions on window.zantApp. A call files its settle pair in
 * window._rn_callbacks under a random id and posts that id to the app. An answer, the timeout or a
 * failed post clears the timer and removes the entry, so a second answer finds nothing to settle.
 */
import { TESSAMUND_SITES } from '@/config/deployment';
import { literal, pageScript } from '../scripts/pageScript';
import type { TessamundNativeApp } from './tessamundXCallback';

const TIMEOUT_MS = 300_000;

/** Lets the sibling service's pages hand links and sign-ins over to X. Other pages get nothing. */
export function buildTessamundXBridgeScript(nativeApp?: TessamundNativeApp): string {
  const origins = TESSAMUND_SITES.map(({ origin }) => origin);
  const authorization = `
    app.xNativeApp = ${literal(nativeApp)};
    app.openXAuthorization = (url) => ask('openXAuthorization', url);`;
  // Without nativeApp the page gets openX alone, so a page can test for openXAuthorization before
  // it offers a sign-in.
  return pageScript(
    `if (!${literal(origins)}.includes(location.origin)) return;
    const app = window.zantApp || (window.zantApp = {});
    const requests = window._rn_callbacks || (window._rn_callbacks = { __proto__: null });
    const ask = (method, url) =>
      new Promise((resolve, reject) => {
        const id = 'tessamund-x:' + (1 + Math.random()).toString(36).slice(2);
        let timer;
        const end = (settle) => (value) => {
          clearTimeout(timer);
          delete requests[id];
          settle(value);
        };
        const request = { resolve: end(resolve), reject: end(reject) };
        requests[id] = request;
        const late = { code: -32000, message: 'X opening timed out' };
        timer = setTimeout(() => request.reject(late), ${TIMEOUT_MS});
        try {
          const payload = { method, params: { url } };
          window.ReactNativeWebView.postMessage(JSON.stringify({ type: 'tessamundX', id, payload }));
        } catch (error) {
          request.reject({ code: -32603, message: 'X opening failed' });
        }
      });
    app.openX = (url) => ask('openX', url);
    ${nativeApp ? authorization : ''}`,
  );
}
