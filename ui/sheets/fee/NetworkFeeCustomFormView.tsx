/*
 * Renders the form for typing a custom fee, with the inputs that fit the transaction's network. A
 * field table per fee model says which entries of the inputs are shown, and listFields picks the
 * table. Texts live with the caller: each edit goes out through onChange unparsed, and the button
 * merely calls onApply.
 */
import { isSolana } from '@/config/networkFamilies';
import { AppButton } from '@/ui/buttons/AppButton';
import type { MessageKey } from '@/ui/i18n/messageKeys';
import { useT } from '@/ui/i18n/t';
import { Box } from '@/ui/toolkit/Box';
import { FormControl, FormControlLabel } from '@/ui/toolkit/FormControl';
import { Input, InputField } from '@/ui/toolkit/Input';
import type { CustomFeeInputs } from './customFee';
import type { FeeTransaction } from './feeCost';

interface FeeField {
  /**
   * Ties the field to its text in the inputs, and also serves as React key and as the end of the
   * test ID.
   */
  name: keyof CustomFeeInputs;
  label: MessageKey;
  /** A text of its own, or a number as it stands. */
  placeholder: MessageKey | number;
}

const EIP1559_FIELDS: readonly FeeField[] = [
  {
    name: 'maxGwei',
    label: 'web3.fee.customMaxFeeGwei',
    placeholder: 'web3.fee.customGweiPlaceholder',
  },
  {
    name: 'priorityGwei',
    label: 'web3.fee.customPriorityFeeGweiOptional',
    placeholder: 'web3.fee.customPriorityPlaceholder',
  },
];
const LEGACY_FIELDS: readonly FeeField[] = [
  {
    name: 'legacyGwei',
    label: 'web3.fee.customGasPriceGwei',
    placeholder: 'web3.fee.customGweiPlaceholder',
  },
];
/**
 * The number is shown untranslated. It equals DEFAULT_SOLANA_PRICE in customFee.ts but is written
 * separately, so the two have to be changed together.
 */
const SOLANA_FIELDS: readonly FeeField[] = [
  { name: 'solanaPrice', label: 'web3.fee.customSolanaCuPrice', placeholder: 505 },
];

interface NetworkFeeCustomFormViewProps {
  transaction: FeeTransaction;
  inputs: CustomFeeInputs;
  onChange: (name: keyof CustomFeeInputs, text: string) => void;
  onApply: () => void;
}

export function NetworkFeeCustomFormView(props: NetworkFeeCustomFormViewProps) {
  const { transaction, inputs, onChange, onApply } = props;
  const t = useT();
  return (
    <Box className="w-full gap-[16px] px-[16px]">
      {listFields(transaction).map(({ name, label, placeholder }) => (
        <FormControl key={name}>
          <FormControlLabel>{t(label)}</FormControlLabel>
          <Input>
            <InputField
              testID={`fee-input-${name}`}
              accessibilityLabel={t(label)}
              value={inputs[name]}
              onChangeText={(text) => onChange(name, text)}
              placeholder={typeof placeholder === 'number' ? String(placeholder) : t(placeholder)}
              keyboardType={name === 'solanaPrice' ? 'number-pad' : 'decimal-pad'}
              autoCorrect={false}
            />
          </Input>
        </FormControl>
      ))}
      <AppButton text={t('web3.fee.customApply')} onPress={onApply} />
    </Box>
  );
}

/**
 * Solana is settled first, then other networks that are not EVM get an empty list, which leaves
 * just the button on screen. Applying there makes readCustomFee answer with its "unsupported"
 * message. The branches match those of readPrices, so that the fields shown are the ones read.
 */
function listFields({ network, feeHelpers }: FeeTransaction): readonly FeeField[] {
  if (isSolana(network)) return SOLANA_FIELDS;
  if (!feeHelpers.isEvm(network)) return [];
  return feeHelpers.supportsEip1559(network) ? EIP1559_FIELDS : LEGACY_FIELDS;
}
