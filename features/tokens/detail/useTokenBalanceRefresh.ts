import { useEffect, useEffectEvent } from 'react';
import { captureError } from '@/api/log/captureError';
import { devWarn } from '@/api/log/developmentLog';
import { updateTokenBalance } from '@/wallet/balances/updateTokenBalance';
import type { TokenRow, WalletAccountRow } from '@/wallet/db/schema';

/** Reads the balance from the chain once for each token and account that is shown. */
export function useTokenBalanceRefresh(token: TokenRow, account: WalletAccountRow): void {
  const refresh = useEffectEvent(() => {
    updateTokenBalance(token, account).catch((error) => {
      devWarn('Failed to update the token balance', error);
      captureError(error, { context: 'update_token_balance', tokenId: token.id });
    });
  });
  // biome-ignore lint/correctness/useExhaustiveDependencies: a new price is no reason to read again
  useEffect(() => refresh(), [token.id, account.id]);
}
