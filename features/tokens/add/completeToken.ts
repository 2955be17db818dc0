import type { TokenRisk } from '@/payments/safety/checkTokenRisk';
import type { TokenRow } from '@/wallet/db/schema';
import type { TokenFields } from '@/wallet/db/tokenCatalogue';
import { sameTokenContractAddress } from '@/wallet/format/tokenAddress';

interface TokenEdits {
  name: string;
  symbol: string;
  /** A warning against which the user adds the token. */
  risk: TokenRisk | null;
}

/** The token as it is stored: with the user's texts, under the address by which it is known. */
export function completeToken(
  token: TokenFields,
  { name, symbol, risk }: TokenEdits,
  knownTokens: readonly TokenRow[],
): TokenFields {
  // Some tokens are stored in lower case: under its checksum form the contract would be a second one.
  const known = knownTokens.find(
    ({ network, address }) =>
      network === token.network && sameTokenContractAddress(address, token.address),
  );
  return {
    ...token,
    address: known?.address ?? token.address,
    name: name.trim() || token.name,
    symbol: symbol.trim() || token.symbol,
    ext: { ...token.ext, ...(risk && { risky: true, riskLevel: risk.riskLevel }) },
  };
}
