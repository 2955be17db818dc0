/*
 * Runs the proof of a wallet as a small state machine around a store that the owner's screen
 * reads. A start prepares the target and tries biometrics, or parks the target and opens the
 * dialog; a submitted credential then takes up the parked target. Both steps go through run, which
 * keeps the verifying flag and sorts errors. A shared epoch, raised by each new start and each
 * finish, makes the results of earlier steps void.
 */
import { createStore, type StoreApi } from 'zustand/vanilla';
import { captureError } from '@/api/log/captureError';
import {
  completeNativeImIdentityProof,
  type ImIdentityProofTarget,
} from '@/im/requests/identityProof';
import type { ConnectedImIdentity } from '@/im/requests/identityRecord';
import type { WalletAuthentication } from '@/wallet/signing/unlockAccountKey';
import { getWalletSecurityInfo } from '@/wallet/vault/walletSecurity';
import { hasMessage, isBiometricRefusal, staleIdentity } from './identityErrors';
import { narrowScope } from './narrowScope';

type CredentialErrorCode = 'invalid-credential' | 'verification-failed' | null;

export interface NativeImIdentityProofState {
  readonly credentialModalOpen: boolean;
  readonly credentialKind: 'pin' | 'password';
  readonly credentialErrorCode: CredentialErrorCode;
  /** Work is under way; the user isn't asked for anything then. */
  readonly verifying: boolean;
}

/** Null where only the wallet registry heard of the proof. */
type ProofResult = ConnectedImIdentity | null;
type PrepareProof = () => Promise<ImIdentityProofTarget>;

export interface NativeImIdentityProof {
  readonly state: StoreApi<NativeImIdentityProofState>;
  /** Names what is proved, and for whom. Another key ends the proof that runs. */
  readonly setKey: (key: string) => void;
  readonly start: (prepare: PrepareProof) => Promise<void>;
  readonly startAndWait: (prepare: PrepareProof) => Promise<ProofResult>;
  readonly submitCredential: (credential: string) => Promise<void>;
  readonly closeCredentialModal: () => void;
  /** For an owner that goes away. */
  readonly end: () => void;
}

interface Waiter {
  readonly resolve: (result: ProofResult) => void;
  readonly reject: (error: unknown) => void;
}

const IDLE = { credentialModalOpen: false, verifying: false } as const;

/**
 * Proves one wallet at a time: by biometrics where the wallet has them, else by the PIN or password for which
 * the owner's screen asks. `onVerified` takes the result before anybody who waits for it.
 */
