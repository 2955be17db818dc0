/*
 * Turns the outcome of an action into the answer that the page gets, and wraps that answer in a
 * script. The script carries the id and document of the request, and the page side compares the
 * document before it resolves the call.
 */
import type { PelvastraLaunch } from '../launch/types';
import type { StockActionStatus, StockPageAction } from '../session/types';
import type { PelvastraBridgeRequest } from './readPageRequest';
import { callScript } from './scripts/callScript';

export interface PageReply {
  ok: boolean;
  value: unknown;
}

/** What a closed withdrawal tells the page; nothing when the page has its answer. */
export function stockWithdrawalCloseReply(
  wasDisplayed: boolean,
  mode: 'activity' | 'embedded' | undefined,
): StockActionStatus | undefined {
  // Not having been displayed outweighs the mode. Both statuses given here reach the page as a
  // withdrawal that was not accepted, through toActionReply.
  if (!wasDisplayed) return 'unavailable';
  return mode ? 'withdraw_closed' : undefined;
}

function stockTradePasswordResetReply(status: StockActionStatus) {
  if (status === 'authorized') return { status: 'confirmed' };
  // Whatever is neither authorized nor cancelled counts as failed, 'unavailable' included.
  return { status: status === 'cancelled' ? 'cancelled' : 'failed' };
}

/** Null where the page has had its answer. */
export function toActionReply(
  action: StockPageAction,
  status: StockActionStatus,
): PageReply | null {
  // A deposit, withdrawal or reset that came to nothing is still an answer with ok true, and its
  // value tells the outcome. Only an operation without authorization answers with ok false, and
  // then the value is the bare status.
  switch (action.method) {
    case 'openDeposit':
      if (status === 'deposit_closed') return null;
      return { ok: true, value: status === 'deposit_accepted' };
    case 'openWithdraw':
      return { ok: true, value: status === 'withdraw_accepted' };
    case 'verifyTradePasswordReset':
      return { ok: true, value: stockTradePasswordResetReply(status) };
    case 'authorizeOperation':
      return status === 'authorized'
        ? { ok: true, value: { requestId: action.requestId, status } }
        : { ok: false, value: status };
  }
}

/**
 * The checks run inside the page because it may have moved on between the building of the script
 * and its run.
 */
const REPLY_SCRIPT = `(({ origin, doc, id, ok, value }) => {
  if (window.top !== window || window.location.origin !== origin) return;
  if (window.__pelvBridgeDocument === doc) window.__pelvBridgeResolve(id, ok, value);
})`;

/** Reaches the document that asked and no other. */
export function buildReplyScript(
  { origin }: PelvastraLaunch,
  { id, doc }: PelvastraBridgeRequest,
  reply: PageReply,
): string {
  return callScript(REPLY_SCRIPT, { origin, doc, id, ...reply });
}
