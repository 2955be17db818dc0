import { getAddress } from 'viem';
import { estimateEvmAdditionalFee } from '@/wallet/evm/additionalFee';
import { createEvmClient } from '@/wallet/evm/client';
import { requiresEvmGasEstimate } from '@/wallet/evm/network';
import type { EvmRecoveryScope } from './recoveryScope';
import { feePrice } from './recoveryTerms';
import type { RecoveryTransaction } from './recoveryTransaction';

/** Where gas pays for more than its work, a cancel at the 21000 of a plain transfer would fail. */
export function requireRecoveryFeeNetwork({ network }: EvmRecoveryScope): void {
  if (requiresEvmGasEstimate(network)) throw new Error('RECOVERY_CHAIN_UNSUPPORTED');
}

/** Makes sure that the address can pay a replacement, and gives its highest network fee in wei. */
export async function requireRecoveryFeeBudget(
  scope: EvmRecoveryScope,
  request: RecoveryTransaction,
): Promise<bigint> {
  const { network } = scope;
  const { to, value, data, gas } = request;
  const account = getAddress(scope.address);
  const client = await createEvmClient(network);
  const [balance, additionalFee] = await Promise.all([
    client.getBalance({ address: account }),
    estimateEvmAdditionalFee({
      network,
      account,
      to: to ?? undefined,
      value,
      data,
      gas,
      gasLimitIsFinal: true,
    }),
  ]);
  scope.requireCurrent();
  const fee = gas * feePrice(request) + additionalFee;
  if (balance < value + fee) throw new Error('RECOVERY_BALANCE_INSUFFICIENT');
  return fee;
}
