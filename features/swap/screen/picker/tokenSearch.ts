import type { SwapPickerToken } from '../../rules/buildSwapPickerTokens';

/** Comparable texts: what was typed and the token of the other side, in lower case. */
export interface TokenSearch {
  query: string;
  excludedAddress: string;
}

const FULL_ADDRESS = /^0x[0-9a-f]{40}$/;
const ZERO_ADDRESS = `0x${'0'.repeat(40)}`;
const ADDRESS_IN_TEXT = /\b0x[0-9a-f]{40}\b/gi;
export const MAX_QUERY_LENGTH = 220;

export function describeTokenSearch(typed: string, excludedAddress = ''): TokenSearch {
  return { query: typed.trim().toLowerCase(), excludedAddress: excludedAddress.toLowerCase() };
}

export function isOtherSidesToken({ query, excludedAddress }: TokenSearch): boolean {
  return query !== '' && query === excludedAddress;
}

export function findTokens(
  tokens: readonly SwapPickerToken[],
  { query, excludedAddress }: TokenSearch,
): readonly SwapPickerToken[] {
  return tokens.filter(({ address, symbol, name }) => {
    const comparable = address.toLowerCase();
    if (comparable === excludedAddress) return false;
    return (
      comparable.includes(query) ||
      symbol.toLowerCase().includes(query) ||
      name.toLowerCase().includes(query)
    );
  });
}

/** The contract that the list lacks and a look-up may find; "" for none. */
export function findLookupTarget(
  search: TokenSearch,
  found: readonly SwapPickerToken[],
  pendingAddress: string,
): string {
  const { query, excludedAddress } = search;
  if (pendingAddress !== '' && pendingAddress !== excludedAddress) return pendingAddress;
  const isUnlisted = !found.some(({ address }) => address.toLowerCase() === query);
  const isContract = FULL_ADDRESS.test(query) && query !== ZERO_ADDRESS;
  return isContract && query !== excludedAddress && isUnlisted ? query : '';
}

/** The one contract in a copied text, or else the text itself. */
export function readPastedQuery(text: string): string {
  const [address, ...more] = text.match(ADDRESS_IN_TEXT) ?? [];
  return address !== undefined && more.length === 0
    ? address
    : text.trim().slice(0, MAX_QUERY_LENGTH);
}
