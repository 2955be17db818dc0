/*
 * Reduces account rows to one per identity, made up of wallet, namespace and address, and puts
 * them in display order. The identity key groups the rows, compareCanonical picks the row that
 * stands for its group, and compareDisplayOrder sorts the chosen ones. The canonical order also
 * settles ties in the display order, so the result does not depend on the order of the input.
 */
import { Network } from '@/config/network';
import { isNetworkEnabled } from '@/config/networkConfigs';
import type { WalletAccountRow } from '@/wallet/db/schema';
import { EVM_ACCOUNT_NAMESPACE, getAccountNamespace } from './accountNamespaces';
import { getAccountDerivationIndex } from './derivationIndex';

/**
 * Several rows may stand for one address of a wallet. Everything that lists, selects or numbers
 * accounts works on one canonical row for each identity.
 */
export function getAccountIdentityKey(account: WalletAccountRow): string {
  const namespace = getAccountNamespace(account);
  const address = account.address.trim();
  // EVM addresses differ in case only by their checksum, so 0xAB and 0xab are one identity.
  // Elsewhere, as in Solana's base58, case is part of the address and is kept. Without a namespace
  // the network takes its place, so such rows never merge across networks.
  return [
    account.wallet_id,
    namespace ?? `network:${account.network}`,
    namespace === EVM_ACCOUNT_NAMESPACE ? address.toLowerCase() : address,
  ].join(':');
}

export function isSameAccountIdentity(a: WalletAccountRow, b: WalletAccountRow): boolean {
  return getAccountIdentityKey(a) === getAccountIdentityKey(b);
}

export function selectLogicalAccounts(accounts: readonly WalletAccountRow[]): WalletAccountRow[] {
  const canonical = new Map<string, WalletAccountRow>();
  for (const account of accounts) {
    const key = getAccountIdentityKey(account);
    const kept = canonical.get(key);
    // Only a strictly better row replaces the one kept.
    if (!kept || compareCanonical(account, kept) < 0) canonical.set(key, account);
  }
  return [...canonical.values()].sort(compareDisplayOrder);
}

export function selectVisibleLogicalAccounts(
  accounts: readonly WalletAccountRow[],
): WalletAccountRow[] {
  const showSolana = isNetworkEnabled(Network.SOLANA);
  return selectLogicalAccounts(
    accounts.filter((account) => showSolana || getAccountNamespace(account) !== 'solana'),
  );
}

export function resolveCanonicalAccount(
  accounts: readonly WalletAccountRow[],
  accountId: string | null | undefined,
): WalletAccountRow | undefined {
  const account = accounts.find(({ id }) => id === accountId);
  if (!account) return undefined;
  // Group first, then choose: the id may belong to a row that is not the canonical one.
  const members = accounts.filter((other) => isSameAccountIdentity(other, account));
  // All members share one key, so at most one row is left. A hidden Solana account leaves none and
  // gives undefined.
  return selectVisibleLogicalAccounts(members)[0];
}

/** The account's own id comes first: callers take the first id that has what they look for. */
export function getAccountIdentityMemberIds(
  accounts: readonly WalletAccountRow[],
  account: WalletAccountRow,
): string[] {
  const key = getAccountIdentityKey(account);
  const members = accounts.filter((other) => getAccountIdentityKey(other) === key);
  // The account appears among its own members as well; the Set drops that second id and keeps the
  // first place.
  return [...new Set([account.id, ...members.map(({ id }) => id)])];
}

function compareDisplayOrder(a: WalletAccountRow, b: WalletAccountRow): number {
  return (
    orLast(a.sort) - orLast(b.sort) ||
    orLast(getAccountDerivationIndex(a)) - orLast(getAccountDerivationIndex(b)) ||
    compareCanonical(a, b)
  );
}

function compareCanonical(a: WalletAccountRow, b: WalletAccountRow): number {
  // The Ethereum row wins its group, then the lower sort, then the older row. Ids decide last, so
  // two different rows never tie.
  return (
    ethereumFirst(a) - ethereumFirst(b) ||
    orLast(a.sort) - orLast(b.sort) ||
    orLast(a.created_at) - orLast(b.created_at) ||
    (a.id < b.id ? -1 : Number(a.id > b.id))
  );
}

function ethereumFirst(account: WalletAccountRow): number {
  const isCanonicalNetwork =
    account.network === Network.ETHEREUM && getAccountNamespace(account) === EVM_ACCOUNT_NAMESPACE;
  return isCanonicalNetwork ? 0 : 1;
}

function orLast(value: number | null): number {
  // Missing values sort behind real ones, and two missing ones subtract to 0, which passes the
  // choice to the next rule.
  return value ?? Number.MAX_SAFE_INTEGER;
}
