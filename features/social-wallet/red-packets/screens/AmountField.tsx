import { SOCIAL_WALLET_ASSETS, type SocialWalletAsset } from '@/im/model/money/socialWalletPolicy';
import { useT } from '@/ui/i18n/t';
import { RedPacketField } from './RedPacketField';

interface AmountFieldProps {
  asset: SocialWalletAsset;
  value: string;
  onChange: (amount: string) => void;
}

const DIGITS = /^\d*\.?\d*$/;

/** Takes what is, or may become, an amount of the asset; anything else isn't taken over. */
export function AmountField({ asset, value, onChange }: AmountFieldProps) {
  const t = useT();
  const { packetDecimals } = SOCIAL_WALLET_ASSETS[asset];
  const pattern = new RegExp(`^(0|[1-9]\\d*)?(\\.\\d{0,${packetDecimals}})?$`);
  return (
    <RedPacketField
      isNumeric
      label={t('social.redPacketAmount')}
      value={value}
      onChange={(text) => {
        const amount = text.trim().replace(',', '.').replace(/^\./, '0.');
        // Digits can always be taken away, also those of an asset with more decimals.
        const isShortened = amount.length < value.length && DIGITS.test(amount);
        if (isShortened || pattern.test(amount)) onChange(amount);
      }}
    />
  );
}
