import { eq } from 'drizzle-orm';
import { db } from '@/wallet/db/database';
import { walletAccounts } from '@/wallet/db/schema';

/** A secret is recognised by its first address, in whichever wallet it stands. */
export async function requireNewAddress(address: string): Promise<void> {
  const known = await db
    .select({ id: walletAccounts.id })
    .from(walletAccounts)
    .where(eq(walletAccounts.address, address))
    .get();
  if (known) throw new Error('WALLET_ALREADY_EXISTS');
}
