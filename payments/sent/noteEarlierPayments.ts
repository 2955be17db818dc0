/*
 * Fills the record of sent EVM transactions from two stored sources: the open rows of the history
 * and the recovery journals. Both end in noteEarlier, which brings network, address, nonce and
 * hash into one form. The history comes first, and if reading it fails, no journal is read.
 */
import type { Hex } from 'viem';
import type { Network } from '@/config/network';
import { getEnabledEvmNetworks } from '@/config/networkConfigs';
import { isEvm, networkToNetworkId } from '@/config/networkFamilies';
import { db } from '@/wallet/db/database';
import { walletAccounts } from '@/wallet/db/schema';
import { noteSentTransaction } from '@/wallet/evm/sentTransactions';
import { listRecoveryAttempts } from '@/wallet/stuck-payments/listRecoveryAttempts';
import { isTransactionHash } from '@/wallet/stuck-payments/nodeRecords';
import type { EvmRecoveryScope } from '@/wallet/stuck-payments/recoveryScope';
import { fetchAllOpenTxs } from './openTxs';

/**
 * Notes for all EVM addresses what the history has open, and what was replaced: a payment under
 * another hash, or one that the history doesn't list. Fails, once all else is noted, where a journal
 * can't be read.
 */
export async function noteEarlierPayments(): Promise<void> {
  for (const { network, from_address, tx_hash, ext } of await fetchAllOpenTxs()) {
    // Compared with undefined because 0 is a valid nonce, that of an address's first transaction.
    if (isEvm(network) && ext.nonce !== undefined) {
      noteEarlier(network, from_address, ext.nonce, tx_hash);
    }
  }
  // Waits for all journals, so one that can't be read doesn't keep the others from being noted. Of
  // several failures the first in scope order is thrown.
  const readings = await Promise.allSettled((await listScopes()).map(noteReplacements));
  const failure = readings.find((reading) => reading.status === 'rejected');
  if (failure) throw failure.reason;
}

/**
 * Pairs each EVM account with each enabled EVM network: 2 accounts and 3 networks give 6 scopes.
 */
async function listScopes(): Promise<EvmRecoveryScope[]> {
  const accounts = await db.select().from(walletAccounts);
  return accounts
    .filter(({ network }) => isEvm(network))
    .flatMap(({ id, wallet_id, address }) =>
      getEnabledEvmNetworks().map((network) => ({
        walletId: wallet_id,
        accountId: id,
        address,
        network,
        // Never objects, so it stops no reading.
        requireCurrent: () => {},
      })),
    );
}

async function noteReplacements(scope: EvmRecoveryScope): Promise<void> {
  for (const { nonce, txHash, originalTxHash } of await listRecoveryAttempts(scope)) {
    // Original and replacement carry the same nonce, and either may be the one that gets mined.
    for (const hash of [originalTxHash, txHash]) {
      noteEarlier(scope.network, scope.address, nonce, hash);
    }
  }
}

function noteEarlier(network: Network, address: string, nonce: number, txHash: string): void {
  const chainId = networkToNetworkId(network);
  // Entries without a chain id or with a malformed hash are passed over, not reported as failures.
  if (chainId === null || !isTransactionHash(txHash)) return;
  noteSentTransaction({ chainId, address }, { hash: txHash.toLowerCase() as Hex, nonce });
}
