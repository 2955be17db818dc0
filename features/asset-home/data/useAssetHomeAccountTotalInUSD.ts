import { indexTokensById } from '@/wallet/cache/tokenIndex';
import {
  selectAccountValuationHoldings,
  sumWalletTokensInUSD,
} from '@/wallet/cache/tokenValuation';
import { useWalletSessionTokens, useWalletSessionWalletTokens } from '@/wallet/session/cacheReads';
import { useSelectedAccount } from '@/wallet/session/useSelectedAccount';

/**
 * What the selected account holds on the selected network, or on all; null until that was read for the
 * first time. For display only.
 */
export function useAssetHomeAccountTotalInUSD(): number | null {
  const { selectedAccountIds, selectedNetwork } = useSelectedAccount();
  const tokensById = indexTokensById(useWalletSessionTokens());
  const walletTokens = useWalletSessionWalletTokens();
  const holdings = [
    ...selectAccountValuationHoldings(
      selectedAccountIds,
      walletTokens,
      tokensById,
      selectedNetwork,
    ).values(),
  ];
  const isRead = holdings.some(({ ui_balance }) => ui_balance !== null);
  return isRead ? sumWalletTokensInUSD(holdings, tokensById) : null;
}
