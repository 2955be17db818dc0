/*
 * Maintains what accounts hold and what the asset list shows. Balances are written either by the
 * id of a holding or by account and token, the latter through the batch in updateBalances.
 * ensureWalletTokensForAssetTokens compares the shown tokens with those held and inserts the
 * difference, so it can be repeated without adding anything twice.
 */
import { and, eq, inArray, sql } from 'drizzle-orm';
import type { Network } from '@/config/network';
import { toStoredDecimal } from './columns';
import { db } from './database';
import { isMissingTable } from './isMissingTable';
import { newId } from './newId';
import { nowTimestamp } from './nowTimestamp';
import { assetTokens, walletTokens } from './schema';

/** Balances are decimal text in whole tokens; times are whole seconds, now when left out or 0. */
export async function updateBalance(
  walletTokenId: string,
  balance: string,
  time?: number,
): Promise<void> {
  await db
    .update(walletTokens)
    .set({ ui_balance: balance, balance_updated_at: time || nowTimestamp() })
    .where(eq(walletTokens.id, walletTokenId));
}

export function updateBalanceByAccountAndToken(
  accountId: string,
  tokenId: string,
  balance: string,
  time?: number,
): Promise<void> {
  return updateBalances(accountId, new Map([[tokenId, balance]]), time || nowTimestamp());
}

/** Of one account, by token id; a thousand take one statement. */
export async function updateBalances(
  accountId: string,
  balances: ReadonlyMap<string, string>,
  time: number,
): Promise<void> {
  // A CASE without a WHEN is not valid SQL, so an empty map must stop here.
  if (balances.size === 0) return;
  const { token_id, wallet_account_id } = walletTokens;
  // Values in a raw sql fragment bypass the encoding of the column, hence toStoredDecimal. A map
  // of t1 to 2.5 and t2 to 0 yields CASE token_id WHEN t1 THEN 2.5 WHEN t2 THEN 0 END, with the
  // ids and values bound as parameters.
  const cases = [...balances].map(
    ([tokenId, balance]) => sql`WHEN ${tokenId} THEN ${toStoredDecimal(balance)}`,
  );
  // The condition on the token ids is essential: the CASE has no ELSE, so any other holding of the
  // account would get a null balance. A token that the account does not hold matches no row and is
  // skipped silently.
  await db
    .update(walletTokens)
    .set({
      ui_balance: sql`CASE ${token_id} ${sql.join(cases, sql` `)} END`,
      balance_updated_at: time,
    })
    .where(and(eq(wallet_account_id, accountId), inArray(token_id, [...balances.keys()])));
}

export async function deleteWalletToken(walletTokenId: string): Promise<void> {
  await db.delete(walletTokens).where(eq(walletTokens.id, walletTokenId));
}

/** Only tokens that the user added can be hidden. */
export async function hideAssetToken(network: Network, tokenId: string): Promise<void> {
  // A default token matches no row, so the call ends without an error and without a change. A
  // hidden row stays in the table.
  await db
    .update(assetTokens)
    .set({ visible: 0 })
    .where(
      and(
        eq(assetTokens.network, network),
        eq(assetTokens.token_id, tokenId),
        eq(assetTokens.source, 'user_added'),
      ),
    );
}

/** Lets the account hold every token that the asset home shows for the network. */
export async function ensureWalletTokensForAssetTokens(
  walletId: string,
  accountId: string,
  network: Network,
): Promise<void> {
  const shownIds = await listShownTokenIds(network);
  if (shownIds.length === 0) return;
  // Holdings of all networks are read. Those of other networks do no harm, as the set only serves
  // to strike out shown ids.
  const held = await db
    .select({ id: walletTokens.token_id })
    .from(walletTokens)
    .where(eq(walletTokens.wallet_account_id, accountId));
  const heldIds = new Set(held.map(({ id }) => id));
  // With t1, t2 and t3 shown and t2 held, t1 and t3 are left to insert. The library rejects an
  // insert without values, hence the return when none are left.
  const missingIds = shownIds.filter((id) => !heldIds.has(id));
  if (missingIds.length === 0) return;
  const created_at = nowTimestamp();
  // Another call may insert the same holding after the read above. A row that meets a unique
  // constraint is then skipped, and the rest still go in.
  await db
    .insert(walletTokens)
    .values(
      missingIds.map((token_id) => ({
        id: newId(),
        wallet_id: walletId,
        wallet_account_id: accountId,
        token_id,
        created_at,
      })),
    )
    .onConflictDoNothing();
}

async function listShownTokenIds(network: Network): Promise<string[]> {
  try {
    const rows = await db
      .select({ id: assetTokens.token_id })
      .from(assetTokens)
      .where(and(eq(assetTokens.network, network), eq(assetTokens.visible, 1)));
    return rows.map(({ id }) => id);
  } catch (error) {
    // Before the tables exist nothing is shown, so callers simply do nothing. Any other database
    // error reaches them.
    if (isMissingTable(error)) return [];
    throw error;
  }
}
