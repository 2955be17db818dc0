import '@/ui/i18n/messages/networkSheets';
import '@/ui/i18n/messages/onboarding';
import '@/ui/i18n/messages/addressBook';
import '@/ui/i18n/messages/send';
import { Stack } from 'expo-router';
import ClipboardPaste from 'lucide-react-native/icons/clipboard-paste';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { AppButton } from '@/ui/buttons/AppButton';
import { useT } from '@/ui/i18n/t';
import { HeaderTextButton } from '@/ui/rows/HeaderTextButton';
import { getScreenBottomActionPaddingBottom } from '@/ui/sheet/bottomInsets';
import { KeyboardStickyFooter } from '@/ui/sheet/KeyboardStickyFooter';
import { Text } from '@/ui/text/Text';
import { AddressInput } from '@/ui/toolkit/AddressInput';
import { Box } from '@/ui/toolkit/Box';
import { FormControl, FormControlLabel } from '@/ui/toolkit/FormControl';
import { Icon } from '@/ui/toolkit/Icon';
import { Input, InputField } from '@/ui/toolkit/Input';
import { KeyboardAwareScrollView } from '@/ui/toolkit/keyboard';
import { Pressable } from '@/ui/toolkit/Pressable';
import { AddressNotice } from './detail/AddressNotice';
import { NetworkFamilyField } from './detail/NetworkFamilyField';
import { useAddressBookDetailController } from './detail/useAddressBookDetailController';
import { useEndInView } from './detail/useEndInView';

/** Adds a payee, or changes or deletes one. */
export function AddressBookDetailScreen() {
  const t = useT();
  const insets = useSafeAreaInsets();
  const form = useAddressBookDetailController();
  const { addressRisk, isDuplicate, isInvalid } = form;
  const { scrollView, lastField } = useEndInView([addressRisk, isDuplicate, isInvalid].join());
  return (
    <Box className="flex-1 bg-brand-page-bg">
      <Stack.Screen
        options={{
          title: t(form.isEditMode ? 'addressBook.editAddress' : 'addressBook.addAddress'),
          headerRight: form.isEditMode
            ? () => <HeaderTextButton isDanger label={t('common.delete')} onPress={form.remove} />
            : undefined,
        }}
      />
      <KeyboardAwareScrollView
        {...scrollView}
        bottomOffset={getScreenBottomActionPaddingBottom(insets.bottom) + 64}
        extraKeyboardSpace={32}
        keyboardDismissMode="on-drag"
        keyboardShouldPersistTaps="handled"
        showsVerticalScrollIndicator={false}
      >
        <Box className="gap-[18px] px-[16px] pt-[12px] pb-[24px]">
          <FormControl>
            <FormControlLabel>{t('addressBook.networks')}</FormControlLabel>
            <NetworkFamilyField
              network={form.network}
              address={form.address}
              onChange={form.setNetwork}
            />
            <Text size="xs" className="text-fg-muted">
              {t('addressBook.networkSelectionHint')}
            </Text>
          </FormControl>
          <FormControl>
            <FormControlLabel>{t('addressBook.name')}</FormControlLabel>
            <Input>
              <InputField
                testID="address-book-name"
                accessibilityLabel={t('addressBook.name')}
                value={form.name}
                onChangeText={form.setName}
                placeholder={t('addressBook.inputNamePlaceholder')}
                autoCorrect={false}
                autoCapitalize="none"
              />
            </Input>
          </FormControl>
          <FormControl>
            <Box className="flex-row items-center justify-between">
              <FormControlLabel>{t('addressBook.address')}</FormControlLabel>
              <Pressable
                onPress={form.paste}
                hitSlop={8}
                className="min-h-[32px] flex-row items-center gap-[4px] active:opacity-70"
              >
                <Icon as={ClipboardPaste} size="xs" className="text-brand-primary-border" />
                <Text size="sm" className="text-brand-primary-border">
                  {t('common.paste')}
                </Text>
              </Pressable>
            </Box>
            <AddressInput
              {...lastField}
              testID="address-book-address"
              label={t('addressBook.address')}
              value={form.address}
              onChangeText={form.setAddress}
              placeholder={t('addressBook.inputAddressPlaceholder')}
            />
            <AddressNotice risk={addressRisk} isDuplicate={isDuplicate} isInvalid={isInvalid} />
          </FormControl>
        </Box>
      </KeyboardAwareScrollView>
      <KeyboardStickyFooter>
        <AppButton
          testID="address-book-save"
          size="lg"
          text={t('common.confirm')}
          loading={form.isSaving}
          // Stays pressable: a press says what is missing.
          className={form.canSave || form.isSaving ? undefined : 'opacity-60'}
          onPress={form.save}
        />
      </KeyboardStickyFooter>
    </Box>
  );
}
