import { captureError } from '@/api/log/captureError';
import { getWalletCoreSessionOwner } from '@/api/wallet-core/sessionScope';
import { createImIdentityScope } from '@/im/requests/identity';
import { completeNativeImIdentityProof } from '@/im/requests/identityProof';
import { requiresNativeImUpgrade } from '@/im/requests/upgradeGate';
import { appState } from '@/platform/app-state/appState';
import { clock } from '@/platform/clock/clock';
import {
  getWalletSessionSnapshot,
  subscribeWalletSessionSelection,
} from '@/wallet/session/walletSession';
import type { WalletAuthentication } from '@/wallet/signing/unlockAccountKey';
import {
  canSignImIdentity,
  ensureImIdentityCandidateAddress,
  type ImIdentitySigner,
} from './candidates';
import { ensureNativeImSocialIdentity } from './ensureSocialIdentity';
import { staleIdentity } from './identityErrors';
import { narrowScope } from './narrowScope';
import {
  getNativeImWalletPreparation,
  isPreparingNativeImIdentity,
  setNativeImWalletPreparation,
} from './preparation';

interface AccountPreparation {
  readonly signer: ImIdentitySigner;
  readonly authentication: WalletAuthentication;
  /** The wallet turns to this account, so its identity becomes the device's. */
  readonly isSelected: boolean;
  /** On the monotonic clock. */
  readonly deadline: number;
}

/** All that is left to do in the background once a credential has been typed. */
export const PREPARATION_MS = 20_000;

export function isSelectedSigner({ account, wallet }: ImIdentitySigner): boolean {
  const { selectedWalletId, selectedAccountId } = getWalletSessionSnapshot();
  return selectedWalletId === wallet.id && selectedAccountId === account.id;
}

/**
 * Settles the messaging identity of an account while its credential is at hand, without asking the user for
 * anything. Never fails: whatever is left undone, the user is asked for when they open messaging.
 */
export async function prepareAccountIdentity(preparation: AccountPreparation): Promise<void> {
  const { signer } = preparation;
  const isPossible =
    !requiresNativeImUpgrade() && canSignImIdentity(signer) && appState.current() === 'active';
  if (!isPossible || isPreparingNativeImIdentity(signer)) return;
  const hold = holdPreparation(preparation);
  const prepare = preparation.isSelected ? connectSelected : prepareOther;
  try {
    if (hold.isCurrent()) await prepare(signer, hold);
  } catch (error) {
    const isStale = error instanceof Error && error.message === staleIdentity().message;
    if (hold.isLatest() && !isStale) captureError(error, { operation: 'native_im_wallet_setup' });
  } finally {
    hold.end();
  }
}

interface Hold {
  /** Whether no other account is being prepared instead. */
  readonly isLatest: () => boolean;
  readonly isCurrent: () => boolean;
  /** The credential, as long as it may be used. */
  readonly getAuthentication: () => WalletAuthentication;
  readonly end: () => void;
}

/** Lets go of the credential as soon as the app, the user or the session has moved on. */
function holdPreparation({
  signer,
  authentication,
  isSelected,
  deadline,
}: AccountPreparation): Hold {
  const owner = getWalletCoreSessionOwner();
  const marker = { walletId: signer.wallet.id, accountId: signer.account.id };
  let held: WalletAuthentication | null = authentication;
  const isLatest = () => getNativeImWalletPreparation() === marker;
  const isOwnerCurrent = () =>
    owner.terminalStatus === null &&
    (owner.accountId === null || owner === getWalletCoreSessionOwner());
  const isCurrent = () =>
    held !== null &&
    isLatest() &&
    clock.monotonicNow() < deadline &&
    appState.current() === 'active' &&
    (!isSelected || isSelectedSigner(signer)) &&
    isOwnerCurrent();

  const end = () => {
    held = null;
    for (const stop of stops) stop();
    if (isLatest()) setNativeImWalletPreparation(null);
  };
  const timer = setTimeout(end, Math.max(0, deadline - clock.monotonicNow()));
  const stops = [
    () => clearTimeout(timer),
    appState.subscribe((status) => {
      if (status !== 'active') end();
    }),
    ...(isSelected ? [subscribeWalletSessionSelection(end)] : []),
  ];
  setNativeImWalletPreparation(marker);
  return {
    isLatest,
    isCurrent,
    getAuthentication: () => {
      if (!held || !isCurrent()) throw staleIdentity();
      return held;
    },
    end,
  };
}

async function connectSelected(signer: ImIdentitySigner, hold: Hold): Promise<void> {
  await ensureNativeImSocialIdentity({
    // Nobody is selected once this has ended, which ends the work under way.
    readSelection: () => (hold.isCurrent() ? signer : {}),
    verify: async (prepare) =>
      completeNativeImIdentityProof(await prepare(), hold.getAuthentication()),
    accept: () => undefined,
  });
}

async function prepareOther(signer: ImIdentitySigner, hold: Hold): Promise<void> {
  const { account, wallet } = signer;
  const scope = narrowScope(await createImIdentityScope(), hold.isCurrent);
  const walletAddressId = await ensureImIdentityCandidateAddress(signer, scope);
  const target = { operation: 'prepare-social', walletAddressId } as const;
  const proof = { accountId: account.id, walletId: wallet.id, address: account.address };
  await completeNativeImIdentityProof({ ...proof, scope, target }, hold.getAuthentication());
}
