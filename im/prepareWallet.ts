import type { WalletAccountRow, WalletRow } from '@/wallet/db/schema';

interface NewWalletIdentity {
  wallet: WalletRow;
  defaultAccount: WalletAccountRow;
  accounts: readonly WalletAccountRow[];
  /** The wallet's passcode. */
  credential: string;
}

/** Messaging has no identities yet, so there is none to prepare. */
export async function prepareNativeImWalletAfterSetup(
  _identity: NewWalletIdentity,
): Promise<void> {}
