import { useIsFocused } from 'expo-router';
import { calcPlatformAssetValueInUSD } from '@/features/ticket/platformTicketAccount';
import { usePlatformBalances } from '@/features/ticket/usePlatformBalances';
import type { TicketFundsController } from '@/payments/funds/ticketFunds';
import { useTicketFundsSession } from '@/payments/funds/useTicketFundsSession';
import { useLookAgain } from '@/ui/navigation/useLookAgain';

export type PlatformAccountStatus =
  'ready' | 'loading' | 'empty' | 'unsigned' | 'noFundsAccount' | 'unavailable';

/** The Ticket account of the selected wallet; loaded while its screen is in front and `enabled`. */
export function usePlatformTicketAccount(enabled: boolean) {
  const isFocused = useIsFocused();
  const funds = useTicketFundsSession();
  const { session } = funds;
  const { query, refresh, enabled: isRead } = usePlatformBalances(funds, enabled);
  useLookAgain(isRead && !query.isSuccess, () =>
    query.refetch({ cancelRefetch: false, throwOnError: true }),
  );

  const balances = (session && enabled && query.data) || null;
  const status = resolvePlatformAccountStatus({
    fundsStatus: funds.status,
    hasSession: session !== null,
    enabled,
    hasBalances: balances !== null,
    // Stays so while a look is under way: what the page says of it must not come and go.
    hasFailed: query.errorUpdateCount > 0,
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
      if (session) await refresh();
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
