/*
 * Declares the state in which deposits are shown and the value it starts from: closed, with
 * nothing loaded, in hand or quoted. `DepositScreen.show` takes partial changes of it, so a step
 * names just the fields it alters.
 */
import type { SocialWalletDepositRecord } from '@/im/model/money/depositRecord';
import type { SocialWalletDepositConfig } from '@/im/model/money/redPacketRecords';
import type { SocialWalletDepositQuote } from './depositQuote';
import type { DepositStandings } from './readDepositStandings';

export interface DepositState {
  depositOpen: boolean;
  depositConfig: SocialWalletDepositConfig | null;
  /** What the service still waits for. */
  deposits: readonly SocialWalletDepositRecord[];
  standings: DepositStandings;
  /** The one in hand. */
  deposit: SocialWalletDepositRecord | null;
  /** Waits for its owner's word. */
  quote: SocialWalletDepositQuote | null;
}

export const initialDepositState: DepositState = {
  depositOpen: false,
  depositConfig: null,
  deposits: [],
  standings: {},
  deposit: null,
  quote: null,
};
