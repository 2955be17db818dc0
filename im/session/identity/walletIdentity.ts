/*
 * Turns the selected wallet, the wallet-core session, the latest identity run and the ownership
 * proof into one observable state, and points messaging requests at the uid that comes out.
 * Changes enter through `select`, the two subscriptions or the proof's own state; `update` decides
 * whether another run is due, and `publish` writes the result out. The closures share `input`,
 * `causes` and `proofEnds`. `update` and `publish` do nothing before `start`, but a selection made
 * earlier is kept and used then.
 */
import { createStore, type StoreApi } from 'zustand/vanilla';
import { shallow } from 'zustand/vanilla/shallow';
import {
  getWalletCoreSessionScope,
  subscribeWalletCoreSessionScope,
} from '@/api/wallet-core/sessionScope';
import type { ConnectedImIdentity } from '@/im/requests/identityRecord';
import { getImRequestIdentitySnapshot, setImRequestIdentity } from '@/im/requests/requestIdentity';
import {
  type AcceptRecoveredIdentity,
  createRecoveredIdentityAcceptance,
} from './acceptRecoveredIdentity';
import { canSignImIdentity, selectedImIdentityAddress } from './candidates';
import { describeWalletIdentity, type WalletIdentityDescription } from './describeWalletIdentity';
import { ensureNativeImSocialIdentity } from './ensureSocialIdentity';
import { IdentityRuns, type WalletIdentityInput } from './identityRuns';
import { isPreparingNativeImIdentity, subscribeNativeImWalletPreparation } from './preparation';
import { prepareSelectedProof } from './prepareSelectedProof';
import {
  createNativeImIdentityProof,
  type NativeImIdentityProof,
  type NativeImIdentityProofState,
} from './proof';

export type NativeImWalletIdentityState = WalletIdentityDescription & NativeImIdentityProofState;

export interface NativeImWalletIdentity
  extends Pick<NativeImIdentityProof, 'submitCredential' | 'closeCredentialModal'> {
  readonly state: StoreApi<NativeImWalletIdentityState>;
  readonly select: (input: WalletIdentityInput) => void;
  /** Gives the function that ends it. */
  readonly start: () => () => void;
  /** Asks the user to prove the wallet, or finds out anew whether that is needed. */
  readonly requestVerification: () => void;
  readonly retry: () => void;
  /** Gives the social uid of the selected wallet, after a proof where one is needed. */
  readonly ensureSocialIdentity: () => Promise<string>;
  readonly refreshRecoveredSocialIdentity: AcceptRecoveredIdentity;
}

/**
 * Keeps track of who the selected wallet is to messaging. Whoever listens finds the requests going out for
 * that user already.
 */
