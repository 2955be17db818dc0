/*
 * Shows the one input that the form's stage calls for: an email address with a domain picker
 * beside it, or the mailed code. The values live in the form and each keystroke goes back to it;
 * only whether the domain sheet is open is kept here. Running work or a pending action locks input
 * and picker together.
 */
import ChevronDown from 'lucide-react-native/icons/chevron-down';
import { useState } from 'react';
import { Keyboard } from 'react-native';
import { useT } from '@/ui/i18n/t';
import { BottomSheet } from '@/ui/sheet/BottomSheet';
import { SheetHeader } from '@/ui/sheet/SheetHeader';
import { Text } from '@/ui/text/Text';
import { Box } from '@/ui/toolkit/Box';
import { Icon } from '@/ui/toolkit/Icon';
import { Input, InputField } from '@/ui/toolkit/Input';
import { Pressable } from '@/ui/toolkit/Pressable';
import { DepositChoiceRow } from '../deposit/DepositChoiceRow';
import type { EmailVerification } from './useEmailVerification';

/** The address with its domain, or the code that went there. */
export function EmailInputs({ form }: { form: EmailVerification }) {
  const t = useT();
  // A pending action locks the field even when nothing runs, since the user then has to act
  // through the buttons first.
  const isLocked = form.busy !== null || form.pendingAction !== null;
  const isCode = form.stage === 'code';
  return (
    <Box className="gap-[8px]">
      <Text className="text-[13px] leading-[19px] text-fg-secondary">
        {isCode ? t('pelvastra.emailCode') : t('pelvastra.emailAddress')}
      </Text>
      {isCode ? (
        <Input isDisabled={isLocked}>
          <InputField
            accessibilityLabel={t('pelvastra.emailCode')}
            value={form.code}
            onChangeText={form.changeCode}
            keyboardType="number-pad"
            textContentType="oneTimeCode"
            autoComplete="one-time-code"
            maxLength={6}
          />
        </Input>
      ) : (
        <Input isDisabled={isLocked}>
          <InputField
            accessibilityLabel={t('pelvastra.emailLocalPart')}
            placeholder={t('pelvastra.emailPrefixPlaceholder')}
            value={form.address}
            onChangeText={form.changeAddress}
            keyboardType="email-address"
            autoCapitalize="none"
            autoCorrect={false}
            autoComplete="off"
            maxLength={254}
          />
          <DomainChoice form={form} isLocked={isLocked} />
        </Input>
      )}
    </Box>
  );
}

function DomainChoice({ form, isLocked }: { form: EmailVerification; isLocked: boolean }) {
  const t = useT();
  const [isOpen, setOpen] = useState(false);
  const { domain, domains } = form;
  const shown = `@${domain ?? t('pelvastra.emailDomain')}`;
  return (
    <>
      <Pressable
        accessibilityLabel={t('pelvastra.chooseEmailDomain')}
        accessibilityValue={{ text: shown }}
        disabled={isLocked || !domains.length}
        onPress={() => {
          // The keyboard goes first, so that it doesn't cover the sheet.
          Keyboard.dismiss();
          setOpen(true);
        }}
        className="max-w-[55%] flex-row items-center gap-[4px] self-stretch px-[12px] active:opacity-70"
      >
        <Text
          numberOfLines={1}
          className={domain ? 'shrink text-fg-primary' : 'shrink text-fg-muted'}
        >
          {shown}
        </Text>
        <Icon as={ChevronDown} size="sm" className="text-fg-secondary" />
      </Pressable>
      <BottomSheet isOpen={isOpen && domains.length > 0} onClose={() => setOpen(false)}>
        <SheetHeader title={t('pelvastra.chooseEmailDomain')} onClose={() => setOpen(false)} />
        <Box accessibilityRole="radiogroup" className="gap-[8px] p-[18px]">
          {domains.map((offered) => (
            <DepositChoiceRow
              key={offered}
              value={`@${offered}`}
              selected={offered === domain}
              onPress={() => {
                // The form gets the bare domain; the "@" is added for display only.
                form.chooseDomain(offered);
                setOpen(false);
              }}
            />
          ))}
        </Box>
      </BottomSheet>
    </>
  );
}
