/*
 * Polls the funds behind the payment options with one query per option, and folds the results into
 * a map keyed by option id. The timed reads run only while the app is active and the address is
 * not empty.
 */
import { useQueries } from '@tanstack/react-query';
import { useIsAppActive } from '@/platform/app-state/useIsAppActive';
import type { UCardPaymentOption, UCardPaymentOptionId } from '../records/paymentOptions';
import { readUCardPaymentBalance, type UCardPaymentFunds } from './readUCardPaymentBalance';

const READ_EVERY_MS = 30_000;

export type UCardPaymentBalance =
  { status: 'loading' | 'error' } | ({ status: 'ready' } & UCardPaymentFunds);

/** The payer's funds for each payment option, kept fresh while the app is in front. */
export function useUCardPaymentBalances(
  address: string,
  options: readonly UCardPaymentOption[],
): {
  balances: ReadonlyMap<UCardPaymentOptionId, UCardPaymentBalance>;
  refresh: () => void;
} {
  const isActive = useIsAppActive();
  const reads = useQueries({
    queries: options.map((option) => ({
      queryKey: ['ucard', 'paymentBalance', address, option.id, option.tokenAddress],
      queryFn: () => readUCardPaymentBalance(address, option),
      enabled: isActive && address !== '',
      refetchInterval: READ_EVERY_MS,
      staleTime: 0,
      gcTime: 0,
      retry: false,
    })),
  });
  const balances = new Map<UCardPaymentOptionId, UCardPaymentBalance>();
  // useQueries returns its results in the order of its queries, so the index pairs each read with
  // its option.
  options.forEach(({ id }, index) => {
    const read = reads[index];
    // Fetching is tested first, so amounts from an earlier read are not offered as ready while a
    // new read runs. A disabled query without data is pending and shows as loading too.
    if (!read || read.isFetching || read.isPending) balances.set(id, { status: 'loading' });
    else if (read.isError) balances.set(id, { status: 'error' });
    else balances.set(id, { status: 'ready', ...read.data });
  });
  return {
    balances,
    refresh: () => {
      for (const read of reads) void read.refetch();
    },
  };
}
