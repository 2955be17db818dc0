/*
 * Gives each token that has a holding but no place in the asset list a visible row there, numbered
 * from 1000 upwards. The done mark lives in the key-value store, outside the database transaction.
 */
import { eq } from 'drizzle-orm';
import { keyValue } from '@/platform/key-value/keyValue';
import { inTransaction } from './database';
import { newId } from './newId';
import { nowTimestamp } from './nowTimestamp';
import { assetTokens, tokens, walletTokens } from './schema';

const DONE_KEY = '@db_migration:history_migration_asset_tokens_v1';
const FIRST_SORT = 1000;

/** Once: tokens that accounts held before the asset home had a list of its own get a place in it. */
export async function runHistoryMigrationV1(): Promise<void> {
  if (keyValue.get(DONE_KEY) === '1') return;
  await inTransaction(async (tx) => {
    // Two accounts with the same token yield it once; a second insert would break the unique pair
    // of network and token_id. The inner join drops holdings whose token is not in the catalogue.
    const held = await tx
      .selectDistinct({ network: tokens.network, token_id: tokens.id })
      .from(walletTokens)
      .innerJoin(tokens, eq(walletTokens.token_id, tokens.id));
    const placed = await tx.select({ id: assetTokens.token_id }).from(assetTokens);
    const placedIds = new Set(placed.map(({ id }) => id));
    const missing = held.filter(({ token_id }) => !placedIds.has(token_id));
    const created_at = nowTimestamp();
    for (const [index, token] of missing.entries()) {
      await tx.insert(assetTokens).values({
        ...token,
        id: newId(),
        source: 'user_added',
        sort: FIRST_SORT + index,
        created_at,
      });
    }
  });
  // Set after the transaction, so a failure leaves the work to be tried again. Should the app stop
  // just before this line, the next run finds the tokens placed and skips them.
  keyValue.set(DONE_KEY, '1');
}
