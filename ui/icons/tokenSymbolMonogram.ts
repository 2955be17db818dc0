/** The letter that stands in for a token without a picture. */
export function tokenSymbolMonogram(symbol: string): string | undefined {
  const [first] = symbol.trim();
  return first?.toUpperCase();
}
