/*
 * Loads the account and the market price of the Ticket platform one after the other and merges
 * them into one flat record. Both go through an inner request function that ties every answer to
 * the scope taken at the start and to the abort signal. A failed account request rejects the whole
 * load, while a failed snapshot costs just the price. The two predicates at the end sort errors,
 * so that disposals and auth failures reach the caller instead of being logged as a missing price.
 */
import { captureError } from '@/api/log/captureError';
import { WalletCoreApiError } from '@/api/wallet-core/errors';
import { walletCoreRequest } from '@/api/wallet-core/request';
import {
  type PlatformTicketAccount,
  parsePlatformTicketAccount,
} from '@/features/ticket/platformTicketAccount';
import { parseTicketSnapshot } from '@/features/ticket/ticketSnapshot';
import type { TicketFundsController } from '@/features/ticket/useTicketFundsSession';

/** What the user owns on the Ticket platform. Amounts are decimal strings. */
export interface PlatformBalances extends Pick<PlatformTicketAccount, 'holdings' | 'totals'> {
  ticketAvailable: string;
  ticketLocked: string;
  ptsAvailable: string;
  ptsLocked: string;
  ticketCashAvailable: string;
  ticketCashLocked: string;
  usdtAvailable: string;
  usdtLocked: string;
  /** In USDT; null while the market doesn't tell. */
  ticketLastPrice: string | null;
}

/**
 * Both texts are matched word for word in isDisposal, so rewording one where it is thrown turns a
 * dropped answer into a reported failure.
 */
const SCOPE_CHANGED = 'TICKET_FUNDS_SCOPE_CHANGED';
const REQUEST_DISPOSED = 'Platform account request disposed';

/** Every answer is dropped that arrives for another wallet, account or environment. */
export async function loadPlatformBalances(
  funds: TicketFundsController,
  accessToken: string,
  signal: AbortSignal,
): Promise<PlatformBalances> {
  const { baseUrl } = funds;
  // Taken once before the first request, so both answers are held against the same scope.
  const scope = funds.scopeForCurrent();
  const request = async (path: string) => {
    scope.requireCurrent();
    const data = await walletCoreRequest(`/tessamund/ticket-market/${path}`, {
      accessToken,
      baseUrl,
    });
    // Checked again because the scope can change while the answer is under way.
    scope.requireCurrent();
    // The signal isn't handed to the request, so an abort doesn't stop it; its answer is thrown
    // away here.
    if (signal.aborted) throw new Error(REQUEST_DISPOSED);
    return data;
  };

  const account = parsePlatformTicketAccount(await request('account'));
  let ticketLastPrice: string | null = null;
  try {
    // Parsing sits inside the try as well: a snapshot that can't be parsed leaves the price null,
    // as does one without a quote.
    ticketLastPrice = parseTicketSnapshot(await request('snapshot')).quote?.lastPrice ?? null;
  } catch (error) {
    // An abort is tested first, so whatever error follows it is passed on and not logged.
    if (signal.aborted || isDisposal(error) || isAuthError(error)) throw error;
    // Balances are worth showing without a price.
    captureError(error, { module: 'ticket', action: 'platformMarketSnapshot' });
  }
  return {
    holdings: account.holdings,
    totals: account.totals,
    ticketAvailable: account.availableStandard,
    ticketLocked: account.frozenStandard,
    ptsAvailable: account.ptsAvailable,
    ptsLocked: account.ptsFrozen,
    ticketCashAvailable: account.ticketCashAvailable,
    ticketCashLocked: account.ticketCashFrozen,
    usdtAvailable: account.usdtAvailable,
    usdtLocked: account.usdtFrozen,
    ticketLastPrice,
  };
}

export function isAuthError(error: unknown): boolean {
  return error instanceof WalletCoreApiError && error.isAuthError;
}

/** Nobody waits for the answer any more. */
export function isDisposal(error: unknown): boolean {
  return (
    error instanceof Error &&
    (error.message === SCOPE_CHANGED || error.message === REQUEST_DISPOSED)
  );
}
