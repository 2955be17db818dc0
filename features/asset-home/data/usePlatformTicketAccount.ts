import { useQuery } from '@tanstack/react-query';
import { useIsFocused } from 'expo-router';
import { captureError } from '@/api/log/captureError';
import { calcPlatformAssetValueInUSD } from '@/features/ticket/platformTicketAccount';
import {
  type TicketFundsController,
  useTicketFundsSession,
} from '@/features/ticket/useTicketFundsSession';
import { isAuthError, isDisposal, loadPlatformBalances } from './platformTicketAccount';

export type PlatformAccountStatus =
  'ready' | 'loading' | 'empty' | 'unsigned' | 'noFundsAccount' | 'unavailable';

/** The Ticket account of the selected wallet; loaded while its screen is in front and `enabled`. */
export function usePlatformTicketAccount(enabled: boolean) {
  const isFocused = useIsFocused();
  const funds = useTicketFundsSession();
  const { session, baseUrl, scopeKey } = funds;
  const accessToken = session?.accessToken;
  const owner = `${scopeKey}:${session?.userId ?? ''}`;
  const query = useQuery({
    queryKey: ['asset-home', 'platform-account', baseUrl, owner, session?.expiresAt ?? ''],
    queryFn: ({ signal }) =>
      loadPlatformBalances(funds, accessToken ?? '', signal).catch((error) => {
        // Of a session that is no longer shown: the current one is not to blame.
        if (signal.aborted) throw error;
        if (isAuthError(error)) void funds.refresh();
        else if (!isDisposal(error)) {
          captureError(error, { module: 'ticket', action: 'platformAccount' });
        }
        throw error;
      }),
    enabled: isFocused && enabled && accessToken !== undefined,
    staleTime: 0,
    gcTime: 300_000,
    retry: false,
    refetchOnWindowFocus: false,
    refetchOnReconnect: false,
  });

  const balances = (session && enabled && query.data) || null;
  const status = resolvePlatformAccountStatus({
    fundsStatus: funds.status,
    hasSession: session !== null,
    enabled,
    hasBalances: balances !== null,
    hasFailed: query.isError,
  });
  return {
    status,
    balances,
    /** Null while it can't be told. */
    valuation: balances
      ? calcPlatformAssetValueInUSD(balances, balances.ticketLastPrice)
      : status === 'noFundsAccount'
        ? { totalUSD: '0', ticketPriceUnavailable: false }
        : null,
    refresh: async () => {
      if (!isFocused || !enabled) return;
      if (accessToken !== undefined) await query.refetch({ cancelRefetch: false });
      else if (funds.status === 'noFundsAccount') await funds.refresh();
    },
    funds,
  };
}

interface PlatformAccountState {
  fundsStatus: TicketFundsController['status'];
  hasSession: boolean;
  enabled: boolean;
  hasBalances: boolean;
  hasFailed: boolean;
}

function resolvePlatformAccountStatus(state: PlatformAccountState): PlatformAccountStatus {
  const { fundsStatus, hasSession, enabled, hasBalances, hasFailed } = state;
  if (hasSession) {
    if (!enabled) return 'empty';
    if (hasBalances) return 'ready';
    return hasFailed ? 'unavailable' : 'loading';
  }
  if (fundsStatus === 'unsupported') return 'unsigned';
  // A session that ended this very moment is being restored.
  return fundsStatus === 'ready' ? 'loading' : fundsStatus;
}
