/*
 * Brings a signed deposit transfer onto its chain and reads the balances that a deposit draws on.
 * Both paths open their client through openDepositNode, which checks the scope and the chain id
 * first. relayDeposit looks for the transaction before it broadcasts, so it can be called again
 * with the same hash after an interruption.
 */
import { erc20Abi, getAddress, type Hex } from 'viem';
import { clock } from '@/platform/clock/clock';
import { createEvmClient, type EvmClient } from '@/wallet/evm/client';
import { findTransaction } from '@/wallet/evm/findTransaction';
import { isSameHex } from '@/wallet/evm/isSameHex';
import type { EvmSendTurn } from '@/wallet/evm/withEvmSendLock';
import { broadcastSignedReservedPayment } from '@/wallet/order-payments/signedReservedPayments';
import type { DepositNetwork, DepositPayment } from './depositRecords';
import type { DepositScope } from './prepareDeposit';

/** Keeps the stock mode's payments apart from those of other products. */
export const depositSigningNamespace = 'pelvastra_deposit';

/** A transaction that is sent later than this before the end may arrive too late. */
const LAST_MOMENT_MS = 10_000;

export function isDepositOpen({ expireTime }: DepositPayment): boolean {
  // With exactly 10 seconds left the deposit already counts as closed; with 10,001 ms it is still
  // open.
  return expireTime - clock.now() > LAST_MOMENT_MS;
}

/** Makes sure that the signed transfer is on the chain; as often as it takes. */
export async function relayDeposit(
  scope: DepositScope,
  payment: DepositPayment,
  txHash: Hex,
  turn: EvmSendTurn,
  confirmOrder = async () => {},
): Promise<void> {
  const client = await openDepositNode(scope, payment.network);
  // Comes before the check for expiry: a transfer that is already there counts as done even if the
  // deposit has since run out.
  if (await isOnChain(client, scope, payment, txHash)) return;
  scope.requireCurrent();
  const requireOpen = async () => {
    if (payment.status !== 'CREATED' || !isDepositOpen(payment)) {
      throw new Error('PELVASTRA_DEPOSIT_EXPIRED');
    }
  };
  await requireOpen();
  const { intent } = payment.order;
  await broadcastSignedReservedPayment(
    scope,
    intent,
    depositSigningNamespace,
    txHash,
    turn,
    async () => {
      // Openness is tested again after confirmOrder, because waiting for it uses up time. The
      // status is the one in the payment passed in; only the clock is read anew.
      await confirmOrder();
      await requireOpen();
    },
  );
}

/** In the smallest units of the token and of the network's coin. */
export interface DepositWalletBalances {
  tokenBalance: bigint;
  nativeBalance: bigint;
}

export async function readDepositWalletBalances(
  scope: Pick<DepositScope, 'address' | 'requireCurrent'>,
  network: DepositNetwork,
): Promise<DepositWalletBalances> {
  const client = await openDepositNode(scope, network);
  const owner = getAddress(scope.address);
  // The "pending" tag asks the node to count transactions it knows of that no block holds yet, so
  // coins already on their way out aren't offered twice.
  const [nativeBalance, tokenBalance] = await Promise.all([
    client.getBalance({ address: owner, blockTag: 'pending' }),
    client.readContract({
      address: network.tokenContract,
      abi: erc20Abi,
      functionName: 'balanceOf',
      args: [owner],
      blockTag: 'pending',
    }),
  ]);
  // Balances of an account that is no longer current must not reach the caller.
  scope.requireCurrent();
  return { nativeBalance, tokenBalance };
}

export async function openDepositNode(
  { requireCurrent }: Pick<DepositScope, 'requireCurrent'>,
  { network, chainId }: DepositNetwork,
): Promise<EvmClient> {
  requireCurrent();
  const client = await createEvmClient(network, { batch: true });
  requireCurrent();
  const served = await client.getChainId();
  requireCurrent();
  // A node that serves another chain would give balances and transactions that have nothing to do
  // with this deposit.
  if (served !== chainId) throw new Error('PELVASTRA_DEPOSIT_CHAIN_MISMATCH');
  return client;
}

async function isOnChain(
  client: EvmClient,
  { address }: DepositScope,
  { order }: DepositPayment,
  hash: Hex,
): Promise<boolean> {
  const found = await findTransaction(client, hash);
  // Unknown to the node means that relayDeposit goes on to broadcast; a transaction that is found
  // but differs throws below instead, so nothing is sent.
  if (!found) return false;
  const { intent } = order;
  // The data holds recipient and units, so equal data means the same transfer, and the sender has
  // to be this wallet.
  const isTransfer =
    isSameHex(found.to, intent.to) &&
    isSameHex(found.from, address) &&
    found.value === 0n &&
    found.input === intent.data;
  if (!isTransfer) throw new Error('PELVASTRA_DEPOSIT_TX_MISMATCH');
  return true;
}
