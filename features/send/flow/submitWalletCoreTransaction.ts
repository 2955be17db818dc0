import { submitTransaction } from '@/api/wallet-core/walletHistory';
import type { Network } from '@/config/network';
import { isWalletCoreApiEnabled } from '@/config/walletCoreFlag';
import { invalidateTxListCaches } from '@/payments/sent/txListInvalidation';
import type { WalletAccountRow } from '@/wallet/db/schema';
import { resolveBackendWalletId, resolveChainId } from './backendWalletId';

/** Makes histories load again and tells the backend of the transaction, where that is switched on. */
export async function submitWalletCoreTransaction(
  fromAccount: WalletAccountRow,
  network: Network,
  txHash: string,
): Promise<void> {
  invalidateTxListCaches();
  if (!isWalletCoreApiEnabled()) return;
  const chainId = resolveChainId(network);
  const walletId = await resolveBackendWalletId(fromAccount);
  await submitTransaction({ walletId, chainId, txHash });
}
