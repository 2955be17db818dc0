import type { TokenBalance } from '@/wallet/balances/tokenBalance';
import { updateTokenBalance } from '@/wallet/balances/updateTokenBalance';
import type { TokenRow, WalletAccountRow } from '@/wallet/db/schema';

type TokenBalanceLoad = { kind: 'loaded'; balance: TokenBalance } | { kind: 'empty' };

/** The sender's balance as the chain tells it now; "empty" where the token has none to read. */
export async function loadTokenBalance(
  token: TokenRow,
  sender: WalletAccountRow,
): Promise<TokenBalanceLoad> {
  const balance = await updateTokenBalance(token, sender);
  return balance ? { kind: 'loaded', balance } : { kind: 'empty' };
}
