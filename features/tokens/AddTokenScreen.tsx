/*
 * Lays out the form for adding a token by its contract address and leaves all state and decisions
 * to `useAddToken`. An edit of the address goes to the hook, which returns the look-up's status,
 * the texts found and any risk; these feed the notice, the fields and the button. Symbol and name
 * can be edited, decimals can't. The network field gets no change handler, because the network is
 * chosen for the whole app and comes back through the hook.
 */
import '@/ui/i18n/messages/networkSelection';
import '@/ui/i18n/messages/tokens';
import { Stack } from 'expo-router';
import type { MessageKey } from '@/ui/i18n/messageKeys';
import { useT } from '@/ui/i18n/t';
import { KeyboardStickyFooter } from '@/ui/sheet/KeyboardStickyFooter';
import { AddressInput } from '@/ui/toolkit/AddressInput';
import { Box } from '@/ui/toolkit/Box';
import { FormControl, FormControlLabel } from '@/ui/toolkit/FormControl';
import { Input, InputField } from '@/ui/toolkit/Input';
import { KeyboardAwareScrollView } from '@/ui/toolkit/keyboard';
import { AddressNotice } from './add/AddressNotice';
import { AddTokenButton } from './add/AddTokenButton';
import { NetworkField } from './add/NetworkField';
import { useAddToken } from './add/useAddToken';

/** Adds a token to the selected account by the address of its contract. */
export function AddTokenScreen() {
  const t = useT();
  // Holds the whole form. `field` is the text to show in the address input, so it must come from
  // here and not from what was typed, which may have been normalized.
  const form = useAddToken();
  return (
    <Box className="flex-1 bg-brand-page-bg">
      <Stack.Screen options={{ title: t('token.addTokensTitle') }} />
      <KeyboardAwareScrollView
        bottomOffset={120}
        keyboardShouldPersistTaps="handled"
        showsVerticalScrollIndicator={false}
      >
        <Box className="gap-[18px] px-[16px] pt-[12px] pb-[24px]">
          <FormControl>
            <FormControlLabel>{t('web3.network')}</FormControlLabel>
            <NetworkField network={form.network} />
          </FormControl>
          <FormControl>
            <FormControlLabel>{t('token.contractAddress')}</FormControlLabel>
            <AddressInput
              testID="add-token-address"
              label={t('token.contractAddress')}
              value={form.field}
              onChangeText={form.editField}
              placeholder={t('token.inputContractAddressPlaceholder')}
            />
            <AddressNotice status={form.status} hasFound={form.hasFound} risk={form.risk} />
          </FormControl>
          <TokenField label="token.symbol" value={form.symbol} onChange={form.setSymbol} />
          <TokenField label="token.name" value={form.name} onChange={form.setName} />
          <TokenField label="token.tokenDecimals" value={form.decimals} />
        </Box>
      </KeyboardAwareScrollView>
      <KeyboardStickyFooter>
        <AddTokenButton
          isRisky={form.risk !== null}
          disabled={!form.canSave}
          loading={form.isSaving}
          onAdd={form.save}
        />
      </KeyboardStickyFooter>
    </Box>
  );
}

interface TokenFieldProps {
  /**
   * Serves as visible label, accessibility label and `testID` alike, so a renamed message key also
   * changes how tests find the field.
   */
  label: MessageKey;
  /**
   * A text for decimals as well, since the input shows strings.
   */
  value: string;
  /** Left out for what only the chain can tell. */
  onChange?: (text: string) => void;
}

/**
 * Whether the field can be edited follows from `onChange` alone: without it the input is disabled,
 * as for decimals.
 */
function TokenField({ label, value, onChange }: TokenFieldProps) {
  const t = useT();
  return (
    <FormControl>
      <FormControlLabel>{t(label)}</FormControlLabel>
      <Input isDisabled={!onChange}>
        <InputField
          testID={label}
          accessibilityLabel={t(label)}
          value={value}
          onChangeText={onChange}
          autoCorrect={false}
          autoCapitalize="none"
        />
      </Input>
    </FormControl>
  );
}
