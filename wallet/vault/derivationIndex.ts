/*
 * Converts between an EVM account's index and its derivation path, and finds the index of a stored
 * account. One check decides in both directions what counts as an index: a safe integer from 0 up.
 */
import type { WalletAccountRow } from '@/wallet/db/schema';
import { EVM_ACCOUNT_NAMESPACE, getAccountNamespace } from './accountNamespaces';

const EVM_PATH_PREFIX = "m/44'/60'/0'/0/";

export function buildEvmDerivationPath(index: number): string {
  if (!isDerivationIndex(index)) throw new Error('INVALID_DERIVATION_INDEX');
  return `${EVM_PATH_PREFIX}${index}`;
}

export function parseEvmDerivationIndex(path: string | null | undefined): number | null {
  const text = path?.trim() ?? '';
  if (!text.startsWith(EVM_PATH_PREFIX)) return null;
  const digits = text.slice(EVM_PATH_PREFIX.length);
  // Digits must fill the whole rest: "7" gives 7, while "7/1", "7'" and an empty rest give null.
  const index = /^\d+$/.test(digits) ? Number(digits) : null;
  return isDerivationIndex(index) ? index : null;
}

export function getAccountDerivationIndex(account: WalletAccountRow): number | null {
  const { derivationIndex } = account.ext;
  // A valid index in ext wins; the path is read only for EVM accounts without one.
  if (isDerivationIndex(derivationIndex)) return derivationIndex;
  return getAccountNamespace(account) === EVM_ACCOUNT_NAMESPACE
    ? parseEvmDerivationIndex(account.bip44_path)
    : null;
}

function isDerivationIndex(value: unknown): value is number {
  return Number.isSafeInteger(value) && Number(value) >= 0;
}
