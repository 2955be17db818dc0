/*
 * Works out whether the selected account has an address that messaging can use, whether its key
 * can prove that address, and which registry entry stands for it. Signing checks and candidate
 * lists build on selectedImIdentityAddress, which pairs account with wallet and address with
 * chain. Registry lookups go through findRegisteredAddress, so selected and stored addresses are
 * compared in one form. An address is registered only when that lookup finds no active entry.
 */
import type {
  RegisteredAddress,
  RegisteredWallet,
  WalletRegistration,
} from '@/api/wallet-core/walletRegistry';
import { WalletType } from '@/config/network';
import { isEvm, isTron } from '@/config/networkFamilies';
import { type ImIdentityScope, selectImIdentity } from '@/im/requests/identity';
import { type ConnectedImIdentity, identityIncludesWallet } from '@/im/requests/identityRecord';
import { listImIdentityWallets, registerImIdentityWallet } from '@/im/requests/identityWallets';
import type { WalletAccountRow, WalletRow } from '@/wallet/db/schema';
import { socialAddressKey, socialWalletAddress } from '@/wallet/signing/socialWalletAddress';
import { identityMismatch } from './identityErrors';

/** What the user has selected in the wallet. */
export interface ImIdentitySelection {
  readonly account?: WalletAccountRow;
  readonly wallet?: WalletRow;
}

/** An account whose key can prove a messaging identity. */
export interface ImIdentitySigner {
  readonly account: WalletAccountRow;
  readonly wallet: WalletRow;
}

export interface ImIdentityCandidate extends ImIdentitySigner {
  /** Of its address in the wallet registry. */
  readonly walletAddressId: string;
}

/** The address by which messaging can know the account; null for accounts of other chains. */
export function selectedImIdentityAddress({ account, wallet }: ImIdentitySelection): string | null {
  // An account paired with a wallet that is not its own has no address here, nor has one without a
  // wallet.
  if (!account || account.wallet_id !== wallet?.id) return null;
  const address = socialWalletAddress(account.address);
  // The form of the address picks the chain test, so a Tron address on an EVM network gives null.
  // A null address falls to isEvm here, but the line below stops before calling it.
  const isOfChain = address?.namespace === 'tron' ? isTron : isEvm;
  return address && isOfChain(account.network) ? address.address : null;
}

export function canSignImIdentity(selection: ImIdentitySelection): selection is ImIdentitySigner {
  return selectedImIdentityAddress(selection) !== null && hasKey(selection);
}

export function requireImIdentityCandidate(selection: ImIdentitySelection): ImIdentitySigner {
  if (canSignImIdentity(selection)) return selection;
  const hasAddress = selectedImIdentityAddress(selection) !== null;
  // failedOutcome looks up both messages word for word; with another wording it would report
  // 'identity-unavailable' instead.
  throw new Error(hasAddress ? 'NATIVE_IM_WALLET_CANNOT_SIGN' : 'NATIVE_IM_EVM_WALLET_REQUIRED');
}

/**
 * A missing wallet passes the first test, so this alone does not show that account and wallet
 * belong together; canSignImIdentity adds that through the address.
 */
export function hasKey({ account, wallet }: ImIdentitySelection): boolean {
  return wallet?.wallet_type !== WalletType.WATCH && Boolean(account?.encrypted_private_key);
}

/** Tells whether the selected account is still that of the time of this call. */
export function holdSelection(read: () => ImIdentitySelection): () => boolean {
  // Later reads are compared by ids and address, not as objects, so a renamed or freshly loaded
  // row still counts as the same selection.
  const held = read();
  return () => {
    const { account, wallet } = read();
    return (
      account?.id === held.account?.id &&
      account?.address === held.account?.address &&
      wallet?.id === held.wallet?.id
    );
  };
}

/** The identity that the service knows for the address without a proof, if there is one. */
export async function selectRegisteredImIdentity(
  address: string,
  currentSocialUid: string,
  scope: ImIdentityScope,
): Promise<ConnectedImIdentity | null> {
  const registered = findRegisteredAddress(address, await listImIdentityWallets(scope));
  if (!registered) return null;
  const identity = await selectImIdentity(registered.id, currentSocialUid, scope);
  if (identity && !identityIncludesWallet(identity, address)) throw identityMismatch();
  return identity;
}

/** The accounts that can prove a registered address, one for each. */
export function getRegisteredImIdentityCandidates(
  accounts: readonly WalletAccountRow[],
  wallets: readonly WalletRow[],
  registered: readonly RegisteredWallet[],
): readonly ImIdentityCandidate[] {
  const candidates = new Map<string, ImIdentityCandidate>();
  for (const account of accounts) {
    const signer = { account, wallet: wallets.find(({ id }) => id === account.wallet_id) };
    const key = selectedImIdentityAddress(signer);
    const entry = key && findRegisteredAddress(key, registered);
    // The first account that can sign wins its address. With a watch-only A, then B and C with
    // keys, all at one registered address, A is passed over without taking the place, B is stored
    // and C is skipped as a duplicate.
    if (!entry || candidates.has(key) || !canSignImIdentity(signer)) continue;
    candidates.set(key, { ...signer, walletAddressId: entry.id });
  }
  return [...candidates.values()];
}

/** The id of the account's address in the registry, which learns of the address where it has to. */
export async function ensureImIdentityCandidateAddress(
  signer: ImIdentitySigner,
  scope: ImIdentityScope,
): Promise<string> {
  const { address } = signer.account;
  const known = findRegisteredAddress(address, await listImIdentityWallets(scope));
  if (known) return known.id;
  const parsed = socialWalletAddress(address);
  if (!parsed) throw addressMissing();
  const registration = {
    ...describeRegistration(signer),
    address: parsed.address,
    ...(parsed.namespace === 'tron' && { namespace: 'tron' as const }),
    isDefault: false,
  };
  const created = await registerImIdentityWallet(registration, scope);
  // The answer has to pass the same lookup: a wallet that comes back inactive, or without an id
  // for this address, ends in the error below.
  const entry = findRegisteredAddress(address, [created]);
  if (!entry) throw addressMissing();
  return entry.id;
}

/**
 * Empty names fall through too: '' for the account and 'Main' for the wallet give 'Main'. Any
 * onboarding source but 'create', even an absent one, becomes 'imported'.
 */
export function describeRegistration({
  account,
  wallet,
}: ImIdentitySigner): Pick<WalletRegistration, 'name' | 'source'> {
  return {
    name: account.name || wallet.name || 'Wallet',
    source: wallet.ext.onboardingSource === 'create' ? 'created' : 'imported',
  };
}

export function addressMissing(): Error {
  return new Error('NATIVE_IM_WALLET_ADDRESS_MISSING');
}

function findRegisteredAddress(
  address: string,
  wallets: readonly RegisteredWallet[],
): (RegisteredAddress & { readonly id: string }) | undefined {
  const wanted = socialWalletAddress(address);
  if (!wanted) return undefined;
  // Entries without an id must be dropped before find, whose type guard promises a string id
  // without testing for one.
  return wallets
    .filter(({ status }) => status === 'active')
    .flatMap(({ addresses }) => addresses)
    .filter((entry) => entry.id !== null)
    .find(
      (entry): entry is RegisteredAddress & { id: string } =>
        entry.namespace === wanted.namespace && socialAddressKey(entry.address) === wanted.address,
    );
}
