/*
 * Offers known addresses under three tabs, of which one list is shown at a time. The chosen tab is
 * the only state here; the data and the callbacks come in one object from the parent and are
 * passed on whole. Whichever list is used, a choice ends in the same select callback with nothing
 * but an address.
 */
import { router } from 'expo-router';
import ChevronRight from 'lucide-react-native/icons/chevron-right';
import { useState } from 'react';
import { AddressRiskBadge } from '@/features/address-book/AddressRiskBadge';
import { isAddressBookItemRisky } from '@/features/address-book/addressBookStore';
import { useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { Box } from '@/ui/toolkit/Box';
import { Icon } from '@/ui/toolkit/Icon';
import { Pressable } from '@/ui/toolkit/Pressable';
import { WalletAccountGroupList } from '@/wallet/sheets/WalletAccountGroupList';
import { RecentRecipientRow } from './RecentRecipientRow';
import { RecipientAddressTabs, type RecipientTab } from './RecipientAddressTabs';
import { RecipientRow } from './RecipientRow';
import type { RecipientLists } from './useRecipientPickerController';

/** Whom the user may mean: paid lately, an own account, or saved by name. */
export function RecipientAddressPickerContent({ lists }: { lists: RecipientLists }) {
  // Opens on the user's own accounts, although the recent ones come first in the row of tabs.
  const [tab, setTab] = useState<RecipientTab>('wallet');
  // Each tab has its own component type, so a change of tab unmounts the old list, and state
  // inside it, such as a row swiped open, is gone.
  const List = LISTS[tab];
  return (
    <>
      <Box className="h-[5px] w-full bg-brand-cancel-surface" />
      <Box className="px-[16px] py-[14px]">
        <RecipientAddressTabs activeTab={tab} onChange={setTab} />
      </Box>
      <List lists={lists} />
    </>
  );
}

/**
 * Needs an entry for each RecipientTab, or the lookup by tab won't compile. It may stand below the
 * component that uses it, because the lookup happens on rendering, when the module has long been
 * evaluated.
 */
const LISTS = {
  recent: RecentAddressList,
  wallet: WalletAccountList,
  addressBook: AddressBookList,
};

/**
 * Rows are keyed by address, so an address may appear once in the list. The key also ties the
 * swipe state of a row to its payee when another row is deleted.
 */
function RecentAddressList({ lists }: { lists: RecipientLists }) {
  return (
    <Box className="gap-[14px]">
      {lists.recent.map(({ address, name }) => (
        <RecentRecipientRow
          key={address}
          address={address}
          name={name}
          onSelect={lists.select}
          onDelete={lists.deleteRecent}
        />
      ))}
    </Box>
  );
}

/**
 * The account is picked by wallet and account id, but a recipient is no more than an address, so
 * the ids are dropped.
 */
function WalletAccountList({ lists }: { lists: RecipientLists }) {
  return (
    <WalletAccountGroupList
      accounts={lists.accounts}
      currentAccountAddress={lists.sender}
      showSelectionIndicator={false}
      onSelectAccount={(_walletId, _accountId, address) => lists.select(address)}
    />
  );
}

/**
 * Entries are keyed by id, so two of them may hold the same address. A risky one gets a badge and
 * can still be chosen. The link on top pushes the address book over this screen, which stays
 * beneath it to come back to.
 */
function AddressBookList({ lists }: { lists: RecipientLists }) {
  const t = useT();
  return (
    <Box className="gap-[14px]">
      <Pressable
        onPress={() => router.push('/address-book/list')}
        className="min-h-[44px] flex-row items-center justify-between px-[16px] active:opacity-70"
      >
        <Text className="font-medium text-brand-primary-border">
          {t('token.send.manageAddressBook')}
        </Text>
        <Icon as={ChevronRight} className="text-brand-primary-border" />
      </Pressable>
      {lists.addressBookItems.map((item) => (
        <RecipientRow
          key={item.id}
          testID={`saved-${item.id}`}
          title={item.name}
          badge={isAddressBookItemRisky(item) ? <AddressRiskBadge /> : null}
          address={item.address}
          onPress={() => lists.select(item.address)}
        />
      ))}
    </Box>
  );
}
