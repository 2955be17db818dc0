/*
 * Orders wallets for display, derives the letters that tell them apart, and answers questions
 * about a row's name and backup state. The letter depends on a wallet's place in the list passed
 * in, so the same wallet can get another letter when the list changes.
 */
import { WalletType } from '@/config/network';
import type { WalletRow } from '@/wallet/db/schema';

const LETTERS = 'ABCDEFGHIJKLMNOPQRSTUVWXYZ';

/** 0 "A", 25 "Z", 26 "AA", 702 "AAA". */
export function toWalletAlphabeticSuffix(index: number): string {
  if (!Number.isSafeInteger(index) || index < 0) return 'A';
  let suffix = '';
  // Counts from 1 because this numbering has no zero digit. Index 27: n is 28, giving "B", then n
  // is 1, giving "A" in front, so "AB".
  for (let n = index + 1; n > 0; n = Math.floor((n - 1) / LETTERS.length)) {
    suffix = LETTERS.charAt((n - 1) % LETTERS.length) + suffix;
  }
  return suffix;
}

export function compareWalletDisplayOrder(a: WalletRow, b: WalletRow): number {
  return (
    orLast(a.sort) - orLast(b.sort) ||
    orLast(a.created_at) - orLast(b.created_at) ||
    a.id.localeCompare(b.id)
  );
}

/** Tells wallets of the same name apart: A is the first in display order. */
export function getWalletDisplaySuffix(wallets: readonly WalletRow[], wallet: WalletRow): string {
  // Sorting works in place, so a copy keeps the caller's list as it was.
  const ordered = [...wallets].sort(compareWalletDisplayOrder);
  return toWalletAlphabeticSuffix(
    Math.max(
      0,
      ordered.findIndex(({ id }) => id === wallet.id),
    ),
  );
}

export function isSystemGeneratedWalletName(name: string | null | undefined): boolean {
  const text = name?.trim() ?? '';
  return (
    ['', 'Wallet', 'HD Wallet', 'Private Key Wallet'].includes(text) || /^Wallet [A-Z]+$/.test(text)
  );
}

export function shouldRequireMnemonicBackup(wallet: WalletRow | null | undefined): boolean {
  return wallet?.wallet_type === WalletType.HD && wallet.ext.mnemonicBackedUp !== true;
}

function orLast(value: number | null | undefined): number {
  return value ?? Number.MAX_SAFE_INTEGER;
}
