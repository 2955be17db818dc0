import { networkIdToNetwork } from '@/config/networkConfigs';
import type { EvmSendRecovery } from '@/payments/guard/useEvmSendRecovery';
import { withEvmSendLock } from '@/wallet/evm/withEvmSendLock';
import { hasUnsentBoxPayment } from '../../checkout/hasUnsentBoxPayment';
import { ticketOwner } from '../../shared/ticketOwner';
import type { PlatformUSDTFundingScope } from './platformUSDTFundingClient';

/** A purchase has signed its payment and never sent it: only the checkout does that. */
export const PURCHASE_FIRST = 'TICKET_USDT_DEPOSIT_PURCHASE_FIRST';

/** Resolves once nothing that the wallet sent on this chain is stuck. */
export async function recoverBeforePlatformDeposit(
  scope: PlatformUSDTFundingScope,
  chainId: string,
  beforeSend: EvmSendRecovery['beforeSend'],
): Promise<void> {
  const network = networkIdToNetwork(Number(chainId));
  if (!network) throw new Error('TICKET_USDT_DEPOSIT_CHAIN_UNSUPPORTED');
  const { baseUrl, userId, accessToken, requireCurrent } = scope;
  // Found out first: the recovery shows its own advice as soon as it fails.
  const isPurchaseFirst = await hasUnsentBoxPayment(ticketOwner(baseUrl, scope), scope, network);
  requireCurrent();
  const recoveryScope = { ...scope, network, funding: { baseUrl, userId, accessToken } };
  await withEvmSendLock(recoveryScope, (turn) => beforeSend(recoveryScope, turn)).catch((cause) => {
    const isIncomplete =
      cause instanceof Error && cause.message === 'RECOVERY_DISCOVERY_INCOMPLETE';
    throw isPurchaseFirst && isIncomplete ? new Error(PURCHASE_FIRST, { cause }) : cause;
  });
  requireCurrent();
}
