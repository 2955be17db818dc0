/*
 * Reads the platform account and then the market's last price, and joins them in one flat record
 * for a screen. The account is required: if it fails, so does the read. The snapshot is optional,
 * and most failures there only leave the price null. Both requests use the access token handed in
 * by `useTicketRead`.
 */
import { captureError } from '@/api/log/captureError';
import { isAuthError } from '@/api/wallet-core/errors';
import { walletCoreRequest } from '@/api/wallet-core/request';
import type { TicketFunds } from '@/payments/funds/ticketFunds';
import { type PlatformTicketAccount, parsePlatformTicketAccount } from './platformTicketAccount';
import { privateTicketKey } from './shared/ticketKeys';
import { type TicketReadContext, useTicketRead } from './shared/useTicketRead';
import { parseTicketSnapshot } from './ticketSnapshot';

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
 * Five minutes.
 */
const KEPT_MS = 300_000;

/** Read again whenever its screen comes to the front. */
export function usePlatformBalances(funds: TicketFunds, enabled: boolean) {
  return useTicketRead({
    funds,
    key: privateTicketKey(funds, 'platformBalances'),
    action: 'platformAccount',
    read: (context) => loadPlatformBalances(funds.baseUrl, context),
    enabled,
    gcTime: KEPT_MS,
    inBackground: true,
  });
}

async function loadPlatformBalances(
  baseUrl: string,
  { accessToken, requireCurrent }: TicketReadContext,
): Promise<PlatformBalances> {
  const request = (path: string) =>
    walletCoreRequest(`/tessamund/ticket-market/${path}`, { accessToken, baseUrl });

  const account = parsePlatformTicketAccount(await request('account'));
  // Asked after the wait and before the token is used for a second request.
  requireCurrent();
  let ticketLastPrice: string | null = null;
  try {
    // Parsing sits inside the `try` as well, so a malformed snapshot costs the price, not the
    // balances. A snapshot without a quote gives null and isn't logged.
    ticketLastPrice = parseTicketSnapshot(await request('snapshot')).quote?.lastPrice ?? null;
  } catch (error) {
    requireCurrent();
    // A refused login concerns the whole read, so it must not pass for a missing price.
    if (isAuthError(error)) throw error;
    // Balances are worth showing without a price.
    captureError(error, { module: 'ticket', action: 'platformMarketSnapshot' });
  }
  // The account's "standard" amounts become the ticket ones here, and "frozen" becomes "locked".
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
