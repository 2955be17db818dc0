/*
 * Draws one platform asset with its icon, label and amount, and pushes the row's route when
 * pressed. It extends the row type of the list builder, so the panel can spread a row into it and
 * add just the hiding flag.
 */
import { useRouter } from 'expo-router';
import ChevronRight from 'lucide-react-native/icons/chevron-right';
import { TicketAssetIcon } from '@/features/ticket/TicketAssetIcon';
import { Numeric } from '@/ui/cards/Numeric';
import { Text } from '@/ui/text/Text';
import { Box } from '@/ui/toolkit/Box';
import { Icon } from '@/ui/toolkit/Icon';
import { Pressable } from '@/ui/toolkit/Pressable';
import { assetHomeLayoutStyles, assetHomeTextStyles } from '../look/assetHomeStyles';
import type { PlatformRow } from './platformRows';

interface PlatformAssetRowProps extends PlatformRow {
  hideBalance: boolean;
}

export function PlatformAssetRow(props: PlatformAssetRowProps) {
  // A long label may take two lines at full size; a short one stays on one line and shrinks to 18
  // × 0.78 = 14.04 at the least. Without an amount the dash is shown even when balances are
  // hidden, since it gives away no number.
  const { asset, label, amount, isLong, route, hideBalance } = props;
  const router = useRouter();
  return (
    <Pressable
      testID={`platform-${asset}`}
      onPress={() => router.push(route)}
      className="flex-row items-center gap-[10px] active:opacity-80"
      style={assetHomeLayoutStyles.assetListRow}
    >
      <TicketAssetIcon asset={asset} size={38} badge />
      <Text
        numberOfLines={isLong ? 2 : 1}
        adjustsFontSizeToFit={!isLong}
        minimumFontScale={0.78}
        className="min-w-0 flex-1"
        style={assetHomeTextStyles.tokenName}
      >
        {label}
      </Text>
      <Box className="max-w-[50%]">
        <Numeric
          text={amount ?? '—'}
          hidden={hideBalance && amount !== undefined}
          numberOfLines={1}
          adjustsFontSizeToFit
          minimumFontScale={0.72}
          style={assetHomeTextStyles.tokenValue}
        />
      </Box>
      <Icon as={ChevronRight} size="sm" className="text-fg-muted" />
    </Pressable>
  );
}
