import { NATIVE_TOKEN_ADDRESS } from '@/wallet/format/tokenAddress';
import { DEFAULT_EXTRA_TOKENS } from './defaultExtraTokens';
import { DEFAULT_STABLE_TOKENS } from './defaultStableTokens';
import { listNativeTokenSeeds } from './nativeTokenSeeds';
import type { NewTokenRow } from './schema';

/** A catalogue row that the app brings along. */
export type TokenSeed = NewTokenRow &
  Required<Pick<NewTokenRow, 'is_native' | 'is_stable_coin' | 'ext'>>;

const SEED_DEFAULTS = { icon: 'internal', is_native: 0, is_stable_coin: 0 };

/** The native coins, then the stablecoins, of the main networks or of the test networks. */
export function getDefaultTokenSeeds(createdAt: number, testnet = false): TokenSeed[] {
  const nativeCoins = listNativeTokenSeeds(testnet).map((coin) => ({
    ...SEED_DEFAULTS,
    ...coin,
    name: coin.symbol === 'PI' ? 'Pi' : coin.symbol,
    address: NATIVE_TOKEN_ADDRESS,
    is_native: 1,
    created_at: createdAt,
    ext: {},
  }));
  const stablecoins = DEFAULT_STABLE_TOKENS.filter(
    (token) => (token.testnet ?? false) === testnet,
  ).map(({ id, network, address, name, symbol, decimals, sort }) => ({
    ...SEED_DEFAULTS,
    id,
    network,
    address,
    name,
    symbol,
    decimals,
    sort,
    is_stable_coin: 1,
    price_in_usd: testnet ? null : '1.0',
    created_at: createdAt,
    ext: {},
  }));
  return [...nativeCoins, ...stablecoins];
}

export function getExtraTokenSeeds(createdAt: number): TokenSeed[] {
  return DEFAULT_EXTRA_TOKENS.map(
    ({ id, network, address, name, symbol, decimals, sort, chainSymbol }) => ({
      ...SEED_DEFAULTS,
      id,
      network,
      address,
      name,
      symbol,
      decimals,
      sort,
      created_at: createdAt,
      ext: chainSymbol ? { chainSymbol } : {},
    }),
  );
}
