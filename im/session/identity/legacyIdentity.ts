/*
 * Answers who the user is from the wallet registry's list, and makes the wallet it settles on the
 * default there. An active wallet with a verified EVM address wins, whatever account is selected.
 * Without one the selected account has to be an EVM account with a key; it is looked up among the
 * wallets already listed and registered if none of them has its address.
 */
import type { RegisteredAddress, RegisteredWallet } from '@/api/wallet-core/walletRegistry';
import { isEvm } from '@/config/networkFamilies';
import type { ImIdentityScope } from '@/im/requests/identity';
import {
  listImIdentityWallets,
  registerImIdentityWallet,
  updateImLegacyIdentityWallet,
} from '@/im/requests/identityWallets';
import {
  addressMissing,
  describeRegistration,
  hasKey,
  type ImIdentitySelection,
  type ImIdentitySigner,
} from './candidates';
import type { ImWalletIdentity } from './resolution';

/** The user as the wallet registry knows them, for services that know no identities. EVM wallets only. */
export async function resolveNativeImWalletIdentity(
  selection: ImIdentitySelection,
  scope: ImIdentityScope,
): Promise<ImWalletIdentity> {
  const wallets = await listImIdentityWallets(scope);
  const verified = wallets.filter(
    (wallet) => wallet.status === 'active' && findVerifiedAddress(wallet),
  );
  // The list is in the service's order, so without a default the first verified wallet is taken
  // and then made the default, which settles the choice for the next call.
  const proved = verified.find(({ isDefault }) => isDefault) ?? verified[0];
  const provedAddress = proved && findVerifiedAddress(proved)?.address;
  if (proved && provedAddress) {
    await makeDefault(proved, scope);
    return { backendWalletId: proved.id, address: provedAddress, ownershipVerified: true };
  }

  const signer = requireEvmSigner(selection);
  const wallet = await findOrRegister(signer, wallets, scope);
  const entry = findAddress(wallet, signer.account.address);
  // Covers a registration whose answer lacks the address that was sent; a wallet found in the list
  // has it by definition.
  if (!entry) throw addressMissing();
  return {
    backendWalletId: wallet.id,
    address: entry.address,
    ownershipVerified: entry.ownershipVerifiedAt !== null,
  };
}

async function findOrRegister(
  signer: ImIdentitySigner,
  wallets: readonly RegisteredWallet[],
  scope: ImIdentityScope,
): Promise<RegisteredWallet> {
  const { address } = signer.account;
  // Searches the unfiltered list, so a wallet that is unverified or not active is reused instead
  // of being registered a second time.
  const known = wallets.find((wallet) => findAddress(wallet, address));
  if (known) {
    await makeDefault(known, scope);
    return known;
  }
  // The address and the default flag come after the spread and override what the description
  // holds. A new wallet is default from the start and needs no makeDefault.
  const registration = { ...describeRegistration(signer), address, isDefault: true };
  return registerImIdentityWallet(registration, scope);
}

/** The service takes the default wallet for the user's. */
async function makeDefault(wallet: RegisteredWallet, scope: ImIdentityScope): Promise<void> {
  if (!wallet.isDefault) await updateImLegacyIdentityWallet(wallet.id, { isDefault: true }, scope);
}

function requireEvmSigner({ account, wallet }: ImIdentitySelection): ImIdentitySigner {
  // The ids are compared because account and wallet arrive separately and could belong to
  // different wallets.
  if (!account || !wallet || account.wallet_id !== wallet.id || !isEvm(account.network)) {
    throw new Error('NATIVE_IM_EVM_WALLET_REQUIRED');
  }
  if (!hasKey({ account, wallet })) throw new Error('NATIVE_IM_WALLET_CANNOT_SIGN');
  return { account, wallet };
}

function findVerifiedAddress({ addresses }: RegisteredWallet): RegisteredAddress | undefined {
  return addresses.find(
    ({ namespace, ownershipVerifiedAt }) => namespace === 'evm' && Boolean(ownershipVerifiedAt),
  );
}

function findAddress(
  { addresses }: RegisteredWallet,
  address: string,
): RegisteredAddress | undefined {
  // Both sides are normalised, so " 0xAB" and "0xab" count as one address.
  const spelled = (text: string) => text.trim().toLowerCase();
  return addresses.find((entry) => spelled(entry.address) === spelled(address));
}
