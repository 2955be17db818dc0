/*
 * Merges the built-in token seeds into the tokens table: unknown ones are inserted, differing ones
 * updated and equal ones left unwritten. Both entry points only choose the seeds and leave the
 * work to mergeTokenSeeds, which runs in one transaction. No row is deleted.
 */
import { eq } from 'drizzle-orm';
import type { Network } from '@/config/network';
import { isNetworkEnabled } from '@/config/networkConfigs';
import { normalizeTokenContractAddress } from '@/wallet/format/tokenAddress';
import { inTransaction } from './database';
import { nowTimestamp } from './nowTimestamp';
import { type TokenRow, tokens } from './schema';
import { getDefaultTokenSeeds, getExtraTokenSeeds, type TokenSeed } from './tokenSeeds';

/** Brings the catalogue up to date with the tokens that this version of the app knows. */
export async function initDefaultTokens(): Promise<void> {
  const now = nowTimestamp();
  const seeds = [...getDefaultTokenSeeds(now), ...getExtraTokenSeeds(now)];
  await mergeTokenSeeds(seeds.filter((seed) => isNetworkEnabled(seed.network)));
}

/**
 * Doesn't ask isNetworkEnabled, so a network that is switched off gets its tokens too. The extra
 * tokens are not part of it.
 */
export async function ensureTestNetworkTokens(network: Network): Promise<void> {
  const seeds = getDefaultTokenSeeds(nowTimestamp(), true);
  await mergeTokenSeeds(seeds.filter((seed) => seed.network === network));
}

function mergeTokenSeeds(seeds: readonly TokenSeed[]): Promise<void> {
  return inTransaction(async (tx) => {
    // Read once; the maps don't learn of rows inserted below, so the seeds must not name one
    // contract twice.
    const rows = await tx.select().from(tokens);
    // Reversed, so that of several rows for one contract the first is kept.
    const byContract = new Map([...rows].reverse().map((row) => [contractKey(row), row]));
    const byId = new Map(rows.map((row) => [row.id, row]));
    for (const seed of seeds) {
      // A seed's contract can change with the deployment; its row is then known by its id.
      const row = byContract.get(contractKey(seed)) ?? byId.get(seed.id);
      const changes = row && listSeedChanges(row, seed);
      if (!row) await tx.insert(tokens).values(seed);
      else if (changes) await tx.update(tokens).set(changes).where(eq(tokens.id, row.id));
    }
  });
}

function contractKey({ network, address }: Pick<TokenRow, 'network' | 'address'>): string {
  return `${network}:${normalizeTokenContractAddress(address)}`;
}

/**
 * Returns null when there is nothing to write. The sort is not compared, so a stored one stays
 * even where the seed's differs.
 */
function listSeedChanges(row: TokenRow, seed: TokenSeed): Partial<TokenRow> | null {
  const { name, symbol, decimals, is_native, is_stable_coin } = seed;
  const { chainSymbol } = seed.ext;
  // True only for a row found by its id. An address that merely normalizes to the same text is
  // kept as stored.
  const isMoved = contractKey(row) !== contractKey(seed);
  const isCurrent =
    !isMoved &&
    row.name === name &&
    row.symbol === symbol &&
    row.decimals === decimals &&
    row.is_native === is_native &&
    row.is_stable_coin === is_stable_coin &&
    (!chainSymbol || row.ext.chainSymbol === chainSymbol);
  if (isCurrent) return null;
  // The stored ext is spread first, so its other keys survive a new chainSymbol.
  return {
    name,
    symbol,
    decimals,
    is_native,
    is_stable_coin,
    ...(isMoved && { address: seed.address }),
    ...(chainSymbol ? { ext: { ...row.ext, chainSymbol } } : {}),
  };
}
