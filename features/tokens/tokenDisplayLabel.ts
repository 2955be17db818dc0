import { isMarudoIdentity } from '@/wallet/cache/bscCoreMarket';
import type { TokenRow } from '@/wallet/db/schema';

type IdentifiedToken = Pick<TokenRow, 'network' | 'address'>;

const MARUDO = 'MARUDO';

/** Words that find the Marudo token whatever its symbol. */
export const MARUDO_SEARCH_ALIASES: readonly string[] = ['马鲁多', 'marudo'];

/** How every list names a token. The Marudo token goes by its translated name, `marudoName`. */
export function tokenDisplayLabel(
  token: IdentifiedToken | null | undefined,
  marudoName: string,
  fallback: string,
): string {
  if (!token || !isMarudoIdentity(token.network, token.address)) return fallback;
  return marudoName === MARUDO ? MARUDO : `${marudoName} · ${MARUDO}`;
}

/** The query is trimmed and in lower case. */
export function matchesMarudoAlias(token: IdentifiedToken, query: string): boolean {
  return (
    isMarudoIdentity(token.network, token.address) &&
    MARUDO_SEARCH_ALIASES.some((alias) => alias.includes(query))
  );
}
