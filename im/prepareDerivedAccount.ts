import type { WalletAccountRow, WalletRow } from '@/wallet/db/schema';

type IdentityAuthorization =
  | { kind: 'unlocked'; masterKey: string }
  /** The passcode, or the password of a wallet of the older security version. */
  | { kind: 'pin' | 'password'; credential: string };

/** Messaging has no identities yet, so there is none to prepare. */
export function prepareNativeImDerivedAccount(
  _account: WalletAccountRow,
  _wallet: WalletRow,
  _authorization: IdentityAuthorization,
): void {}
