/** Larger numbers in a path stand for hardened steps. */
const MAX_INDEX = 2 ** 31 - 1;

export function requireDerivationIndex(index: number): void {
  if (!Number.isInteger(index) || index < 0 || index > MAX_INDEX) {
    throw new Error('INVALID_DERIVATION_INDEX');
  }
}
