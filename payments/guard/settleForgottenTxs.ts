import { eq } from 'drizzle-orm';
import type { Hex } from 'viem';
import { TxStatus } from '@/config/network';
import { fetchMinedNonces } from '@/payments/sent/openTxs';
import type { TxRecord } from '@/payments/sent/txRecord';
import { db } from '@/wallet/db/database';
import { nowTimestamp } from '@/wallet/db/nowTimestamp';
import { txs } from '@/wallet/db/schema';
import { createEvmClient } from '@/wallet/evm/client';
import { isSuperseded } from '@/wallet/evm/isSuperseded';
import type { EvmRecoveryScope } from '@/wallet/stuck-payments/recoveryScope';
import { fetchOpenPayments, findWinner, showEnds, writeEnds } from './paymentEnds';

/** Nodes forget older transactions: what they don't know may still have been paid. */
const REMEMBERED_SECONDS = 24 * 60 * 60;

/**
 * Writes into the history how payments ended that nobody followed. One whose nonce went to another
 * transaction can never be made; most such never reached a node.
 */
export async function settleForgottenTxs(
  scope: EvmRecoveryScope,
  latestNonce: number,
): Promise<void> {
  let hasSettled = false;
  for (const row of await fetchOpenPayments(scope)) {
    const { nonce } = row.ext;
    const isUsed = nonce !== undefined && nonce < latestNonce;
    if (!isUsed || row.status === TxStatus.FAILED) continue;
    if (await settlePayment(scope, row, nonce)) hasSettled = true;
  }
  if (hasSettled) await showEnds(scope);
}

/** False while nobody can tell. */
async function settlePayment(
  scope: EvmRecoveryScope,
  row: TxRecord,
  nonce: number,
): Promise<boolean> {
  const hash = row.tx_hash as Hex;
  const winner = await findWinner(scope, [hash]);
  if (winner) {
    await writeEnds([row], winner, nonce);
    return true;
  }
  const isRemembered = row.created_at >= nowTimestamp() - REMEMBERED_SECONDS;
  const isLost = await (isRemembered
    ? hasLostNonce(scope, hash, nonce)
    : hasLostToKnownTx(scope, nonce));
  if (isLost) await db.update(txs).set({ status: TxStatus.FAILED }).where(eq(txs.id, row.id));
  return isLost;
}

async function hasLostNonce(scope: EvmRecoveryScope, hash: Hex, nonce: number): Promise<boolean> {
  const client = await createEvmClient(scope.network, { batch: true });
  return isSuperseded(client, { address: scope.address, hash, nonce });
}

async function hasLostToKnownTx(scope: EvmRecoveryScope, nonce: number): Promise<boolean> {
  const { accountId, network, address } = scope;
  return (await fetchMinedNonces(accountId, network, address)).has(nonce);
}
