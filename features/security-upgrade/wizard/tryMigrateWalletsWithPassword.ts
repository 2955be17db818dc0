import { migrateWalletToV2 } from '@/wallet/vault/migrateWalletToV2';

interface MigrationAttempt {
  walletId: string;
  ok: boolean;
}

/** Tries one old password on wallet after wallet; the ones that it doesn't open stay as they are. */
export async function tryMigrateWalletsWithPassword(
  walletIds: readonly string[],
  legacyPassword: string,
  pin: string,
): Promise<MigrationAttempt[]> {
  const attempts: MigrationAttempt[] = [];
  for (const walletId of walletIds) {
    const migration = migrateWalletToV2({
      walletId,
      legacyPassword,
      security: { type: 'pin', pin },
    });
    attempts.push({
      walletId,
      ok: await migration.then(
        () => true,
        () => false,
      ),
    });
  }
  return attempts;
}
