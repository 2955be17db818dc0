import { getAddress } from 'viem';
import { Network } from '@/config/network';
import { estimateEvmAdditionalFee } from '@/wallet/evm/additionalFee';
import { createEvmClient } from '@/wallet/evm/client';
import type { EvmRecoveryScope } from './recoveryScope';
import { feePrice } from './recoveryTerms';
import type { RecoveryTransaction } from './recoveryTransaction';

/** A plain transfer costs more than 21000 gas there, so a cancel at that limit would fail. */
const WITHOUT_PLAIN_TRANSFERS: ReadonlySet<Network> = new Set([
  Network.ARBITRUM,
  Network.ARBITRUM_SEPOLIA,
  Network.ROBINHOOD,
  Network.ROBINHOOD_TESTNET,
  Network.MANTLE,
  Network.MANTLE_SEPOLIA,
]);

export function requireRecoveryFeeNetwork({ network }: EvmRecoveryScope): void {
  if (WITHOUT_PLAIN_TRANSFERS.has(network)) throw new Error('RECOVERY_CHAIN_UNSUPPORTED');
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
