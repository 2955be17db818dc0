/*
 * Reads the two balances that a transfer needs, one after the other. The platform's preview comes
 * first, since it is also the offer that the on-chain read needs; both are then polled every ten
 * seconds while transfers are open.
 */
import { useQueryClient } from '@tanstack/react-query';
import type { TicketFunds } from '@/payments/funds/ticketFunds';
import { privateTicketKey } from '../shared/ticketKeys';
import { useTicketRead } from '../shared/useTicketRead';
import { fetchPlatformUSDTOnchainBalance } from './deposit/platformUSDTDepositQuote';
import { fetchPlatformUSDTFunding } from './deposit/platformUSDTFundingClient';

const POLL_MS = 10_000;

/** What can be moved: on the platform, and in the wallet while deposits are open. */
export function useFundingBalances(funds: TicketFunds, isOpen: boolean) {
  const { baseUrl, session } = funds;
  const queryClient = useQueryClient();
  const previewKey = privateTicketKey(funds, 'usdt-funding');
  const onchainKey = privateTicketKey(funds, 'usdt-funding-onchain');
  const preview = useTicketRead({
    funds,
    key: previewKey,
    action: 'fundingRead',
    read: (context) => fetchPlatformUSDTFunding({ baseUrl, ...context }),
    enabled: isOpen,
    refetchInterval: POLL_MS,
  }).query;
  const offer = preview.data;
  // The configuration version is part of the key, so a changed offer gets a fresh balance and not
  // one read under the earlier terms.
  const onchainBalance = useTicketRead({
    funds,
    key: [...onchainKey, offer?.configurationVersion],
    action: 'fundingRead',
    read: ({ requireCurrent }) => {
      if (!offer) throw new Error('TICKET_USDT_FUNDING_DISPOSED');
      const address = session?.address ?? '';
      return fetchPlatformUSDTOnchainBalance({ address, requireCurrent }, offer);
    },
    enabled: isOpen && offer?.depositEnabled === true,
    refetchInterval: POLL_MS,
  }).query;
  return {
    preview,
    onchainBalance,
    // Invalidation goes by key prefix: `onchainKey` lacks the version and so reaches the balance
    // under every version.
    refreshBalances: () => {
      for (const queryKey of [previewKey, onchainKey]) {
        void queryClient.invalidateQueries({ queryKey });
      }
    },
  };
}
