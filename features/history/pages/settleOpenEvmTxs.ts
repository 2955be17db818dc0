import type { Network } from '@/config/network';
import { isEvm } from '@/config/networkFamilies';
import { settleMissedTxs } from '@/payments/guard/followReplacement';
import type { TxRecord } from '@/payments/sent/txRecord';
import type { WalletAccountRow } from '@/wallet/db/schema';
import { listRecoveryAttempts } from '@/wallet/stuck-payments/listRecoveryAttempts';
import { recoveryClient } from '@/wallet/stuck-payments/recoveryClient';
import { isOpenTx } from './isOpenTx';

/**
 * Looks up how payments ended that nobody follows any more, as after a restart of the app. The
 * history loads anew when one has.
 */
export async function settleOpenEvmTxs(
  account: WalletAccountRow,
  network: Network,
  items: readonly TxRecord[],
): Promise<void> {
  const isLeftOpen = items.some((row) => isOpenTx(row) && row.ext.nonce !== undefined);
  if (!isEvm(network) || !isLeftOpen) return;
  const { wallet_id: walletId, id: accountId, address: owner } = account;
  // What a block holds is true whatever is selected by now.
  const scope = { walletId, accountId, address: owner, network, requireCurrent: () => {} };
  const [attempts, { client, address }] = await Promise.all([
    listRecoveryAttempts(scope),
    recoveryClient(scope),
  ]);
  const latestNonce = await client.getTransactionCount({ address, blockTag: 'latest' });
  settleMissedTxs(scope, attempts, latestNonce);
}