export function createNativeImIdentityProof(
  onVerified: (result: ProofResult) => void,
): NativeImIdentityProof {
  const state = createStore<NativeImIdentityProofState>(() => ({
    ...IDLE,
    credentialKind: 'password',
    credentialErrorCode: null,
  }));
  let currentKey: string | undefined;
  /** Counts the proofs; what comes late for an earlier one is dropped. */
  let epoch = 0;
  /** Waits for a credential. */
  let target: ImIdentityProofTarget | null = null;
  let waiter: Waiter | null = null;

  // Clears everything before it informs anybody: store listeners run synchronously, and one that
  // starts a new proof must not find the old target or waiter. Raising the epoch makes a step that
  // is still running come too late.
  function finish(error: unknown, credentialErrorCode: CredentialErrorCode = null): void {
    const ended = waiter;
    epoch += 1;
    target = null;
    waiter = null;
    state.setState({ ...IDLE, credentialErrorCode });
    ended?.reject(error);
  }

  async function prove(proof: ImIdentityProofTarget, by: WalletAuthentication): Promise<void> {
    const result = await completeNativeImIdentityProof(proof, by);
    // The selection or the epoch may have changed during the request; then the result is dropped
    // as stale and never reaches the owner.
    proof.scope.requireCurrent();
    // Cleared before the owner is called. If onVerified throws, run finds no target and finishes
    // instead of offering another try with a proof that is already used.
    target = null;
    state.setState({ credentialModalOpen: false, credentialErrorCode: null });
    onVerified(result);
    // Read after onVerified, since the owner may end the proof in there; finish has then rejected
    // the waiter and nothing is left to resolve.
    const served = waiter;
    waiter = null;
    state.setState({ verifying: false });
    served?.resolve(result);
  }

  async function begin(prepare: PrepareProof): Promise<void> {
    const mine = epoch;
    const prepared = await prepare();
    // Ties the scope to this start. The epoch was noted before the first await, so a finish during
    // the preparation already counts.
    const scope = narrowScope(prepared.scope, () => mine === epoch);
    scope.requireCurrent();
    const proof = { ...prepared, scope };
    const security = await getWalletSecurityInfo(proof.walletId);
    scope.requireCurrent();
    if (security.isV2 && security.hasBiometrics) {
      try {
        return await prove(proof, { kind: 'biometrics' });
      } catch (error) {
        // Only a refusal by the user leads on to the PIN, and only if the wallet has one. Other
        // failures end the proof.
        if (!security.hasPin || !isBiometricRefusal(error)) throw error;
        scope.requireCurrent();
      }
    }
    if (security.isV2 && !security.hasPin) throw new Error('NATIVE_IM_WALLET_CANNOT_SIGN');
    // The target is set before the dialog opens, but a credential is accepted only once run has
    // reset the verifying flag.
    target = proof;
    state.setState({
      credentialModalOpen: true,
      credentialKind: security.isV2 ? 'pin' : 'password',
    });
  }

  /** The dialog stays for another try as long as one can lead to something. */
  async function run(step: () => Promise<void>): Promise<void> {
    // A step that outlives its epoch changes nothing more, neither on success nor on failure,
    // because finish has already reset the state for whatever came next.
    const mine = epoch;
    state.setState({ verifying: true, credentialErrorCode: null });
    try {
      await step();
      if (mine === epoch) state.setState({ verifying: false });
    } catch (error) {
      if (mine !== epoch) return;
      const credentialErrorCode = judge(error);
      // A wrong PIN with a parked target gives "invalid-credential" and leaves the dialog open.
      // The same error without a target, or a stale scope, which is judged null, ends the proof.
      if (target && credentialErrorCode) state.setState({ verifying: false, credentialErrorCode });
      else finish(error, credentialErrorCode);
    }
  }

  async function start(prepare: PrepareProof): Promise<void> {
    if (state.getState().verifying) return;
    // With the dialog open a new start replaces the parked target but keeps the waiter, who then
    // gets the result of the new proof.
    epoch += 1;
    target = null;
    await run(() => begin(prepare));
  }

  return {
    state,
    setKey: (key) => {
      // Setting the same key again must not end a proof that is under way.
      if (key === currentKey) return;
      currentKey = key;
      finish(staleIdentity());
    },
    start,
    startAndWait: (prepare) =>
      new Promise((resolve, reject) => {
        // While the dialog waits nothing is verifying, so the target and the waiter have to be
        // looked at as well.
        if (state.getState().verifying || target || waiter) {
          reject(new Error('NATIVE_IM_IDENTITY_BUSY'));
          return;
        }
        waiter = { resolve, reject };
        void start(prepare);
      }),
    submitCredential: async (credential) => {
      const proof = target;
      if (!proof || !credential || state.getState().verifying) return;
      await run(() => prove(proof, { kind: state.getState().credentialKind, credential }));
    },
    closeCredentialModal: () => {
      if (!state.getState().verifying) finish(new Error('NATIVE_IM_AUTH_CANCELLED'));
    },
    end: () => finish(staleIdentity()),
  };
}

function judge(error: unknown): CredentialErrorCode {
  // A stale proof is an ordinary end: it is neither logged nor shown to the user.
  if (hasMessage(error, 'NATIVE_IM_IDENTITY_STALE')) return null;
  if (hasMessage(error, 'WRONG_PIN', 'NATIVE_IM_INVALID_CREDENTIAL')) return 'invalid-credential';
  captureError(error, { operation: 'native_im_identity_proof' });
  return 'verification-failed';
}
