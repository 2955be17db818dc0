/*
 * Builds token rows from the bundled lists without writing them anywhere. Native coins and
 * stablecoins are chosen for one kind of network, while the extra tokens come back whole. Each
 * entry passes through toSeed, which lays the details of its list over shared defaults, so a list
 * states only what sets it apart.
 */
import { NATIVE_TOKEN_ADDRESS } from '@/wallet/format/tokenAddress';
import { DEFAULT_EXTRA_TOKENS } from './defaultExtraTokens';
import { DEFAULT_STABLE_TOKENS } from './defaultStableTokens';
import { listNativeTokenSeeds } from './nativeTokenSeeds';
import type { NewTokenRow } from './schema';

/** A catalogue row that the app brings along. */
export type TokenSeed = NewTokenRow &
  Required<Pick<NewTokenRow, 'is_native' | 'is_stable_coin' | 'ext'>>;

type ListedToken = Pick<
  NewTokenRow,
  'id' | 'network' | 'address' | 'name' | 'symbol' | 'decimals' | 'sort'
>;

/** The native coins, then the stablecoins, of the main networks or of the test networks. */
export function getDefaultTokenSeeds(createdAt: number, testnet = false): TokenSeed[] {
  const nativeCoins = listNativeTokenSeeds(testnet).map((coin) => {
    const name = coin.symbol === 'PI' ? 'Pi' : coin.symbol;
    return toSeed({ ...coin, name, address: NATIVE_TOKEN_ADDRESS }, createdAt, { is_native: 1 });
  });
  // An entry without a testnet flag counts as one of a main network. Only there does the row start
  // with a price of 1.0.
  const stablecoins = DEFAULT_STABLE_TOKENS.filter(
    (token) => (token.testnet ?? false) === testnet,
  ).map((token) =>
    toSeed(token, createdAt, { is_stable_coin: 1, price_in_usd: testnet ? null : '1.0' }),
  );
  return [...nativeCoins, ...stablecoins];
}

export function getExtraTokenSeeds(createdAt: number): TokenSeed[] {
  return DEFAULT_EXTRA_TOKENS.map(({ chainSymbol, ...token }) =>
    toSeed(token, createdAt, { ext: chainSymbol ? { chainSymbol } : {} }),
  );
}

function toSeed(token: ListedToken, createdAt: number, details: Partial<TokenSeed>): TokenSeed {
  // Fields are picked by name so that keys of the list alone, such as testnet, stay out of the
  // row.
  const { id, network, address, name, symbol, decimals, sort } = token;
  return {
    id,
    network,
    address,
    name,
    symbol,
    decimals,
    sort,
    icon: 'internal',
    is_native: 0,
    is_stable_coin: 0,
    created_at: createdAt,
    ext: {},
    ...details,
  };
}
