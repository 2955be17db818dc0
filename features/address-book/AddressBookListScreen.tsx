import '@/ui/i18n/messages/onboarding';
import '@/ui/i18n/messages/addressBook';
import { router } from 'expo-router';
import { useT } from '@/ui/i18n/t';
import { SecondPageShell } from '@/ui/page/SecondPageShell';
import { SettingsPageCard } from '@/ui/page/SettingsPageCard';
import { EmptyRecord } from '@/ui/placeholder/EmptyRecord';
import { HeaderTextButton } from '@/ui/rows/HeaderTextButton';
import { useAddressBookItems } from './addressBookStore';
import { AddressBookRow } from './list/AddressBookRow';

/** Whom the user saved by name. */
export function AddressBookListScreen() {
  const t = useT();
  const items = useAddressBookItems();
  return (
    <SecondPageShell
      title={t('addressBook.title')}
      headerRight={() => (
        <HeaderTextButton
          label={t('addressBook.addAddress')}
          onPress={() => router.push('/address-book/detail')}
        />
      )}
    >
      {items.length === 0 ? (
        <EmptyRecord text={t('common.emptyRecord')} className="pt-[48px]" />
      ) : (
        <SettingsPageCard style={{ paddingHorizontal: 16 }}>
          {items.map((item, index) => (
            <AddressBookRow key={item.id} item={item} separator={index < items.length - 1} />
          ))}
        </SettingsPageCard>
      )}
    </SecondPageShell>
  );
}
