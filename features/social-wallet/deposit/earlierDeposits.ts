import type { Hex } from 'viem';
import { socialWalletDepositIntent } from '@/im/model/money/depositIntent';
import type { SocialWalletDepositRecord } from '@/im/model/money/depositRecord';
import { isSuperseded } from '@/wallet/evm/isSuperseded';
import { type PaymentNode, readNextNonce } from '@/wallet/order-payments/paymentNode';
import { askDepositNode, type SocialWalletDepositScope } from './depositQuote';
import { isBindRefused } from './sendDeposit';
import { isDepositOpen } from './signDeposit';
import { readDepositSignature } from './storedDeposits';

/** What other deposits mean for the one that is to be signed next. */
interface EarlierDeposits {
  /** One of them has to end before the service is asked for a new one. */
  isPending: boolean;
  /**
   * Of what was signed here and never sent. The next signature has to take these very nonces: then no
   * node ever mines both.
   */
  unsentNonces: readonly number[];
}

export function depositPending(): Error {
  return new Error('SOCIAL_WALLET_DEPOSIT_PENDING');
}

export async function judgeEarlierDeposits(
  scope: SocialWalletDepositScope,
  node: PaymentNode,
  deposits: readonly SocialWalletDepositRecord[],
): Promise<EarlierDeposits> {
  const judged = await Promise.all(deposits.map((record) => judgeDeposit(scope, node, record)));
  scope.requireCurrent();
  return {
    isPending: judged.some(({ isPending }) => isPending),
    unsentNonces: judged.flatMap(({ unsentNonce }) => unsentNonce ?? []),
  };
}

async function judgeDeposit(
  scope: SocialWalletDepositScope,
  node: PaymentNode,
  record: SocialWalletDepositRecord,
): Promise<{ isPending: boolean; unsentNonce?: number }> {
  const { status, txHash, nonce, payer } = record;
  if (status === 'submitted' && txHash && nonce !== null) {
    const sent = { address: payer, hash: txHash as Hex, nonce };
    return { isPending: !(await isSuperseded(node.client, sent)) };
  }
  if (status !== 'created') return { isPending: false };

  const isOpen = isDepositOpen(record);
  // Nobody can go on with it while another account is selected, and it uses none of that one's nonces.
  if (payer.toLowerCase() !== scope.address) return { isPending: isOpen };
  const signature = await readDepositSignature(scope, node, record).catch((error) => {
    // What can't be read can't be sent either.
    if (isUnreadable(error)) return null;
    throw error;
  });
  if (!signature) return { isPending: isOpen };
  const intent = socialWalletDepositIntent(record, payer);
  const isUnused = (await askDepositNode(readNextNonce(node, intent))) === signature.nonce;
  // The service won't take it any more, and the next one takes its place in the payer's order.
  const isGivenUp = !isOpen && isBindRefused(signature) && isUnused;
  return { isPending: !isGivenUp, unsentNonce: signature.nonce };
}

function isUnreadable(error: unknown): boolean {
  return error instanceof Error && error.message === 'SOCIAL_WALLET_DEPOSIT_STORAGE_INVALID';
}
