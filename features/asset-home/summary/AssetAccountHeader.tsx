/*
 * Draws the page's top row: a wide button with avatar, name and address that switches the account,
 * then one button to copy the address and one to choose the network. It holds no state and does
 * none of these things itself; each press calls the handler from the props. Colours come from the
 * asset home theme, and the address text also depends on the font scale.
 */
import ChevronDown from 'lucide-react-native/icons/chevron-down';
import Copy from 'lucide-react-native/icons/copy';
import type { ReactNode } from 'react';
import type { Network } from '@/config/network';
import { formatAddressForFontScale } from '@/ui/format/formatAddress';
import { useT } from '@/ui/i18n/t';
import { BloAvatar } from '@/ui/icons/BloAvatar';
import { NetworkIcon } from '@/ui/icons/NetworkIcon';
import { useFontScale } from '@/ui/text/fontContexts';
import { Text } from '@/ui/text/Text';
import { Box } from '@/ui/toolkit/Box';
import { Icon } from '@/ui/toolkit/Icon';
import { Pressable } from '@/ui/toolkit/Pressable';
import {
  ASSET_HOME_HEADER_ICON_SIZE,
  assetHomeHeaderStyles,
  assetHomeTextStyles,
} from '../look/assetHomeStyles';
import { useAssetHomeTheme } from '../look/assetHomeTheme';

/**
 * In points, and below the row's minimum height of 46, so the avatar alone doesn't stretch the
 * row.
 */
const AVATAR_SIZE = 42;
const NETWORK_ICON_SIZE = 24;

interface AssetAccountHeaderProps {
  /**
   * Name, address and network may all be missing, for instance before an account is selected, and
   * the row is drawn all the same.
   */
  accountName?: string;
  address?: string;
  network?: Network;
  onAccountPress: () => void;
  onNetworkPress: () => void;
  onCopyAddress: () => void;
}

/** Whose assets the page shows, and on which network. */
export function AssetAccountHeader(props: AssetAccountHeaderProps) {
  const { address, network } = props;
  const t = useT();
  const theme = useAssetHomeTheme();
  // Passed to the address formatter, so the shortened text can follow the user's text size.
  const fontScale = useFontScale();
  // `||` rather than `??`, so that an empty name gets the translated default too. The result is
  // both shown and read out in the account button's label.
  const accountName = props.accountName || t('home.accountName');
  return (
    <Box className="min-h-[46px] w-full flex-row items-center gap-[4px]">
      <Pressable
        testID="asset-summary-account-switch"
        accessibilityLabel={`${accountName}, ${t('wallet.switchAccount')}`}
        onPress={props.onAccountPress}
        className="min-h-[46px] min-w-0 flex-1 flex-row items-center gap-[10px] active:opacity-70"
      >
        <BloAvatar address={address} size={AVATAR_SIZE} style={{ borderRadius: 12 }} />
        <Box className="min-w-0 flex-1">
          <Box className="flex-row items-center gap-[4px]">
            <Text
              numberOfLines={1}
              className="shrink"
              style={[assetHomeTextStyles.accountName, { color: theme.primaryText }]}
            >
              {accountName}
            </Text>
            <Icon as={ChevronDown} size={16} color={theme.secondaryText} />
          </Box>
          <Text
            numberOfLines={1}
            style={[assetHomeTextStyles.address, { color: theme.secondaryText }]}
          >
            {formatAddressForFontScale(address, fontScale)}
          </Text>
        </Box>
      </Pressable>
      <HeaderButton
        testID="asset-summary-copy-address"
        label={t('receive.copyAddress')}
        onPress={props.onCopyAddress}
      >
        <Icon as={Copy} size={ASSET_HOME_HEADER_ICON_SIZE} color={theme.secondaryText} />
      </HeaderButton>
      <HeaderButton
        testID="asset-summary-network-select"
        label={t('pendingTransactions.selectNetwork')}
        onPress={props.onNetworkPress}
      >
        <NetworkIcon network={network} size={NETWORK_ICON_SIZE} />
      </HeaderButton>
    </Box>
  );
}

interface HeaderButtonProps {
  testID: string;
  /**
   * The buttons hold only an icon, so this is the text that screen readers have to go by.
   */
  label: string;
  onPress: () => void;
  children: ReactNode;
}

/**
 * Gives the copy and network buttons the same touch area and press effect, whatever the size of
 * the icon inside.
 */
function HeaderButton({ testID, label, onPress, children }: HeaderButtonProps) {
  return (
    <Pressable
      testID={testID}
      accessibilityLabel={label}
      onPress={onPress}
      className="items-center justify-center active:opacity-70"
      style={assetHomeHeaderStyles.actionButton}
    >
      {children}
    </Pressable>
  );
}
