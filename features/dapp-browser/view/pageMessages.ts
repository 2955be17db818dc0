/*
 * Reads the messages that a page posts, hands each to the handler for its type and brings results
 * back as injected scripts. A message is parsed, reported to `onPageEvent`, stopped if the
 * destination isn't allowed, and only then routed. Failures after parsing meet in one `catch`,
 * which answers with an error if the request has a usable id. Answers carry the sender's origin,
 * because another document may be open when a handler ends.
 */
import type { RefObject } from 'react';
import { isRecord } from '@/api/isRecord';
import { devError, devWarn } from '@/api/log/developmentLog';
import type { PageMessage, WebViewHandle } from '@/platform/web-view/types';
import { buildTessamundXAuthorizationResponse } from '../links/tessamundXAuthorization';
import type { TessamundXCallback } from '../links/tessamundXCallback';
import { resolveDappOrigin } from '../rules/dappOrigin';
import { createBridgeError } from '../scripts/bridgeError';
import { buildWebViewResponseScript } from '../scripts/buildWebViewResponseScript';
import { normalizeJsonRpcError } from '../scripts/dappRpcError';
import { normalizeDappUserFacingError } from '../scripts/normalizeDappUserFacingError';

/**
 * `tessamund-x:a1` fits; `tessamund-x:A1` doesn't, which leaves its request without an id.
 */
const X_REQUEST_ID = /^tessamund-x:[a-z0-9]+$/;

export type PageReply = { result: unknown } | { error: unknown };
type Respond = (id: string, reply: PageReply, origin: string | null) => void;

interface PageRequest {
  /**
   * Null if the page gave neither text nor a number, or an X id of the wrong form. Such a request
   * can't be answered, not even with an error.
   */
  id: string | null;
  type: unknown;
  method: unknown;
  params: unknown;
  /** Who posted it; never the address that happens to be shown. */
  sender: string;
}

interface PageMessageHandlers {
  webviewRef: RefObject<WebViewHandle | null>;
  isDestinationAllowed: boolean;
  /** The origin that gets the native methods now; null while the page shown is not trusted. */
  trustedOrigin: string | null;
  /**
   * Hears of each message that could be read, whatever its type and even if the destination isn't
   * allowed.
   */
  onPageEvent: (type: unknown, payload: unknown) => void;
  openX: (url: unknown, sender: string) => Promise<unknown>;
  openXAuthorization: (
    url: unknown,
    sender: string,
  ) => Promise<Pick<TessamundXCallback, 'state' | 'ticket'> | null>;
  handleZantAppMethod: (
    id: string,
    method: string,
    params: unknown,
    sender: string,
  ) => Promise<unknown>;
  /**
   * Nothing is sent here when this resolves, so an answer to the page is up to the handler, which
   * gets the id for it. A rejection is still answered by `answerMessage`.
   */
  handleEthereumMethod: (
    id: string,
    method: string,
    params: unknown[],
    sender: string,
  ) => Promise<void>;
}

/** Answers a request, in a page of the asking origin only: another may be open by now. */
export function createPageResponder(webviewRef: RefObject<WebViewHandle | null>): Respond {
  return (id, reply, origin) => {
    if (origin === null) return;
    const shown = 'error' in reply ? { error: normalizeDappUserFacingError(reply.error) } : reply;
    // The ref is read when the answer is ready, and the view may be gone by then.
    webviewRef.current?.injectJavaScript(buildWebViewResponseScript(id, shown, origin));
  };
}

/** What a page asks of the app: each message is checked here and handed to whom it concerns. */
export function handlePageMessage(
  { data, sender }: PageMessage,
  handlers: PageMessageHandlers,
): Promise<void> {
  if (!handlers.webviewRef.current) devWarn('WebView is not ready');
  if (!handlers.webviewRef.current || !data) return Promise.resolve();
  return answerMessage(data, sender, handlers);
}

