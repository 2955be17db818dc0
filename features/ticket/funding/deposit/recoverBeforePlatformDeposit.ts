import { networkIdToNetwork } from '@/config/networkConfigs';
import { withEvmSendLock } from '@/wallet/evm/withEvmSendLock';
import type { EvmRecoveryScope } from '@/wallet/recovery/recoveryScope';
import type { PlatformUSDTFundingScope } from './platformUSDTFundingClient';

/** Resolves once nothing that the wallet sent on this chain is stuck. */
export async function recoverBeforePlatformDeposit(
  scope: PlatformUSDTFundingScope,
  chainId: string,
  beforeSend: (scope: EvmRecoveryScope) => Promise<void>,
): Promise<void> {
  const network = networkIdToNetwork(Number(chainId));
  if (!network) throw new Error('TICKET_USDT_DEPOSIT_CHAIN_UNSUPPORTED');
  const { baseUrl, userId, accessToken, requireCurrent } = scope;
  const recoveryScope = { ...scope, network, funding: { baseUrl, userId, accessToken } };
  await withEvmSendLock(recoveryScope, () => beforeSend(recoveryScope));
  requireCurrent();
}
