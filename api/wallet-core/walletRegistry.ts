/*
 * Registers, lists and updates wallets on the backend, and proves their ownership by a signed
 * challenge. Each call passes its options to authorizedRequest, with the method and body set here.
 * Wallet lists drop entries that can't be read, while an answer that is unusable as a whole ends
 * in one fixed error. For the proof, requestWalletOwnershipChallenge comes first; its message is
 * signed and the signature goes to verifyWalletOwnership. That last step and updateWallet return
 * their data unparsed.
 */
import { isRecord } from '../isRecord';
import { type AuthorizedRequestOptions, authorizedRequest } from './authorizedRequest';

export interface WalletRegistration {
  name: string;
  source: 'created' | 'imported';
  address: string;
  /** Of any but an EVM address. */
  namespace?: 'tron';
  isDefault?: boolean;
}

export interface RegisteredAddress {
  /**
   * Null when the answer gave no string; the address is kept all the same.
   */
  id: string | null;
  /** "evm" and the like. */
  namespace: string;
  address: string;
  /** Set once the ownership was proved. */
  ownershipVerifiedAt: string | null;
}

export interface RegisteredWallet {
  id: string;
  /** Only "active" ones are of use. */
  status: string;
  /** "created", "imported" or something newer. */
  source: string | null;
  isDefault: boolean;
  addresses: RegisteredAddress[];
}

export interface OwnershipChallenge {
  challenge: string;
  /** What the wallet signs. */
  message: string;
  expiresAt: string;
}

/**
 * Leaves out the method and body, which the functions below decide.
 */
export type RegistryRequestOptions = Pick<
  AuthorizedRequestOptions,
  'baseUrl' | 'requireCurrent' | 'signal' | 'privateBody'
>;

const ROOT = '/wallet-app/v1';

function walletPath(id: string): string {
  // Encoding keeps the id within one path segment: "a/b" becomes "a%2Fb".
  return `${ROOT}/wallets/${encodeURIComponent(id)}`;
}

/**
 * The return type never lets this stand as a value, as in "?? invalid()", without widening the
 * type of the result.
 */
function invalid(): never {
  throw new Error('WALLET_REGISTRY_INVALID_RESPONSE');
}

function text(value: unknown): string {
  return typeof value === 'string' ? value : invalid();
}

function optionalText(value: unknown): string | null {
  return typeof value === 'string' ? value : null;
}

/** Null for an entry of no use: the others still are. */
function parseWallet(value: unknown): RegisteredWallet | null {
  if (!isRecord(value) || !Array.isArray(value.addresses)) return null;
  const { id, status, source, isDefault, addresses } = value;
  if (typeof id !== 'string' || typeof status !== 'string') return null;
  // Only a literal true makes a wallet the default; 1 or "true" doesn't. Bad addresses are dropped
  // one by one, so a wallet can come out with an empty list.
  return {
    id,
    status,
    source: optionalText(source),
    isDefault: isDefault === true,
    addresses: addresses.map(parseAddress).filter((address) => address !== null),
  };
}

function parseAddress(value: unknown): RegisteredAddress | null {
  if (!isRecord(value)) return null;
  const { id, namespace, address, ownershipVerifiedAt } = value;
  // These two are required because findRegisteredEvmAddress compares them; id and
  // ownershipVerifiedAt may fall back to null.
  if (typeof namespace !== 'string' || typeof address !== 'string') return null;
  return {
    id: optionalText(id),
    namespace,
    address,
    ownershipVerifiedAt: optionalText(ownershipVerifiedAt),
  };
}

function parseWalletList(data: unknown): RegisteredWallet[] {
  // An empty list is a valid answer and gives an empty array; only a missing or malformed list
  // throws.
  if (!isRecord(data) || !Array.isArray(data.list)) return invalid();
  return data.list.map(parseWallet).filter((wallet) => wallet !== null);
}

/** The wallets that this installation has registered. */
export async function listWallets(
  options: RegistryRequestOptions = {},
): Promise<RegisteredWallet[]> {
  return parseWalletList(await authorizedRequest(`${ROOT}/wallets`, options));
}

/** The entry of an EVM address, in any letter case, among those of the active wallets. */
export function findRegisteredEvmAddress(
  wallets: readonly RegisteredWallet[],
  address: string,
): RegisteredAddress | undefined {
  // The first match in the server's order wins. Letter case is ignored in the address but not in
  // "evm" or "active".
  return wallets
    .filter(({ status }) => status === 'active')
    .flatMap(({ addresses }) => addresses)
    .find(
      (entry) => entry.namespace === 'evm' && entry.address.toLowerCase() === address.toLowerCase(),
    );
}

export async function registerWallet(
  registration: WalletRegistration,
  options: RegistryRequestOptions = {},
): Promise<RegisteredWallet> {
  // The options are spread first, so they can't replace the method or body.
  const request = { ...options, method: 'POST', body: registration };
  // A single wallet that can't be read has no others to stand beside it, so here null becomes an
  // error.
  return parseWallet(await authorizedRequest(`${ROOT}/wallets`, request)) ?? invalid();
}

export async function registerWalletsBatch(
  wallets: readonly WalletRegistration[],
  options: RegistryRequestOptions = {},
): Promise<RegisteredWallet[]> {
  // The result can be shorter than the request, as unreadable entries are dropped; match wallets
  // by address, not by position.
  const request = { ...options, method: 'POST', body: { wallets } };
  return parseWalletList(await authorizedRequest(`${ROOT}/wallets/batch`, request));
}

export function updateWallet(
  id: string,
  changes: Partial<Pick<WalletRegistration, 'name' | 'isDefault'>>,
  options: RegistryRequestOptions = {},
): Promise<unknown> {
  const request = { ...options, method: 'PATCH', body: changes };
  return authorizedRequest(walletPath(id), request);
}

export async function requestWalletOwnershipChallenge(
  id: string,
  options: RegistryRequestOptions = {},
): Promise<OwnershipChallenge> {
  const path = `${walletPath(id)}/ownership-challenge`;
  const data = await authorizedRequest(path, { ...options, method: 'POST' });
  if (!isRecord(data)) return invalid();
  // All three must be strings or the call fails. That expiresAt is a real time is not checked
  // here.
  return {
    challenge: text(data.challenge),
    message: text(data.message),
    expiresAt: text(data.expiresAt),
  };
}

export function verifyWalletOwnership(
  id: string,
  signature: string,
  options: RegistryRequestOptions = {},
): Promise<unknown> {
  const path = `${walletPath(id)}/verify-ownership`;
  return authorizedRequest(path, { ...options, method: 'POST', body: { signature } });
}
