import { getWalletCoreSessionScope } from '@/api/wallet-core/sessionScope';
import { getAppApiBaseUrl } from '@/config/environment';
import type { EvmRecoveryScope } from '@/wallet/recovery/recoveryScope';
import { resumeSwapTransaction } from './execution/resumeSwapTransaction';
import { settleSwap } from './state/settleSwap';

/** Brings a swap that ended away from its screen, say by a cancellation, into the history. */
export async function settleEndedSwap(recovery: EvmRecoveryScope): Promise<void> {
  const { accountId: userId } = getWalletCoreSessionScope();
  if (!userId) return;
  const { walletId, accountId, address, network, requireCurrent } = recovery;
  const wallet = { walletId, accountId, address, network };
  const scope = { baseUrl: getAppApiBaseUrl(), userId, ...wallet, requireCurrent };
  const outcome = await resumeSwapTransaction(scope);
  if (outcome?.requiresRequote) await settleSwap(scope, outcome, null);
}
