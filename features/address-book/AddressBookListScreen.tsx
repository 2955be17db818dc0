/*
 * Lists the saved entries as one scrolling card, in the order in which the store holds them. The
 * screen keeps no copy: it subscribes to the store, so an entry that the detail form adds,
 * replaces or deletes shows up here without a reload. A row opens the detail route with the id of
 * its entry, while the header button opens the same route without one, and that absence is what
 * makes the form start a new entry.
 */
import '@/ui/i18n/messages/onboarding';
import '@/ui/i18n/messages/addressBook';
import { FlashList } from '@shopify/flash-list';
import { router } from 'expo-router';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useT } from '@/ui/i18n/t';
import { SecondPageHeader } from '@/ui/page/SecondPageHeader';
import { EmptyRecord } from '@/ui/placeholder/EmptyRecord';
import { HeaderTextButton } from '@/ui/rows/HeaderTextButton';
import { getScreenBottomActionPaddingBottom } from '@/ui/sheet/bottomInsets';
import { Box } from '@/ui/toolkit/Box';
import { useAddressBookItems } from './addressBookStore';
import { AddressBookRow } from './list/AddressBookRow';

/** Whom the user saved by name. */
export function AddressBookListScreen() {
  const t = useT();
  // The list scrolls under the bottom edge of the screen, so its last row needs padding that takes
  // this inset into account.
  const insets = useSafeAreaInsets();
  const items = useAddressBookItems();
  return (
    <Box className="flex-1 bg-brand-page-bg">
      <SecondPageHeader
        title={t('addressBook.title')}
        headerRight={() => (
          <HeaderTextButton
            label={t('addressBook.addAddress')}
            onPress={() => router.push('/address-book/detail')}
          />
        )}
      />
      <FlashList
        data={items}
        keyExtractor={({ id }) => id}
        renderItem={({ item, index }) => (
          <AddressBookRow item={item} isFirst={index === 0} isLast={index === items.length - 1} />
        )}
        ListEmptyComponent={<EmptyRecord text={t('common.emptyRecord')} className="pt-[48px]" />}
        showsVerticalScrollIndicator={false}
        contentContainerStyle={{
          padding: 16,
          paddingBottom: getScreenBottomActionPaddingBottom(insets.bottom),
        }}
      />
    </Box>
  );
}
