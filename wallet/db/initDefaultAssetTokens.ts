/*
 * Brings the asset home into line with the token catalogue, in one transaction. It reads both
 * tables once, hides the retired extras, then inserts or refreshes the defaults. The catalogue
 * must be filled beforehand, because a token without a row there is passed over.
 */
import { eq } from 'drizzle-orm';
import { sameTokenContractAddress } from '@/wallet/format/tokenAddress';
import { inTransaction } from './database';
import { DEFAULT_EXTRA_TOKENS, type ExtraToken } from './defaultExtraTokens';
import { newId } from './newId';
import { nowTimestamp } from './nowTimestamp';
import { type AssetTokenRow, assetTokens, type TokenRow, tokens } from './schema';

/**
 * Shows the native coins, the stablecoins and the chosen extra tokens on the asset home, in the
 * order of the catalogue. Rows that the user placed or hid stay as they are.
 */
export function initDefaultAssetTokens(): Promise<void> {
  return inTransaction(async (tx) => {
    const catalogue = await tx.select().from(tokens).orderBy(tokens.sort);
    // Read before any write and not updated afterwards, so both loops see the rows as they were at
    // the start.
    const shown = new Map(
      (await tx.select().from(assetTokens)).map((row) => [
        assetKey(row.network, row.token_id),
        row,
      ]),
    );
    const now = nowTimestamp();

    const retired = findExtraTokens(catalogue, (extra) => extra.retireDefaultVisibility === true);
    for (const token of retired) {
      const row = shown.get(assetKey(token.network, token.id));
      if (row?.source === 'default' && row.visible === 1) {
        await tx.update(assetTokens).set({ visible: 0 }).where(eq(assetTokens.id, row.id));
      }
    }
    // The extras come last here, but that doesn't place them last on the screen: the stored sort
    // does.
    const defaults = [
      ...catalogue.filter((token) => token.is_native === 1 || token.is_stable_coin === 1),
      ...findExtraTokens(catalogue, (extra) => extra.defaultVisible),
    ];
    for (const token of defaults) {
      const row = shown.get(assetKey(token.network, token.id));
      // Source and visible are left to the column defaults, which are default and 1.
      if (!row) {
        const { network, sort } = token;
        await tx
          .insert(assetTokens)
          .values({ id: newId(), network, token_id: token.id, sort, created_at: now })
          .onConflictDoNothing();
      } else if (isOutdated(row, token)) {
        await tx
          .update(assetTokens)
          .set({ visible: 1, sort: token.sort })
          .where(eq(assetTokens.id, row.id));
      }
    }
  });
}

function assetKey(network: string, tokenId: string): string {
  return `${network}:${tokenId}`;
}

/**
 * A row with sort 200 whose token has 210 is outdated, and so is a default row with visible 0.
 * Rows from another source never are.
 */
function isOutdated(row: AssetTokenRow, token: TokenRow): boolean {
  return row.source === 'default' && (row.visible !== 1 || row.sort !== token.sort);
}

function findExtraTokens(
  catalogue: readonly TokenRow[],
  isWanted: (extra: ExtraToken) => boolean,
): TokenRow[] {
  // An extra token that the catalogue lacks yields an empty list, which flatMap drops.
  return DEFAULT_EXTRA_TOKENS.filter(isWanted).flatMap(
    (extra) =>
      catalogue.find(
        (token) =>
          token.network === extra.network && sameTokenContractAddress(token.address, extra.address),
      ) ?? [],
  );
}
