/** Only hexadecimal addresses may differ in case. */
export function isSameAccountAddress(address: string, other: string | null | undefined): boolean {
  if (!other) return false;
  const isHex = address.startsWith('0x') && other.startsWith('0x');
  return isHex ? address.toLowerCase() === other.toLowerCase() : address === other;
}
