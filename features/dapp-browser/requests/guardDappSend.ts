import { WalletCoreApiError } from '@/api/wallet-core/errors';
import { getAppApiBaseUrl } from '@/config/environment';
import type { Network } from '@/config/network';
import { restoreSavedTicketFundsSession } from '@/payments/funds/restoreSavedTicketFundsSession';
import { restoreTicketFundsSession } from '@/payments/funds/restoreTicketFundsSession';
import type { EvmSendRecovery } from '@/payments/guard/useEvmSendRecovery';
import { appState } from '@/platform/app-state/appState';
import type { WalletAccountRow } from '@/wallet/db/schema';
import { type EvmSendTurn, withEvmSendLock } from '@/wallet/evm/withEvmSendLock';
import { getWalletSessionSnapshot } from '@/wallet/session/walletSession';
import type { EvmRecoveryScope } from '@/wallet/stuck-payments/recoveryScope';
import { createBridgeError } from '../scripts/bridgeError';

export interface DappSendInput {
  account: Pick<WalletAccountRow, 'id' | 'wallet_id'> | null;
  network: Network | null;
  address: string;
  /** The browser is the screen in front. */
  focused: boolean;
  /** Of the page that is shown. */
  origin: string | null;
  /** Counts the documents: one that was loaded anew knows nothing of what the last one asked. */
  documents: number;
  activityToken: string;
}

interface SendPorts {
  readInput: () => DappSendInput;
  /** Clears the address's stuck transactions, with the user's help. */
  beforeSend: EvmSendRecovery['beforeSend'];
}

export type DappSendTask<Result> = (
  requireCurrent: () => void,
  turn: EvmSendTurn,
) => Promise<Result>;

/** Lets a page's transaction through alone, and only while everything is as it was at its start. */
export async function guardDappSend<Result>(
  { readInput, beforeSend }: SendPorts,
  task: DappSendTask<Result>,
): Promise<Result> {
  const { account, network, address, activityToken } = readInput();
  if (!account || !network || !address) throw new Error('RECOVERY_WALLET_UNAVAILABLE');
  const start = describeSituation(readInput());
  const requireCurrent = () => {
    const isInFront = readInput().focused && appState.current() === 'active';
    if (!isInFront || describeSituation(readInput()) !== start) {
      throw new Error('RECOVERY_SCOPE_CHANGED');
    }
  };
  const scope: EvmRecoveryScope = {
    walletId: account.wallet_id,
    accountId: account.id,
    network,
    address,
    requireCurrent,
  };
  return withEvmSendLock(scope, async (turn) => {
    const funding = await restoreFunding(scope, activityToken);
    requireCurrent();
    await beforeSend({ ...scope, ...(funding && { funding }) }, turn);
    requireCurrent();
    return task(requireCurrent, turn);
  }).catch(describeBusy);
}

/** Pages know by this code that what they asked before isn't over. */
function describeBusy(error: unknown): never {
  const isBusy = error instanceof Error && error.message === 'RECOVERY_SEND_BUSY';
  throw isBusy ? createBridgeError('Another payment is being processed', -32002) : error;
}

function describeSituation(input: DappSendInput): string {
  const { selectedWalletId, selectedAccountId, selectedNetwork } = getWalletSessionSnapshot();
  return JSON.stringify([
    input.account?.id,
    input.network,
    input.address.toLowerCase(),
    input.origin,
    input.documents,
    input.activityToken,
    selectedWalletId,
    selectedAccountId,
    selectedNetwork,
    getAppApiBaseUrl(),
  ]);
}

/** The sign-in that orders paid from this address are kept under; there need not be one. */
async function restoreFunding(
  { address, requireCurrent }: EvmRecoveryScope,
  activityToken: string,
): Promise<EvmRecoveryScope['funding']> {
  const scope = { baseUrl: getAppApiBaseUrl(), address, requireCurrent };
  const session =
    (await restoreSavedTicketFundsSession(scope)) ??
    (activityToken
      ? await restoreTicketFundsSession(scope, activityToken).catch(ignoreRefusal)
      : null);
  if (!session) return undefined;
  const { userId, accessToken } = session;
  return { baseUrl: scope.baseUrl, userId, accessToken };
}

function ignoreRefusal(error: unknown): null {
  if (error instanceof WalletCoreApiError && error.isAuthError) return null;
  throw error;
}
