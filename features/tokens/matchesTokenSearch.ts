import type { TokenRow } from '@/wallet/db/schema';
import { matchesMarudoAlias } from './tokenDisplayLabel';

/** By symbol or name, whatever the letter case; "" finds every token. */
export function matchesTokenSearch(token: TokenRow | undefined, text: string): boolean {
  const search = text.trim().toLowerCase();
  if (!search) return true;
  return (
    token !== undefined &&
    (token.symbol.toLowerCase().includes(search) ||
      token.name.toLowerCase().includes(search) ||
      matchesMarudoAlias(token, search))
  );
}
