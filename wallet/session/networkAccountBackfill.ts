import { createStore, type StoreApi } from 'zustand/vanilla';
import { captureError } from '@/api/log/captureError';
import { buildWalletErrorMeta } from '@/api/log/errorMeta';
import type { Network } from '@/config/network';
import type { HdAccountAuthorization } from '@/wallet/vault/addHdAccounts';
import { isWrongPin } from '@/wallet/vault/isWrongPin';
import { unlockWithBiometrics } from '@/wallet/vault/unlockWallet';
import type { WalletEcosystem } from '@/wallet/vault/walletEcosystems';
import { getWalletSecurityInfo } from '@/wallet/vault/walletSecurity';
import { resolveNetworkAccountBackfillAuthorization } from './backfillAuthorization';
import { loadWalletCache } from './loadWalletCache';
import {
  type NetworkAccountInput,
  type NetworkAccountPlan,
  resolveNetworkAccountPlan,
} from './networkAccountPlan';
import type { NextSelection } from './resolveSelectionCorrection';
import { getWalletSessionActions, getWalletSessionSnapshot } from './walletSession';

export type NetworkAccountNotice =
  'compatibleWalletNeeded' | 'passcodeNeeded' | 'wrongCredential' | 'failed';

export type NetworkAccountPrompt =
  /** Asks for the PIN or password that opens the selected wallet. */
  | { kind: 'credential' }
  /** Invites the user to create or import a wallet for the network. */
  | { kind: 'wallet'; network: Network; ecosystem: WalletEcosystem };

export interface NetworkAccountState {
  prompt: NetworkAccountPrompt | null;
  isSubmitting: boolean;
}

export interface NetworkAccountBackfill {
  state: StoreApi<NetworkAccountState>;
  /**
   * To be called whenever the selection or the wallets have changed. Ends when there is nothing left
   * to do, or nothing without the user.
   */
  check: (input: NetworkAccountInput) => Promise<void>;
  /** After a wrong entry the prompt stays open. */
  confirmWithCredential: (credential: string) => Promise<void>;
  dismissPrompt: () => void;
  stop: () => void;
}

/** One account being made: for one wallet, on one network. */
type Attempt = Extract<NetworkAccountPlan, { kind: 'createAccount' }>;

/**
 * Sees to it that the selected network has an account: makes the one that the wallet lacks, moves
 * to a wallet that has one, or says what is needed. Work for a selection that is gone is dropped.
 */
