/*
 * Names an address for display by looking it up in two places in a fixed order. The user's own
 * accounts come first, then the address book, and null means that neither knows it. Both lists are
 * narrowed to the network before the search, and both are compared by the same rule for equal
 * addresses. An own account gets the label that describeOwnAccount builds, a saved address the
 * name of its item.
 */
import type { Network } from '@/config/network';
import { filterAddressBookItems } from '@/features/address-book/addressBookItems';
import type { AddressBookItem } from '@/features/address-book/addressBookStore';
import { isSameRecipientAddress } from '@/features/address-book/isSameRecipientAddress';
import { describeWalletAccount } from '@/ui/cards/describeWalletAccount';
import type { Translate } from '@/ui/i18n/t';
import type { WalletAccountRow, WalletRow } from '@/wallet/db/schema';
import { getAccountDisplayNumber } from '@/wallet/vault/accountNumbers';
import { getWalletDisplaySuffix } from '@/wallet/vault/walletNames';
import { filterWalletAccountsForRecipient } from './recipientLists';

interface RecipientTag {
  kind: 'wallet' | 'addressBook';
  label: string;
}

interface OwnWallets {
  /** All of them: accounts are numbered, and wallets lettered, among each other. */
  accounts: readonly WalletAccountRow[];
  wallets: readonly WalletRow[];
  t: Translate;
}

/** Wallet and account by letter, number and name. */
export function describeOwnAccount(
  account: WalletAccountRow,
  { accounts, wallets, t }: OwnWallets,
): string {
  // An account whose wallet isn't in the list still gets a description: wallet name and suffix are
  // then undefined.
  const wallet = wallets.find(({ id }) => id === account.wallet_id);
  const identity = {
    walletName: wallet?.name,
    walletSuffix: wallet && getWalletDisplaySuffix(wallets, wallet),
    accountName: account.name,
    accountNumber: getAccountDisplayNumber(accounts, account),
    address: account.address,
  };
  return describeWalletAccount(identity, t);
}

/** Whose address it is, as far as the user's accounts and address book tell. */
export function resolveRecipientAddressTag(
  input: OwnWallets & {
    address: string;
    network: Network | null;
    addressBookItems: readonly AddressBookItem[];
  },
): RecipientTag | null {
  const { address, network, addressBookItems } = input;
  // Without a network there is no rule to compare addresses by, so nothing is named.
  if (!network) return null;
  const isRecipient = (known: { address: string }) =>
    isSameRecipientAddress(known.address, address, network);
  const account = filterWalletAccountsForRecipient(input.accounts, network).find(isRecipient);
  // An own account wins over an address book item with the same address. The whole input goes
  // along, since numbers and letters depend on the full lists, not on the filtered one.
  if (account) return { kind: 'wallet', label: describeOwnAccount(account, input) };
  const item = filterAddressBookItems(addressBookItems, { network }).find(isRecipient);
  return item ? { kind: 'addressBook', label: item.name } : null;
}
