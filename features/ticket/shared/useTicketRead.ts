import {
  type QueryFunction,
  type QueryFunctionContext,
  type QueryKey,
  type UseQueryOptions,
  useQuery,
  useQueryClient,
} from '@tanstack/react-query';
import { useIsFocused } from 'expo-router';
import { captureError } from '@/api/log/captureError';
import { isAuthError, WalletCoreApiError } from '@/api/wallet-core/errors';
import { stillHolds } from '@/api/wallet-core/stillHolds';
import { renewRefusedSession } from '@/payments/funds/renewRefusedSession';
import type { TicketFunds } from '@/payments/funds/ticketFunds';
import { useIsAppActive } from '@/platform/app-state/useIsAppActive';

export interface TicketReadContext {
  accessToken: string;
  /** Throws once nobody waits for the answer any more. */
  requireCurrent: () => void;
}

interface TicketRead<Data> {
  funds: TicketFunds;
  /** Names the read in error reports. */
  action: string;
  read: (context: TicketReadContext) => Promise<Data>;
  /** The service may say no as a matter of course: that isn't reported. */
  mayBeRefused?: boolean;
}

interface TicketReadOptions<Data>
  extends TicketRead<Data>,
    Pick<UseQueryOptions<Data>, 'staleTime' | 'gcTime' | 'refetchInterval' | 'structuralSharing'> {
  key: QueryKey;
  /** What else has to hold before anything is read. */
  enabled?: boolean;
  /** Goes on while the app is out of sight. */
  inBackground?: boolean;
}

/**
 * One cached read for the funds account. It runs while its screen is in front and its user signed
 * in, and handles its errors itself; the screen only shows that there was one.
 */
export function useTicketRead<Data>(options: TicketReadOptions<Data>) {
  const { funds, key, staleTime = 0, gcTime = 0, refetchInterval, structuralSharing } = options;
  const client = useQueryClient();
  const isFocused = useIsFocused();
  const isAppActive = useIsAppActive();
  const enabled =
    isFocused &&
    (isAppActive || options.inBackground === true) &&
    funds.session !== null &&
    options.enabled !== false;
  const query = useQuery({
    queryKey: key,
    queryFn: readForFunds(options),
    enabled,
    staleTime,
    gcTime,
    refetchInterval,
    structuralSharing,
    retry: false,
    refetchOnWindowFocus: false,
    refetchOnReconnect: false,
  });
  return {
    /** Take single fields of it: each one taken is one more reason to draw again. */
    query,
    enabled,
    /** Joins a read that is running. Out of sight it only marks what is known as out of date. */
    refresh: async () => {
      if (enabled) await query.refetch({ cancelRefetch: false });
      else await client.invalidateQueries({ queryKey: key, exact: true });
    },
  };
}

function readForFunds<Data>(options: TicketRead<Data>): QueryFunction<Data> {
  const { funds, action, read, mayBeRefused = false } = options;
  return async (context) => {
    const { signal } = context;
    const scope = funds.scopeForCurrent();
    const accessToken = funds.session?.accessToken ?? '';
    const requireCurrent = () => {
      if (signal.aborted) throw new Error('Ticket read disposed');
      scope.requireCurrent();
    };
    let hasBegun = false;
    try {
      requireCurrent();
      hasBegun = true;
      const data = await read({ accessToken, requireCurrent });
      requireCurrent();
      return data;
    } catch (error) {
      if (!stillHolds(requireCurrent)) leave(context, hasBegun);
      else if (isAuthError(error) && renewRefusedSession(funds)) leave(context, false);
      else if (!(mayBeRefused && error instanceof WalletCoreApiError)) {
        captureError(error, { module: 'ticket', action });
      }
      throw error;
    }
  };
}

/**
 * Ends a read as if it had never begun: whoever left and comes back finds no failure. A screen that
 * is in front by then and has waited for this very read starts its own.
 */
function leave({ client, queryKey, signal }: QueryFunctionContext, isWanted: boolean): void {
  const query = client.getQueryCache().find({ queryKey, exact: true });
  if (!query || signal.aborted) return;
  void query.cancel({ revert: true });
  if (!isWanted) return;
  // The screens have to take note of the change first.
  setTimeout(() => {
    const waiting = query.observers.find(({ options }) => options.enabled === true);
    void waiting?.refetch({ cancelRefetch: false });
  });
}
