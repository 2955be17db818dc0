import { Network, WalletType } from '@/config/network';
import type { WalletAccountRow, WalletRow } from '@/wallet/db/schema';

/** For tests: a wallet that can sign. */
export const walletRow = (id: string, changes: Partial<WalletRow> = {}): WalletRow => ({
  id,
  name: 'Wallet',
  wallet_type: WalletType.HD,
  encrypted_secret: 'c',
  secure_store_key: null,
  sort: 100,
  created_at: 1,
  ext: {},
  ...changes,
});

/** For tests: an EVM account with a key and, unless told otherwise, an address of its own. */
export const accountRow = (
  wallet_id: string,
  id: string,
  changes: Partial<WalletAccountRow> = {},
): WalletAccountRow => ({
  id,
  name: 'Account 1',
  wallet_id,
  wallet_type: WalletType.HD,
  network: Network.ETHEREUM,
  address: `0x${id}`,
  encrypted_private_key: 'c',
  bip44_path: null,
  sort: 100,
  created_at: 1,
  ext: {},
  ...changes,
});
