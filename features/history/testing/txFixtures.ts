import { Network, TxStatus } from '@/config/network';
import type { TxRecord } from '@/payments/sent/txRecord';
import type { TxDraft } from '../sources/types';

export const WALLET = `0x${'a'.repeat(40)}`;
export const STRANGER = `0x${'b'.repeat(40)}`;
export const ROUTER = `0x${'c'.repeat(40)}`;
export const TOKEN_A = `0x${'1'.repeat(40)}`;
export const TOKEN_B = `0x${'2'.repeat(40)}`;

/** For tests: a transaction hash of one repeated digit. */
export const hashOfDigit = (digit: string) => `0x${digit.repeat(64)}`;

/** For tests: a successful payment of the wallet, as a service lists it. */
export const txRecord = (id: string, changes: Partial<TxRecord> = {}): TxRecord => ({
  id,
  wallet_id: 'w',
  wallet_account_id: 'a',
  tx_hash: id,
  network: Network.BSC,
  from_address: WALLET,
  to_address: STRANGER,
  value: '1',
  fee: null,
  block_timestamp: 0,
  status: TxStatus.SUCCESS,
  created_at: 1,
  ext: { source: 'alchemy', type: 'token_transfer' },
  ...changes,
});

/** For tests: a transfer of the wallet to the router. */
export const txDraft = (changes: Partial<TxDraft> = {}): TxDraft => ({
  tx_hash: hashOfDigit('1'),
  network: Network.BSC,
  from_address: WALLET,
  to_address: ROUTER,
  value: '0',
  fee: null,
  block_timestamp: 100,
  status: TxStatus.SUCCESS,
  ext: { source: 'alchemy', direction: 'outgoing', blockNumber: 7 },
  ...changes,
});

/** For tests: a draft of a token's list. */
export const tokenDraft = (
  address: string,
  value: string,
  [from_address, to_address]: readonly [string, string],
  changes: Partial<TxDraft> = {},
): TxDraft =>
  txDraft({
    from_address,
    to_address,
    value,
    ext: {
      source: 'alchemy',
      direction: from_address === WALLET ? 'outgoing' : 'incoming',
      type: 'token_transfer',
      transferId: `log:1:${address}`,
      token: { address },
    },
    ...changes,
  });
