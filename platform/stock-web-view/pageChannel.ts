/** Gives the page the channel that the phone's view would give it. */
export const CHANNEL_SCRIPT = `;window.ZantPelvNative ??= {
  postMessage: (text) => window.ReactNativeWebView.postMessage(text),
};`;

export interface PageRequest {
  id: string;
  doc: string;
  method: string;
  params: Record<string, unknown>;
}

export function readPageRequest(text: string): PageRequest | null {
  try {
    const request = JSON.parse(text);
    return request?.id && request.doc && request.method ? request : null;
  } catch {
    return null;
  }
}

/** In the form in which the phone's view hands requests to the app. */
export function toActionText({ method, params }: PageRequest): string {
  if (method === 'authorizeOperation') return String(params.requestId);
  if (method === 'verifyTradePasswordReset') return `trade-password-reset:${params.challengeId}`;
  return `deposit:${JSON.stringify(params)}`;
}

const RESET_RESULTS: Record<string, string> = { authorized: 'confirmed', cancelled: 'cancelled' };

/** What the page hears of the app's answer; null where that is nothing. */
export function toPageReply({ method, params }: PageRequest, status: string) {
  switch (method) {
    case 'authorizeOperation':
      return status === 'authorized'
        ? { ok: true, value: { requestId: params.requestId, status } }
        : { ok: false, value: status };
    case 'verifyTradePasswordReset':
      return { ok: true, value: { status: RESET_RESULTS[status] ?? 'failed' } };
    default:
      return status === 'deposit_closed'
        ? null
        : { ok: true, value: status === 'deposit_accepted' || status === 'withdraw_accepted' };
  }
}

export function buildReplyScript({ id, doc }: PageRequest, reply: object): string {
  const data = JSON.stringify(JSON.stringify({ id, ...reply }));
  return `if (window.__pelvBridgeDocument === ${JSON.stringify(doc)}) window.ZantPelvNative.onmessage({ data: ${data} });`;
}
