/** Stands for a network's own coin wherever a contract's address would stand. */
export const NATIVE_TOKEN_ADDRESS = 'NATIVE';

type Address = string | null | undefined;

/** One text for each contract. Only EVM addresses are free in their letter case; base58 is not. */
export function normalizeTokenContractAddress(address: Address): string | null {
  const trimmed = address?.trim();
  if (!trimmed) return null;
  return /^0x[0-9a-f]{40}$/i.test(trimmed) ? trimmed.toLowerCase() : trimmed;
}

export function sameTokenContractAddress(a: Address, b: Address): boolean {
  const normalized = normalizeTokenContractAddress(a);
  return normalized !== null && normalized === normalizeTokenContractAddress(b);
}

export function isNativeTokenAddress(address: Address): boolean {
  return address === NATIVE_TOKEN_ADDRESS;
}
