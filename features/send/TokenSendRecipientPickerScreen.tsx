/*
 * Puts the address field above the lists of known payees and a scan button into the header. The
 * controller hook holds the input, the checks and the lists; the field, the lists and the button
 * only report to it. Confirming passes the current input on, while picks from the lists are
 * handled through `picker.lists`.
 */
import '@/ui/i18n/messages/addressBook';
import '@/ui/i18n/messages/onboarding';
import '@/ui/i18n/messages/rows';
import '@/ui/i18n/messages/transferSheet';
import '@/ui/i18n/messages/walletSession';
import '@/ui/i18n/messages/assetHome';
import '@/ui/i18n/messages/scan';
import '@/ui/i18n/messages/send';
import { Stack } from 'expo-router';
import ScanQrCode from 'lucide-react-native/icons/scan-qr-code';
import { ScrollView } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useT } from '@/ui/i18n/t';
import { withoutTitle } from '@/ui/page/withoutTitle';
import { getScreenBottomActionPaddingBottom } from '@/ui/sheet/bottomInsets';
import { Icon } from '@/ui/toolkit/Icon';
import { Pressable } from '@/ui/toolkit/Pressable';
import { RecipientAddressInputSection } from './recipients/RecipientAddressInputSection';
import { RecipientAddressPickerContent } from './recipients/RecipientAddressPickerContent';
import { useRecipientPickerController } from './recipients/useRecipientPickerController';

/** The second step of a transfer: whom to pay. */
export function TokenSendRecipientPickerScreen() {
  const t = useT();
  const insets = useSafeAreaInsets();
  const picker = useRecipientPickerController();
  // The header renders this button, outside the scroll view, so it stays in reach while the lists
  // scroll.
  const renderScanButton = () => (
    <Pressable
      accessibilityLabel={t('scan.title')}
      hitSlop={4}
      onPress={picker.scan}
      className="mr-[12px] h-[38px] w-[38px] items-center justify-center rounded-full active:opacity-70"
    >
      <Icon as={ScanQrCode} size={24} />
    </Pressable>
  );
  // `headerRight` is added after the options of `withoutTitle`, so the scan button holds whatever
  // those contain. With `handled`, a tap on a button works at once while the keyboard is open;
  // otherwise the first tap would only close the keyboard.
  return (
    <>
      <Stack.Screen options={{ ...withoutTitle, headerRight: renderScanButton }} />
      <ScrollView
        className="flex-1 bg-brand-page-bg"
        keyboardShouldPersistTaps="handled"
        showsVerticalScrollIndicator={false}
        contentContainerStyle={{ paddingBottom: getScreenBottomActionPaddingBottom(insets.bottom) }}
      >
        <RecipientAddressInputSection
          address={picker.input}
          canConfirm={picker.canConfirm}
          isChecking={picker.isChecking}
          onChange={picker.setInput}
          onConfirm={() => picker.confirm(picker.input)}
          onPaste={picker.paste}
        />
        <RecipientAddressPickerContent lists={picker.lists} />
      </ScrollView>
    </>
  );
}
