import { getWalletCoreSessionScope } from '@/api/wallet-core/sessionScope';
import { getAppApiBaseUrl } from '@/config/environment';
import type { EvmRecoveryScope } from '@/wallet/stuck-payments/recoveryScope';
import { resumeSwapTransaction } from './execution/resumeSwapTransaction';
import { isMinedApproval } from './execution/swapOutcome';
import { isSwapPageOpen } from './state/screenPresence';
import { settleSwap } from './state/settleSwap';

/**
 * Brings a swap that ended away from its page, say by a cancellation, into the history. Gives
 * whether none is left open.
 */
export async function settleEndedSwap(recovery: EvmRecoveryScope): Promise<boolean> {
  const { accountId: userId } = getWalletCoreSessionScope();
  if (!userId) return true;
  if (isSwapPageOpen()) return false;
  const { walletId, accountId, address, network } = recovery;
  const wallet = { walletId, accountId, address, network };
  // What a block holds is true whatever is selected by now.
  const scope = { baseUrl: getAppApiBaseUrl(), userId, ...wallet, requireCurrent: () => {} };
  const outcome = await resumeSwapTransaction(scope);
  // The history has no row for an approval: the swap page tells of it.
  if (outcome?.requiresRequote && !isMinedApproval(outcome)) await settleSwap(scope, outcome, null);
  return outcome === null || outcome.requiresRequote;
}
