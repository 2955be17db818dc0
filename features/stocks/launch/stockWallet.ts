/*
 * Settles for whom stock requests are made: which session owner is bound, and which registry id
 * stands for the wallet's proved address. Functions that wait for the backend call
 * `requireCurrent` before and after, so that an answer for an abandoned attempt throws instead of
 * being used. The id lookups are plain filters over a wallet list and return null when nothing
 * fits.
 */
import { ensureWalletCoreSessionScope } from '@/api/wallet-core/authorizedRequest';
import {
  getWalletCoreSessionOwner,
  type WalletCoreSessionOwner,
} from '@/api/wallet-core/sessionScope';
import {
  listWallets,
  type RegisteredAddress,
  type RegisteredWallet,
  type RegistryRequestOptions,
} from '@/api/wallet-core/walletRegistry';
import { productionEnvConfig } from '@/config/environmentRecords';
import { isSameHex } from '@/wallet/evm/isSameHex';
import { isEvmAddress, isServerId } from './answerForms';

/** The first part of every path of the stock service. */
export const PELVASTRA_API_ROOT = '/wallet-app/v1/pelvastra';

/**
 * Compares the exact text, so an address that differs only by a trailing slash doesn't count as
 * production.
 */
export function isProductionApi(baseUrl: string): boolean {
  return baseUrl === productionEnvConfig.zantAppApiBaseUrl;
}

export function requirePelvastraWalletOwner(
  owner: WalletCoreSessionOwner,
  requireCurrent: () => void,
): void {
  requireCurrent();
  // Compares by identity: another owner object counts as a changed session even if it holds the
  // same ids.
  if (getWalletCoreSessionOwner() !== owner) throw sessionChanged();
}

/** Whose session it is, once the server has named its account and device. */
export async function getBoundOwner(requireCurrent: () => void): Promise<WalletCoreSessionOwner> {
  requireCurrent();
  const before = getWalletCoreSessionOwner();
  await ensureWalletCoreSessionScope();
  requireCurrent();
  const owner = getWalletCoreSessionOwner();
  const isKnown = owner.accountId && owner.deviceId && !owner.terminalStatus;
  // An owner without an account id may be replaced while the scope is being set up; one that had
  // an id must still be the same object. So from no account to account A passes, but from A to
  // another object throws.
  if (!isKnown || (before.accountId && before !== owner)) throw sessionChanged();
  return owner;
}

/** The registry's id of the proved address; the smallest where several entries stand for it. */
export function findVerifiedWalletAddressId(
  wallets: readonly RegisteredWallet[],
  isWanted: (entry: RegisteredAddress) => boolean,
): string | null {
  // A missing verification time is parsed as '', which gives NaN, so unproved addresses drop out
  // here along with those of inactive wallets.
  const ids = wallets
    .filter(({ status }) => status === 'active')
    .flatMap(({ addresses }) => addresses)
    .filter(
      (entry) => isWanted(entry) && !Number.isNaN(Date.parse(entry.ownershipVerifiedAt ?? '')),
    )
    .map(({ id }) => id)
    .filter(isServerId);
  // The sort works on the new array and leaves the caller's wallets as they are.
  return ids.sort(compareServerIds)[0] ?? null;
}

export function findVerifiedPelvastraWalletAddressId(
  wallets: readonly RegisteredWallet[],
  address: string,
): string | null {
  if (!isEvmAddress(address)) return null;
  return findVerifiedWalletAddressId(
    wallets.filter(isOwnWallet),
    (entry) => entry.namespace === 'evm' && isSameHex(entry.address, address),
  );
}

/** The registry may list others' wallets, too. */
export function isOwnWallet({ source }: RegisteredWallet): boolean {
  return source === 'created' || source === 'imported';
}

export async function readVerifiedPelvastraWalletId(
  address: string,
  options: RegistryRequestOptions & { requireCurrent: () => void },
): Promise<string | null> {
  options.requireCurrent();
  const wallets = await listWallets({ ...options, privateBody: true });
  options.requireCurrent();
  return findVerifiedPelvastraWalletAddressId(wallets, address);
}

/** As numbers, which are too long for JavaScript's own. */
function compareServerIds(a: string, b: string): number {
  // For digits without leading zeros the shorter number is the smaller, and at equal length text
  // order is number order. '9' against '10' gives 1 - 2 = -1, so '9' comes first, where plain text
  // order would put '10' first.
  return a.length - b.length || (a < b ? -1 : 1);
}

function sessionChanged(): Error {
  return new Error('PELVASTRA_WALLET_SESSION_CHANGED');
}
