/*
 * Proves to a wallet registry that the user holds an address, taking only the steps still needed.
 * The record is looked up or registered first; if it already carries a proof, nothing is signed.
 * Otherwise the registry's challenge is compared with the one expected text, signed inside
 * `authenticate` and sent back, and the list is read again to confirm the result. The caller's
 * `requireCurrent` is asked again after each wait for the registry or the unlock, so a changed
 * scope ends the run by throwing.
 */
import type {
  OwnershipChallenge,
  RegisteredWallet,
  WalletRegistration,
} from '@/api/wallet-core/walletRegistry';
import { clock } from '@/platform/clock/clock';
import { isSameHex } from '@/wallet/evm/isSameHex';
import { signWalletOwnershipChallenge } from './signWalletOwnershipChallenge';
import type { Authenticate, WalletAuthorizationScope } from './walletAuthorization';

type RegistryWallet = Pick<RegisteredWallet, 'id' | 'status' | 'addresses'>;

/** A backend's wallet registry. */
export interface WalletRegistryApi {
  listWallets: () => Promise<readonly RegistryWallet[]>;
  registerWallet: (registration: WalletRegistration) => Promise<unknown>;
  requestWalletOwnershipChallenge: (walletId: string) => Promise<OwnershipChallenge>;
  verifyWalletOwnership: (walletId: string, signature: string) => Promise<unknown>;
}

export interface EnsureWalletOwnershipOptions {
  scope: Pick<WalletAuthorizationScope, 'walletId' | 'accountId' | 'address' | 'requireCurrent'>;
  authenticate: Authenticate;
  /** Stands before every code, as in "SWAP_WALLET_AMBIGUOUS". */
  errorPrefix: string;
  /** Chooses among several records of one address instead of failing. */
  identity?: 'account-address';
  api: WalletRegistryApi;
}

/** Makes sure that the registry lists the address as proved: registers it and signs where needed. */
export async function ensureWalletOwnership(options: EnsureWalletOwnershipOptions): Promise<void> {
  const { scope, authenticate, api } = options;
  const { accountId, walletId, address } = scope;
  const wallet = await findOrRegister(options);
  if (hasVerifiedWalletAddress([wallet], address)) return;

  const challenge = await api.requestWalletOwnershipChallenge(wallet.id);
  // Time can pass and the scope can change while the user unlocks the key, so the signer gets this
  // very check as its `requireCurrent`, and it runs once more before the signature is sent.
  const requireValidChallenge = () => {
    scope.requireCurrent();
    if (!isRegistryChallenge(challenge, wallet.id, address))
      throw fail(options, 'OWNERSHIP_EXPIRED');
  };
  // Comes before the prompt, so that nobody is asked to unlock a key for a text that will be
  // refused.
  requireValidChallenge();
  const signature = await authenticate((authentication) =>
    signWalletOwnershipChallenge({
      accountId,
      walletId,
      expectedAddress: address,
      message: challenge.message,
      authentication,
      requireCurrent: requireValidChallenge,
    }),
  );
  requireValidChallenge();
  await api.verifyWalletOwnership(wallet.id, signature);
  scope.requireCurrent();
  // What counts is the registry's new list, not the reply to the call, and in it this record
  // alone: a proof on another record of the same address does not help.
  const verified = (await listCurrent(options)).filter(({ id }) => id === wallet.id);
  if (!hasVerifiedWalletAddress(verified, address)) throw fail(options, 'WALLET_NOT_VERIFIED');
}

export function hasVerifiedWalletAddress(
  wallets: readonly RegistryWallet[],
  address: string,
): boolean {
  // A proof of another address in the same wallet does not count, nor does a date that is missing
  // or does not parse.
  return wallets.some(
    (wallet) =>
      wallet.status === 'active' &&
      listOwnEntries(wallet, address).some(
        ({ ownershipVerifiedAt }) => !Number.isNaN(Date.parse(ownershipVerifiedAt ?? '')),
      ),
  );
}

async function findOrRegister(options: EnsureWalletOwnershipOptions): Promise<RegistryWallet> {
  const { scope, api } = options;
  scope.requireCurrent();
  const known = chooseWallet(options, await listCurrent(options), 'WALLET_AMBIGUOUS');
  if (known) return known;

  await api.registerWallet({ name: 'Wallet', source: 'imported', address: scope.address });
  scope.requireCurrent();
  // Without `identity`, finding no record or several after registering ends in this same code.
  const code = 'WALLET_REGISTRATION_FAILED';
  const registered = chooseWallet(options, await listCurrent(options), code);
  if (!registered) throw fail(options, code);
  return registered;
}

function chooseWallet(
  options: EnsureWalletOwnershipOptions,
  wallets: readonly RegistryWallet[],
  ambiguous: string,
): RegistryWallet | undefined {
  const { address } = options.scope;
  const owners = wallets.filter(
    (wallet) => wallet.status === 'active' && listOwnEntries(wallet, address).length > 0,
  );
  if (options.identity !== 'account-address') {
    if (owners.length > 1) throw fail(options, ambiguous);
    return owners[0];
  }
  // A proved record comes first, which spares a signature; failing that, the one whose first EVM
  // address this is. With `a` listing [other, own] and `b` listing [own], both unproved, `b` is
  // chosen.
  const chosen =
    owners.find((wallet) => hasVerifiedWalletAddress([wallet], address)) ??
    owners.find((wallet) => isFirstEvmAddress(wallet, address));
  // Returning undefined here would make `findOrRegister` register an address that the registry
  // already lists.
  if (owners.length > 0 && !chosen) throw fail(options, 'WALLET_AMBIGUOUS');
  return chosen;
}

async function listCurrent({ scope, api }: EnsureWalletOwnershipOptions) {
  const wallets = await api.listWallets();
  scope.requireCurrent();
  return wallets;
}

/** Whether the registry asks for the one text that serves it, and nobody else. */
export function isRegistryChallenge(
  { challenge, message, expiresAt }: OwnershipChallenge,
  registryWalletId: string,
  address: string,
): boolean {
  const expected = [
    'Zanthorel wallet ownership verification',
    `Wallet ID: ${registryWalletId}`,
    `Address: ${address}`,
    `Challenge: ${challenge}`,
  ].join('\n');
  // The whole text has to match but for letter case, so one added line fails. An end equal to the
  // present moment has passed, and one that does not parse gives NaN, for which the comparison is
  // false.
  return (
    challenge !== '' &&
    message.toLowerCase() === expected.toLowerCase() &&
    Date.parse(expiresAt) > clock.now()
  );
}

function listOwnEntries(wallet: RegistryWallet, address: string) {
  return wallet.addresses.filter(
    (entry) => entry.namespace === 'evm' && isSameHex(entry.address, address),
  );
}

function isFirstEvmAddress(wallet: RegistryWallet, address: string): boolean {
  const first = wallet.addresses.find(({ namespace }) => namespace === 'evm');
  return first !== undefined && isSameHex(first.address, address);
}

function fail({ errorPrefix }: EnsureWalletOwnershipOptions, code: string): Error {
  return new Error(`${errorPrefix}_${code}`);
}
