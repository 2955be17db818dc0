/*
 * Checks the outcome for a notification's address, and whether the account is switched, for each
 * state of the session.
 */
import { WalletType } from '@/config/network';
import { accountRow, walletRow } from '@/wallet/session/testing/rows';
import { selectNotificationRecipient } from './selectNotificationRecipient';

/**
 * Forty hex digits in mixed case; the test asks with small letters, so the match must ignore case.
 */
const ADDRESS = `0x${'aB'.repeat(20)}`;
const wallet = walletRow('w');
const account = accountRow('w', 'a', { address: ADDRESS });
/**
 * Has the right address but no key, so it can't be the recipient.
 */
const keyless = { ...account, encrypted_private_key: null };
const watching = walletRow('w', { wallet_type: WalletType.WATCH });
const OTHER = { wallets: [wallet], accounts: [account] };

test.each([
  ['the selected account', { selectedWallet: wallet, selectedAccount: account }, 'selected', 0],
  ['one without a key', { selectedWallet: wallet, selectedAccount: keyless }, 'missing', 0],
  ['a watched one', { selectedWallet: watching, selectedAccount: account }, 'missing', 0],
  ['wallets that are not loaded yet', {}, 'pending', 0],
  ['another account', OTHER, 'selected', 1],
  ['another account, during a call', { ...OTHER, isTalking: true }, 'pending', 0],
  ['nobody here', { wallets: [wallet], accounts: [keyless] }, 'missing', 0],
])('a notification to %s', (_name, context, outcome, selections) => {
  const setSelectedAccount = jest.fn();
  // The row's context comes last and replaces the defaults. An empty row thus leaves no wallets at
  // all, which gives 'pending', not 'missing'.
  const full = { isTalking: false, wallets: [], accounts: [], setSelectedAccount, ...context };
  expect(selectNotificationRecipient(ADDRESS.toLowerCase(), full)).toBe(outcome);
  expect(setSelectedAccount).toHaveBeenCalledTimes(selections);
});
