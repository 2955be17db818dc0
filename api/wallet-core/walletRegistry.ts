import { isRecord } from '../isRecord';
import { authorizedRequest } from './authorizedRequest';

export interface WalletRegistration {
  name: string;
  source: 'created' | 'imported';
  address: string;
  isDefault?: boolean;
}

export interface RegisteredAddress {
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
  isDefault: boolean;
  addresses: RegisteredAddress[];
}

export interface OwnershipChallenge {
  challenge: string;
  /** What the wallet signs. */
  message: string;
  expiresAt: string;
}

const ROOT = '/wallet-app/v1';

function invalid(): never {
  throw new Error('WALLET_REGISTRY_INVALID_RESPONSE');
}

function text(value: unknown): string {
  return typeof value === 'string' ? value : invalid();
}

function parseWallet(value: unknown): RegisteredWallet {
  if (!isRecord(value) || !Array.isArray(value.addresses)) return invalid();
  return {
    id: text(value.id),
    status: text(value.status),
    isDefault: value.isDefault === true,
    addresses: value.addresses.map(parseAddress),
  };
}

function parseAddress(value: unknown): RegisteredAddress {
  if (!isRecord(value)) return invalid();
  const { namespace, address, ownershipVerifiedAt } = value;
  return {
    namespace: text(namespace),
    address: text(address),
    ownershipVerifiedAt: typeof ownershipVerifiedAt === 'string' ? ownershipVerifiedAt : null,
  };
}

function parseWalletList(data: unknown): RegisteredWallet[] {
  return isRecord(data) && Array.isArray(data.list) ? data.list.map(parseWallet) : invalid();
}

/** The wallets that this installation has registered. */
export async function listWallets(): Promise<RegisteredWallet[]> {
  return parseWalletList(await authorizedRequest(`${ROOT}/wallets`));
}

export async function registerWallet(registration: WalletRegistration): Promise<RegisteredWallet> {
  const options = { method: 'POST', body: registration };
  return parseWallet(await authorizedRequest(`${ROOT}/wallets`, options));
}

export async function registerWalletsBatch(
  wallets: readonly WalletRegistration[],
): Promise<RegisteredWallet[]> {
  const options = { method: 'POST', body: { wallets } };
  return parseWalletList(await authorizedRequest(`${ROOT}/wallets/batch`, options));
}

export function updateWallet(
  id: string,
  changes: Partial<Pick<WalletRegistration, 'name' | 'isDefault'>>,
): Promise<unknown> {
  return authorizedRequest(`${ROOT}/wallets/${id}`, { method: 'PATCH', body: changes });
}

export async function requestWalletOwnershipChallenge(id: string): Promise<OwnershipChallenge> {
  const path = `${ROOT}/wallets/${id}/ownership-challenge`;
  const data = await authorizedRequest(path, { method: 'POST' });
  if (!isRecord(data)) return invalid();
  return {
    challenge: text(data.challenge),
    message: text(data.message),
    expiresAt: text(data.expiresAt),
  };
}

export function verifyWalletOwnership(id: string, signature: string): Promise<unknown> {
  const path = `${ROOT}/wallets/${id}/verify-ownership`;
  return authorizedRequest(path, { method: 'POST', body: { signature } });
}
