/*
 * Turns text from the page or from the native stock view into typed calls, and gives null for what
 * doesn't fit. The page sends JSON that names its method, while the native view sends plain text
 * whose prefix tells the kind. Both ways share the checks of resets, authorizations and hints, so
 * an action looks the same whichever way it came.
 */
import { isRecord } from '@/api/isRecord';
import { parseJson } from '@/api/parseJson';
import {
  isPelvastraAuthorizationId,
  STOCK_TRADE_PASSWORD_RESET_ID,
} from '../authorization/authorizationIds';
import { readDepositBridgeHint } from '../deposit/depositHint';
import { isShortCode } from '../launch/answerForms';
import type { StockPageAction } from '../session/types';
import { readStockWithdrawalHint, STOCK_WITHDRAW_METHOD } from '../withdrawal/withdrawalHint';
import { isStockAuthenticatorDownload } from './authenticatorDownloads';

/** Names a withdrawal that travels as a deposit. */
export const WITHDRAWAL_TUNNEL = 'zanthorel_ui_v1';

const LONGEST_REQUEST = 512;
const RESET_PREFIX = 'trade-password-reset:';
const DEPOSIT_PREFIX = 'deposit:';

export type PageCall =
  | { method: 'getCapabilities' | 'close' | 'getSsoToken' | 'ssoFailed' }
  | { method: 'openAuthenticatorDownload'; url: string }
  | { method: 'sessionReady'; userCode: string }
  | StockPageAction;

/** `doc` names the page's document, `id` the request within it. */
export type PelvastraBridgeRequest = PageCall & { id: string; doc: string };

/** Null for anything that the bridge's own script would not send. */
export function readPelvastraBridgeRequest(text: string): PelvastraBridgeRequest | null {
  // The length is checked before parsing, so an oversized text is never parsed; 512 characters
  // still pass.
  const message = text.length <= LONGEST_REQUEST ? parseJson(text) : undefined;
  if (!isRecord(message)) return null;
  const { id, doc, method, params } = message;
  const isAddressed =
    typeof id === 'string' &&
    /^\d{1,12}$/.test(id) &&
    typeof doc === 'string' &&
    /^[\da-f]{32}$/.test(doc);
  const call = isAddressed ? readCall(method, params) : null;
  return isAddressed && call ? { id, doc, ...call } : null;
}

function readCall(method: unknown, params: unknown): PageCall | null {
  // These two pass whatever their params are. The other methods need an object, even if it is
  // empty.
  if (method === 'getCapabilities' || method === 'close') return { method };
  if (!isRecord(params)) return null;
  // Counting the fields makes the match exact: { url } may pass, { url, note } never does. Deposit
  // and withdrawal params go whole to their own readers instead.
  const fields = Object.keys(params).length;
  switch (method) {
    case 'getSsoToken':
    case 'ssoFailed':
      return fields === 0 ? { method } : null;
    case 'openAuthenticatorDownload': {
      const { url } = params;
      return fields === 1 && isStockAuthenticatorDownload(url) ? { method, url } : null;
    }
    case 'sessionReady': {
      const { userCode } = params;
      return fields === 1 && isShortCode(userCode) ? { method, userCode } : null;
    }
    case 'openDeposit': {
      const hint = readDepositBridgeHint(params);
      // A hint that can't be read makes the whole call null, so the page's request is dropped and
      // not opened without its details.
      return hint && { method, hint };
    }
    case STOCK_WITHDRAW_METHOD: {
      const hint = readStockWithdrawalHint(params);
      return hint && { method: STOCK_WITHDRAW_METHOD, hint };
    }
    case 'verifyTradePasswordReset':
      return fields === 1 ? readReset(params.challengeId) : null;
    case 'authorizeOperation':
      return fields === 1 ? readAuthorization(params.requestId) : null;
    default:
      return null;
  }
}

/** Reads a request that the native stock view hands on. */
export function readAndroidPelvastraAction(text: unknown): StockPageAction | null {
  // The limit includes the prefix.
  if (typeof text !== 'string' || text.length > LONGEST_REQUEST) return null;
  if (text.startsWith(RESET_PREFIX)) return readReset(text.slice(RESET_PREFIX.length));
  // Text with neither prefix is taken for a bare authorization id, so a new kind of request needs
  // its prefix tested above this line.
  if (!text.startsWith(DEPOSIT_PREFIX)) return readAuthorization(text);

  const params = parseJson(text.slice(DEPOSIT_PREFIX.length));
  // The source alone tells a withdrawal from a deposit. Once it names the tunnel, a malformed
  // request ends as null and is not tried as a deposit.
  if (!isRecord(params) || params.source !== WITHDRAWAL_TUNNEL) {
    const hint = readDepositBridgeHint(params);
    return hint && { method: 'openDeposit', hint };
  }
  // The three keys are source, method and hint; a fourth one makes the request invalid.
  const isWithdrawal = params.method === STOCK_WITHDRAW_METHOD && Object.keys(params).length === 3;
  const hint = isWithdrawal ? readStockWithdrawalHint(params.hint) : null;
  return hint && { method: STOCK_WITHDRAW_METHOD, hint };
}

/**
 * Takes the id without its prefix, since the page's own messages never carry one.
 */
function readReset(challengeId: unknown): StockPageAction | null {
  const isValid =
    typeof challengeId === 'string' && STOCK_TRADE_PASSWORD_RESET_ID.test(challengeId);
  return isValid ? { method: 'verifyTradePasswordReset', challengeId } : null;
}

function readAuthorization(requestId: unknown): StockPageAction | null {
  return isPelvastraAuthorizationId(requestId) ? { method: 'authorizeOperation', requestId } : null;
}
