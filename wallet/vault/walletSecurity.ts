/*
 * Reads how a wallet is protected from its ext flags, and finds the wallet that owns an account.
 * No key or PIN is needed for either.
 */
import { eq } from 'drizzle-orm';
import { db } from '@/wallet/db/database';
import { walletAccounts } from '@/wallet/db/schema';
import { readWalletExt } from './storage/walletExt';

/** How a wallet is protected; read before any secret is opened. */
export type WalletSecurityInfo =
  { isV2: true; hasBiometrics: boolean; hasPin: boolean } | { isV2: false };

/**
 * Wallets other than v2 report no flags, so the type makes callers check isV2 before they look at
 * hasPin or hasBiometrics. Flags count only when they are exactly true; a missing one reads as
 * false.
 */
export async function getWalletSecurityInfo(walletId: string): Promise<WalletSecurityInfo> {
  const { securityVersion, hasBiometrics, hasPin } = await readWalletExt(walletId);
  if (securityVersion !== 'v2') return { isV2: false };
  return { isV2: true, hasBiometrics: hasBiometrics === true, hasPin: hasPin === true };
}

export async function isWalletSecureV2(walletId: string): Promise<boolean> {
  return (await getWalletSecurityInfo(walletId)).isV2;
}

export async function getWalletIdForAccount(accountId: string): Promise<string> {
  const account = await db
    .select({ wallet_id: walletAccounts.wallet_id })
    .from(walletAccounts)
    .where(eq(walletAccounts.id, accountId))
    .get();
  // Throwing here lets callers rely on getting an id.
  if (!account) throw new Error('Account not found');
  return account.wallet_id;
}
