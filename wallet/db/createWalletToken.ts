/*
 * Adds a token in one transaction that touches the catalogue, the account's holdings and the asset
 * home. The catalogue row is found or made first, because the other two tables refer to its id.
 * Then only what is lacking gets written. The helpers take the transaction as a parameter, since a
 * query through db would wait for it to end.
 */
import { and, asc, eq, max } from 'drizzle-orm';
import type { Network } from '@/config/network';
import type { Database } from './createDatabase';
import { inTransaction } from './database';
import { newId } from './newId';
import { nowTimestamp } from './nowTimestamp';
import { assetTokens, tokens, walletTokens } from './schema';
import { insertToken, type TokenFields } from './tokenCatalogue';

export type CreateWalletTokenResult =
  | { success: true }
  /** The key of the message to show. */
  | { success: false; errorKey: 'token.tokenAlreadyAdded' };

const FIRST_USER_SORT = 1000;

/** Adds a token to an account and to the end of the asset home. */
export function createWalletToken(
  token: TokenFields,
  walletId: string,
  accountId: string,
): Promise<CreateWalletTokenResult> {
  return inTransaction(async (tx) => {
    const tokenId = await findOrInsertToken(tx, token);
    const asset = await tx
      .select()
      .from(assetTokens)
      .where(and(eq(assetTokens.network, token.network), eq(assetTokens.token_id, tokenId)))
      .get();
    const isHeld = await tx
      .select({ id: walletTokens.id })
      .from(walletTokens)
      .where(and(eq(walletTokens.wallet_account_id, accountId), eq(walletTokens.token_id, tokenId)))
      .get();
    const isHidden = asset?.visible === 0;
    // This returns rather than throws, so the transaction still commits and an ext merged by
    // findOrInsertToken is kept.
    if (isHeld && !isHidden) return { success: false, errorKey: 'token.tokenAlreadyAdded' };

    const created_at = nowTimestamp();
    // A token that is held but hidden gets past the check above; it keeps its holding and is
    // merely shown again.
    if (!isHeld) {
      await tx.insert(walletTokens).values({
        id: newId(),
        wallet_id: walletId,
        wallet_account_id: accountId,
        token_id: tokenId,
        created_at,
      });
    }
    // The source matters later: initDefaultAssetTokens changes only rows whose source is default.
    const place = { source: 'user_added', visible: 1 } as const;
    const sort = await nextUserSort(tx, token.network);
    if (!asset) {
      await tx.insert(assetTokens).values({
        ...place,
        id: newId(),
        network: token.network,
        token_id: tokenId,
        sort,
        created_at,
      });
    } else if (isHidden) {
      await tx
        .update(assetTokens)
        .set({ ...place, sort })
        .where(eq(assetTokens.id, asset.id));
    }
    return { success: true };
  });
}

async function findOrInsertToken(tx: Database, token: TokenFields): Promise<string> {
  const known = await tx
    .select()
    .from(tokens)
    .where(and(eq(tokens.network, token.network), eq(tokens.address, token.address)))
    .orderBy(asc(tokens.sort))
    .get();
  if (!known) return insertToken(token, tx);
  // A known row keeps its name, symbol and decimals. When ext is merged, the new keys win and the
  // other stored keys stay.
  if (token.ext?.risky || token.ext?.bitgetIcon) {
    await tx
      .update(tokens)
      .set({ ext: { ...known.ext, ...token.ext } })
      .where(eq(tokens.id, known.id));
  }
  return known.id;
}

async function nextUserSort(tx: Database, network: Network): Promise<number> {
  const last = await tx
    .select({ sort: max(assetTokens.sort) })
    .from(assetTokens)
    .where(eq(assetTokens.network, network))
    .get();
  // max gives null when the network has no rows, which makes 999 + 1 = 1000. After a highest sort
  // of 240 the next is 241.
  return (last?.sort ?? FIRST_USER_SORT - 1) + 1;
}
