interface TokenMetadataLookup {
  /** The token that a transaction moves; empty when it moves none. */
  lookupKey: string;
  /** The last one that was looked up, found or not. */
  completedLookupKey: string;
  hasResolvedMetadata: boolean;
}

/** Whether the confirmation should wait until the token's name and decimals are known. */
export function shouldWaitForDappTokenMetadata(lookup: TokenMetadataLookup): boolean {
  const { lookupKey, completedLookupKey, hasResolvedMetadata } = lookup;
  return lookupKey !== '' && lookupKey !== completedLookupKey && !hasResolvedMetadata;
}
