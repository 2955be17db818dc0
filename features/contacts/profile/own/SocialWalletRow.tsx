/*
 * Draws one settings row with the shortened address of the user's social wallet and a button that
 * gets the address in full.
 */
import '@/ui/i18n/messages/profileEditing';
import { View } from 'react-native';
import { formatAddress } from '@/ui/format/formatAddress';
import { useT } from '@/ui/i18n/t';
import { SETTINGS_MENU_TITLE_TEXT_STYLE } from '@/ui/page/settingsMenuMetrics';
import { useSettingsMenuTypography } from '@/ui/page/useSettingsMenuTypography';
import { Text } from '@/ui/text/Text';
import { CopyAddressButton } from './CopyAddressButton';

/** The wallet by which others know the user. */
export function SocialWalletRow({ address }: { address: string }) {
  const t = useT();
  const { rowStyle } = useSettingsMenuTypography();
  // The zero padding comes after rowStyle in the list and so overrides it, which lets the button
  // reach the row's right edge. When formatting gives an empty text, a dash fills the place.
  return (
    <View className="flex-row items-center gap-[8px]" style={[rowStyle, { paddingRight: 0 }]}>
      <Text className="shrink text-fg-primary" style={SETTINGS_MENU_TITLE_TEXT_STYLE}>
        {t('imProfile.mySocialWallet')}
      </Text>
      <Text
        numberOfLines={1}
        className="min-w-0 flex-1 text-right text-fg-secondary"
        style={SETTINGS_MENU_TITLE_TEXT_STYLE}
      >
        {formatAddress(address, 6, 4) || '—'}
      </Text>
      <CopyAddressButton address={address} />
    </View>
  );
}
