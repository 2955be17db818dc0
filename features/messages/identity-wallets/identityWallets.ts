import { createStore, type StoreApi } from 'zustand/vanilla';
import { captureError } from '@/api/log/captureError';
import {
  getWalletCoreSessionScope,
  subscribeWalletCoreSessionScope,
} from '@/api/wallet-core/sessionScope';
import type { RegisteredWallet } from '@/api/wallet-core/walletRegistry';
import { createImIdentityScope, getImIdentity, type ImIdentityScope } from '@/im/requests/identity';
import type { ImIdentityProofTarget } from '@/im/requests/identityProof';
import type { ConnectedImIdentity, ImIdentity } from '@/im/requests/identityRecord';
import { listImIdentityWallets } from '@/im/requests/identityWallets';
import type { ImIdentityCandidate } from '@/im/session/identity/candidates';
import { staleIdentity } from '@/im/session/identity/identityErrors';
import {
  createNativeImIdentityProof,
  type NativeImIdentityProof,
} from '@/im/session/identity/proof';

interface IdentityWalletsData {
  readonly scope: ImIdentityScope;
  /** Null when the service knows no identities. */
  readonly identity: ImIdentity | null;
  /** For an identity that has no wallet yet: what the wallet registry lists. */
  readonly registered: readonly RegisteredWallet[];
}

interface IdentityWalletsState {
  readonly data: IdentityWalletsData | null;
  readonly loading: boolean;
  readonly failed: boolean;
}

export interface IdentityWallets {
  readonly state: StoreApi<IdentityWalletsState>;
  readonly proof: NativeImIdentityProof;
  /** While the page is in front. Gives the function that ends it. */
  readonly activate: () => () => void;
  readonly reload: () => Promise<void>;
  /** Lets a wallet prove itself, so that it leads to the identity from then on. */
  readonly bind: (candidate: ImIdentityCandidate) => void;
}

/** The wallets of the messaging identity; `onBound` is called when there is one more. */
export function createIdentityWallets(onBound: () => void): IdentityWallets {
  const state = createStore<IdentityWalletsState>(() => ({
    data: null,
    loading: true,
    failed: false,
  }));
  const proof = createNativeImIdentityProof(accept);
  /** Counts the loads and what takes their place; a late result of an earlier one is dropped. */
  let loads = 0;

  async function reload(): Promise<void> {
    loads += 1;
    const mine = loads;
    state.setState({ loading: true, failed: false });
    try {
      const scope = await createImIdentityScope();
      const identity = await getImIdentity(scope);
      const registered = identity?.deviceIdentity ? await listImIdentityWallets(scope) : [];
      if (mine !== loads) return;
      state.setState({ data: { scope, identity, registered }, loading: false });
    } catch (error) {
      if (mine !== loads) return;
      captureError(error, { operation: 'native_im_identity_wallets' });
      state.setState({ loading: false, failed: true });
    }
  }

  function followSession(): void {
    const session = getWalletCoreSessionScope();
    proof.setKey(String(session.generation));
    if (state.getState().data?.scope.session !== session) state.setState({ data: null });
    void reload();
  }

  function accept(identity: ConnectedImIdentity | null): void {
    const { data } = state.getState();
    if (!data || !identity) return;
    data.scope.requireCurrent();
    loads += 1;
    state.setState({ data: { ...data, identity }, loading: false, failed: false });
    onBound();
  }

  async function prepareProof(candidate: ImIdentityCandidate): Promise<ImIdentityProofTarget> {
    const { data } = state.getState();
    const socialUid = data?.identity?.deviceIdentity ? data.identity.socialUid : undefined;
    if (!data || !socialUid) throw staleIdentity();
    data.scope.requireCurrent();
    const { account, wallet, walletAddressId } = candidate;
    return {
      accountId: account.id,
      walletId: wallet.id,
      address: account.address,
      scope: data.scope,
      target: { operation: 'bind', walletAddressId, socialUid },
    };
  }

  return {
    state,
    proof,
    reload,
    bind: (candidate) => void proof.start(() => prepareProof(candidate)),
    activate: () => {
      const unsubscribe = subscribeWalletCoreSessionScope(followSession);
      followSession();
      return () => {
        unsubscribe();
        loads += 1;
        proof.end();
      };
    },
  };
}
