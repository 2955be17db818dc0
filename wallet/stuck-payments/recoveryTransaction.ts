import type { AccessList, Address, Hex } from 'viem';
import type { PendingEvmTransaction } from './pendingTransaction';
import type { RecoveryFeeTerms } from './recoveryTerms';

/** A cancel uses up the nonce for nothing; an accelerate sends the same again at a higher fee. */
export type RecoveryAction = 'cancel' | 'accelerate';

/** A replacement, ready for signing. */
export type RecoveryTransaction = RecoveryFeeTerms & {
  chainId: number;
  nonce: number;
  gas: bigint;
  to: Address | null;
  value: bigint;
  data: Hex;
  accessList?: AccessList;
};

export function recoveryTransaction(
  original: PendingEvmTransaction,
  action: RecoveryAction,
  gas: bigint,
  terms: RecoveryFeeTerms,
): RecoveryTransaction {
  const { chainId, nonce } = original;
  const common = { ...terms, chainId, nonce, gas };
  // An access list would cost a cancel more gas than a plain transfer has.
  if (action === 'cancel') return { ...common, to: original.from, value: 0n, data: '0x' };
  const { to, value, input, accessList } = original;
  return { ...common, to, value, data: input, accessList };
}

/** Equal for transactions that pay the same to the same recipient with the same data. */
export function recoveryIntentFingerprint({
  to,
  value,
  input,
}: Pick<PendingEvmTransaction, 'to' | 'value' | 'input'>): string {
  return `${to}:${value}:${input}`.toLowerCase();
}
