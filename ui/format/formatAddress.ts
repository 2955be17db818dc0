/**
 * Shortens an address to its first and last characters around three dots, with shorter, equal ends
 * once the font scale passes 1; a missing or empty address gives an empty text.
 */
const HEAD = 10;
const TAIL = 8;
const LARGE_TEXT_ENDS = 6;

export function formatAddress(
  address: string | null | undefined,
  head = HEAD,
  tail = TAIL,
): string {
  if (!address) return '';
  // With the default ends, 18 characters or fewer stay whole.
  if (address.length <= head + tail) return address;
  return `${address.slice(0, head)}...${address.slice(-tail)}`;
}

export function formatAddressForFontScale(
  address: string | null | undefined,
  fontScale: number,
  head = HEAD,
  tail = TAIL,
): string {
  return fontScale > 1
    ? formatAddress(address, LARGE_TEXT_ENDS, LARGE_TEXT_ENDS)
    : formatAddress(address, head, tail);
}