async function answerMessage(
  data: string,
  sender: string,
  handlers: PageMessageHandlers,
): Promise<void> {
  const respond = createPageResponder(handlers.webviewRef);
  const request = readRequest(data, sender);
  if (!request) return devError('handleWebViewMessage:', 'Message parsing failed');
  const { payload, ...asked } = request;
  // Only the id is dropped, not the request: it still reaches `onPageEvent` and fails later, in
  // the log alone.
  const id = asked.type === 'tessamundX' && !X_REQUEST_ID.test(asked.id ?? '') ? null : asked.id;
  try {
    // Inside the `try`, so that a handler that throws here also ends in an error for the page and
    // not in a rejected promise.
    handlers.onPageEvent(asked.type, payload);
    if (!handlers.isDestinationAllowed) {
      throw createBridgeError('SELFHOST_DESTINATION_UNAVAILABLE', 4100);
    }
    await route({ ...asked, id }, handlers, respond);
  } catch (thrown) {
    const error = normalizeJsonRpcError(thrown);
    // Such a failure is logged by its code only; the page's answer is still built from the whole
    // error.
    const shown = error.marudoMiningFailure ? error.code : error;
    // 4001 is a refusal by the user, an ordinary outcome: it stays out of the log, but the page is
    // told.
    if (error.code !== 4001) devError('handleWebViewMessage:', shown, id);
    if (id !== null) respond(id, { error }, resolveDappOrigin(sender));
  }
}

/** Null for a text that is no message. */
function readRequest(data: string, sender: string): (PageRequest & { payload: unknown }) | null {
  let message: unknown;
  try {
    message = JSON.parse(data);
  } catch {
    return null;
  }
  // An explicit null payload is refused, while a missing one passes and leaves `method` and
  // `params` undefined.
  if (!isRecord(message) || message.payload === null) return null;
  const { type, id, payload } = message;
  const { method, params } = isRecord(payload) ? payload : {};
  // Goes by type and not by truthiness, so 0 is an id too and becomes '0'.
  const hasId = typeof id === 'string' || typeof id === 'number';
  return { type, id: hasId ? String(id) : null, method, params, sender, payload };
}

async function route(
  request: PageRequest,
  handlers: PageMessageHandlers,
  respond: Respond,
): Promise<void> {
  const { id, type, method, params, sender } = request;
  if (type === 'tessamundX') return handOverToX(request, handlers, respond);
  // Other types, such as `zantAppEvent`, were already reported to `onPageEvent` and need no
  // answer.
  if (type !== 'zantApp' && type !== 'ethereum') return;
  if (id === null || typeof method !== 'string') {
    const name = type === 'zantApp' ? 'ZantApp' : 'Ethereum';
    throw createBridgeError(`Invalid ${name} bridge request`, -32600);
  }
  if (type === 'ethereum') {
    // A list stays as it is, nulls inside it included; `{ a: 1 }` becomes `[{ a: 1 }]`, and null
    // or undefined becomes `[]`.
    const list = Array.isArray(params) ? params : [params].filter((item) => item != null);
    return handlers.handleEthereumMethod(id, method, list, sender);
  }
  const origin = resolveDappOrigin(sender);
  // The null check matters: `trustedOrigin` is null while no page is trusted, and a sender without
  // an origin would otherwise equal it.
  if (origin === null || origin !== handlers.trustedOrigin) {
    return devWarn('ZantApp bridge disabled for current page');
  }
  const result = await handlers.handleZantAppMethod(id, method, params, sender);
  // False, 0 and '' are sent as results; only null and undefined leave the request unanswered.
  if (result !== undefined && result !== null) respond(id, { result }, origin);
}

async function handOverToX(
  { id, method, params, sender }: PageRequest,
  handlers: PageMessageHandlers,
  respond: Respond,
): Promise<void> {
  const { url } = isRecord(params) ? params : {};
  const origin = resolveDappOrigin(sender);
  if (id !== null && method === 'openX') {
    return respond(id, { result: await handlers.openX(url, sender) }, origin);
  }
  if (id !== null && method === 'openXAuthorization') {
    // Null is an answer of its own here and goes to the page, unlike in `route`.
    const answer = await handlers.openXAuthorization(url, sender);
    const script = buildTessamundXAuthorizationResponse(id, answer, origin ?? '');
    return handlers.webviewRef.current?.injectJavaScript(script);
  }
  // Reached with an unknown method or without a usable id; in the second case the error is logged
  // but not sent.
  throw createBridgeError('Invalid X request', -32600);
}