export function createNetworkAccountBackfill(
  notify: (notice: NetworkAccountNotice) => void,
): NetworkAccountBackfill {
  const state = createStore<NetworkAccountState>(() => ({ prompt: null, isSubmitting: false }));
  /** The user has had the question; the next start of the app asks again. */
  const asked = new Set<string>();
  let current: Attempt | null = null;
  /** The choice that no wallet fits and that the user has been told about. */
  let told: string | null = null;
  /** The system shows one prompt at a time, so an attempt waits for the one before. */
  let lastWork = Promise.resolve();

  const end = (attempt: Attempt) => {
    if (current !== attempt) return;
    current = null;
    if (state.getState().prompt?.kind === 'credential') state.setState({ prompt: null });
  };

  /** Whoever comes back to the selection is asked again. */
  const dropCurrent = () => {
    if (!current) return;
    asked.delete(keyOf(current));
    end(current);
  };

  const isWanted = (attempt: Attempt) =>
    current === attempt && isSelected(attempt.walletId, attempt.network);

  const createAccount = async (attempt: Attempt, authorization: HdAccountAuthorization) => {
    state.setState({ isSubmitting: true });
    try {
      // Few starts need the chains' keys.
      const { createMissingHdNamespaceAccounts } = await import('@/wallet/vault/addHdAccounts');
      await createMissingHdNamespaceAccounts({ walletId: attempt.walletId, authorization });
      await loadWalletCache();
      end(attempt);
    } catch (error) {
      report(error);
      if (isSelected(attempt.walletId, attempt.network)) notify(describeFailure(error));
    } finally {
      state.setState({ isSubmitting: false });
    }
  };

  const authorize = async (attempt: Attempt) => {
    const { walletId } = attempt;
    if (!isWanted(attempt)) return;
    const securityInfo = await getWalletSecurityInfo(walletId);
    const authorization = await resolveNetworkAccountBackfillAuthorization({
      walletId,
      securityInfo,
      unlockWithBiometrics: async (id) => (isWanted(attempt) ? unlockWithBiometrics(id) : null),
    });
    if (!isWanted(attempt)) return;
    if (authorization.kind === 'credentialRequired') {
      state.setState({ prompt: { kind: 'credential' } });
      return;
    }
    if (authorization.kind === 'masterKey') await createAccount(attempt, authorization);
    else notify('passcodeNeeded');
    end(attempt);
  };

  const begin = (attempt: Attempt) => {
    if (asked.has(keyOf(attempt))) return;
    asked.add(keyOf(attempt));
    current = attempt;
    state.setState({ prompt: null });
    lastWork = lastWork
      .then(() => authorize(attempt))
      .catch((error) => {
        report(error);
        end(attempt);
      });
  };

  const tellWhatIsNeeded = (plan: Extract<NetworkAccountPlan, { kind: 'walletNeeded' }>) => {
    const { network, ecosystem, fallback } = plan;
    if (fallback) select(fallback);
    if (ecosystem === 'evm' || ecosystem === 'solana' || ecosystem === 'pi') {
      state.setState({ prompt: { kind: 'wallet', network, ecosystem } });
    } else {
      notify('compatibleWalletNeeded');
    }
  };

  const check = (input: NetworkAccountInput) => {
    const { selectedWalletId, selectedNetwork } = input;
    // The selection went on since this was drawn: the next check sees it.
    if (!isSelected(selectedWalletId, selectedNetwork)) return lastWork;
    if (current && !isWanted(current)) dropCurrent();

    const plan = resolveNetworkAccountPlan(input);
    if (current && plan.kind !== 'createAccount') end(current);
    const choice = `${selectedWalletId}:${selectedNetwork}`;
    const isTold = told === choice;
    told = plan.kind === 'walletNeeded' ? choice : null;
    if (plan.kind === 'createAccount') begin(plan);
    if (plan.kind === 'select') select(plan.selection);
    if (plan.kind === 'walletNeeded' && !isTold) tellWhatIsNeeded(plan);
    return lastWork;
  };

  const confirmWithCredential = async (credential: string) => {
    const { prompt, isSubmitting } = state.getState();
    if (!credential || isSubmitting || prompt?.kind !== 'credential') return;
    if (!current || !isWanted(current)) return;
    lastWork = createAccount(current, { kind: 'credential', passwordOrPin: credential });
    await lastWork;
  };

  const dismissPrompt = () => {
    current = null;
    state.setState({ prompt: null });
  };
  return { state, check, confirmWithCredential, dismissPrompt, stop: dropCurrent };
}

function keyOf({ walletId, network }: Attempt): string {
  return `${walletId}:${network}`;
}

function isSelected(walletId: string | undefined, network: Network | undefined): boolean {
  const { selectedWalletId, selectedNetwork } = getWalletSessionSnapshot();
  return selectedWalletId === walletId && selectedNetwork === network;
}

function select({ walletId, accountId, network }: NextSelection): void {
  getWalletSessionActions().setSelectedAccount(walletId, accountId, network);
}

function report(error: unknown): void {
  const meta = { module: 'wallet', action: 'backfill_hd_namespace_account', walletType: 'HD' };
  captureError(error, buildWalletErrorMeta(error, meta));
}

function describeFailure(error: unknown): NetworkAccountNotice {
  return isWrongPin(error) ? 'wrongCredential' : 'failed';
}
