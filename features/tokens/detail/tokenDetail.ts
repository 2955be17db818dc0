import { isSwapEntryVisibleForNetwork } from '@/features/swap/tokenLinks';
import { isBscCoreIdentity, isMarudoIdentity, isQorlxIdentity } from '@/wallet/cache/bscCoreMarket';
import { resolveTokenUsdQuote } from '@/wallet/cache/tokenValuation';
import type { TokenRow } from '@/wallet/db/schema';

/** The Marudo token is exchanged on a page of its own, the Qorlx token nowhere. */
export function shouldShowTokenDetailSwapEntry({
  network,
  address,
}: Pick<TokenRow, 'network' | 'address'>): boolean {
  if (isQorlxIdentity(network, address)) return false;
  return isMarudoIdentity(network, address) || isSwapEntryVisibleForNetwork(network);
}

/** The value of a BSC core token without a verified price is unknown; that of others is nothing. */
export function hasTokenDetailQuote(token: TokenRow): boolean {
  return !isBscCoreIdentity(token.network, token.address) || resolveTokenUsdQuote(token) !== null;
}