export function createNativeImWalletIdentity(): NativeImWalletIdentity {
  let input: WalletIdentityInput = { connectDevice: false };
  let isStarted = false;
  /** What the latest run was for. */
  let causes: readonly unknown[] = [];
  /** Counts what ends the proofs that have begun. */
  let proofEnds = 0;
  // Handed out as a function, so that work that takes time reads the selection of that moment and
  // not the one it began with.
  const readInput = () => input;
  const runs = new IdentityRuns({ readInput, onOutcome: publish });
  const proof = createNativeImIdentityProof(acceptProof);
  // The store calls `describe` right here for its first state, so `runs` and `proof` have to exist
  // by this line.
  const state = createStore<NativeImWalletIdentityState>(describe);

  function describe(): NativeImWalletIdentityState {
    const proofState = proof.state.getState();
    const description = describeWalletIdentity({
      selection: input,
      session: getWalletCoreSessionScope(),
      resolution: runs.current(),
      hasRunFailed: runs.hasFailed,
      isPreparing: isPreparingNativeImIdentity(input),
      proof: proofState,
    });
    // Where both have a field of the same name, the one of the proof wins.
    return { ...description, ...proofState };
  }

  function publish(): void {
    if (!isStarted) return;
    const held = state.getState();
    const next = describe();
    // Has to stay ahead of `setState`, which calls its listeners at once.
    setImRequestIdentity(next.requestUid, getWalletCoreSessionScope());
    // Whoever works on the account's messages compares this record.
    const isSameScope = shallow(held.cacheScope, next.cacheScope);
    // Keeps the old object when its fields are equal. `shallow` compares fields by identity, so a
    // new but equal record would pass for a change below and wake the listeners for nothing.
    const cacheScope = isSameScope ? held.cacheScope : next.cacheScope;
    if (!shallow(held, { ...next, cacheScope })) state.setState({ ...next, cacheScope });
  }

  /** For changes that may need another run. */
  function update(): void {
    if (!isStarted) return;
    const session = getWalletCoreSessionScope();
    const { account, wallet, connectDevice } = input;
    // What a run depends on. Two selections that agree in these values share a run, even if their
    // wallet ids differ; the proof's key below tells those apart.
    const next = [
      session,
      runs.revision,
      connectDevice,
      wallet !== undefined,
      isPreparingNativeImIdentity(input),
      canSignImIdentity(input),
      selectedImIdentityAddress(input),
    ];
    if (!shallow(causes, next)) {
      // Set before the run, so that an update that comes while it is under way doesn't start it a
      // second time.
      causes = next;
      void runs.run();
    }
    // Missing parts leave gaps: generation 3 and wallet `w` without an account give `3:w::`.
    proof.setKey([session.generation, wallet?.id, account?.id, account?.address].join(':'));
    publish();
  }

  /** Ends what is under way. */
  function endWork(): () => boolean {
    // From here on `isWanted` answers false for the proofs that `requestVerification` has begun.
    proofEnds += 1;
    const isLatest = runs.end();
    proof.closeCredentialModal();
    return isLatest;
  }

  function retry(): void {
    endWork();
    // The revision is one of the causes, so raising it brings a run although the selection is the
    // same.
    runs.revision += 1;
    update();
  }

  // Without an identity, a new run has to find out how things stand. Unlike `retry`, this doesn't
  // go through `endWork`, so `proofEnds` stays as it is.
  function acceptProof(proved: ConnectedImIdentity | null): void {
    const current = runs.current();
    if (!current) return;
    current.scope.requireCurrent();
    if (proved) {
      runs.adopt(proved, current.scope);
    } else {
      runs.revision += 1;
      update();
    }
  }

  function requestVerification(): void {
    if (isPreparingNativeImIdentity(input)) return;
    const current = runs.current();
    // Compared with `false` on purpose: a ready identity that says nothing about ownership doesn't
    // count as unproved, and leads to `retry`.
    const isUnproved =
      current?.status === 'ownership-required' ||
      (current?.status === 'ready' && current.identity?.ownershipVerified === false);
    if (!current?.identity || !isUnproved) {
      retry();
      return;
    }
    // If this is 2 and `retry` raises `proofEnds` to 3, the proof learns that it is no longer
    // wanted.
    const mine = proofEnds;
    const isWanted = () => mine === proofEnds;
    void proof.start(() => prepareSelectedProof(current, readInput, isWanted));
  }

  const refreshRecoveredSocialIdentity = createRecoveredIdentityAcceptance({
    readIdentity: () => runs.current()?.identity,
    adopt: (found, scope) => runs.adopt(found, scope),
    takeOver: async (confirm) => {
      const isLatest = endWork();
      try {
        await confirm(isLatest);
      } catch (error) {
        // Nobody else makes up for the run that was ended here.
        if (isLatest() && !runs.current()) void runs.run();
        throw error;
      }
    },
  });

  return {
    state,
    submitCredential: proof.submitCredential,
    closeCredentialModal: proof.closeCredentialModal,
    refreshRecoveredSocialIdentity,
    requestVerification,
    retry,
    select: (next) => {
      input = next;
      update();
    },
    start: () => {
      isStarted = true;
      // An empty list differs from whatever `update` gathers, so a second start runs again even
      // with an unchanged selection.
      causes = [];
      const unsubscribe = [
        subscribeWalletCoreSessionScope(update),
        subscribeNativeImWalletPreparation(update),
        proof.state.subscribe(publish),
      ];
      // Comes after the subscriptions, so that no change slips through between the first look and
      // the listening.
      update();
      return () => {
        // Comes first, so that whatever the steps below set off finds `publish` and `update`
        // closed.
        isStarted = false;
        for (const end of unsubscribe) end();
        proofEnds += 1;
        runs.end();
        proof.end();
        const { owner } = getImRequestIdentitySnapshot();
        // Clears the requests only while they belong to the present session; an identity set for
        // another one stays.
        if (owner && owner === getWalletCoreSessionScope()) setImRequestIdentity(null, owner);
      };
    },
    ensureSocialIdentity: () => {
      const current = runs.current();
      // A uid that may still be recovered isn't handed on as established.
      const isEstablished = current?.mode === 'canonical' && !current.recoveryAllowed;
      return ensureNativeImSocialIdentity({
        readSelection: readInput,
        establishedUid: isEstablished ? current.identity?.socialUid : undefined,
        verify: proof.startAndWait,
        accept: refreshRecoveredSocialIdentity,
      });
    },
  };
}
