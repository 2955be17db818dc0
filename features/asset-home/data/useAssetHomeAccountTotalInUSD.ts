import { calcAccountTotalInUSD } from '@/wallet/cache/tokenValuation';
import { useWalletSessionTokens, useWalletSessionWalletTokens } from '@/wallet/session/cacheReads';
import { useSelectedAccount } from '@/wallet/session/useSelectedAccount';

/** What the selected account holds on the selected network, or on all. For display only. */
export function useAssetHomeAccountTotalInUSD(): number {
  const { selectedAccountIds, selectedNetwork } = useSelectedAccount();
  const tokens = useWalletSessionTokens();
  const holdings = useWalletSessionWalletTokens();
  return calcAccountTotalInUSD(selectedAccountIds, holdings, tokens, selectedNetwork);
}
