/*
 * Draws the card with the total balance: a backdrop, a title row with the round buttons, the
 * amount, and up to three optional lines for network, account breakdown and description. It holds
 * no state of its own: values come in through the props, and presses go back out through the
 * callbacks. The amount is turned into text here and handed to Numeric together with the hide
 * flag. One colour from the theme is used for the card's texts and passed on to the network line,
 * so a theme change reaches them together.
 */
import ChevronDown from 'lucide-react-native/icons/chevron-down';
import type { Network } from '@/config/network';
import { NetworkConfigs } from '@/config/networkConfigs';
import { Numeric } from '@/ui/cards/Numeric';
import { useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { CARD_RADIUS } from '@/ui/theme/layout';
import { Box } from '@/ui/toolkit/Box';
import { Icon } from '@/ui/toolkit/Icon';
import { Pressable } from '@/ui/toolkit/Pressable';
import { assetHomeTextStyles } from '../look/assetHomeStyles';
import { useAssetHomeTheme } from '../look/assetHomeTheme';
import { AccountBreakdown } from './AccountBreakdown';
import { BalanceCardActions } from './BalanceCardActions';
import { BalanceCardBackdrop } from './BalanceCardBackdrop';
import { formatAssetValue } from './formatAssetValue';

interface AssetBalanceCardProps {
  /**
   * Goes to the button row as well as to the amount, so that the eye icon and the shown figure
   * can't disagree.
   */
  hideBalance: boolean;
  /** In USD, like all amounts of the card; null when it can't be told. */
  totalAssetValue: string | number | null;
  currencySymbol: string;
  /**
   * May be empty: the title then uses the wording without a currency.
   */
  currencyCode: string;
  onToggleBalance: () => void;
  description?: string;
  /** Tells what of the total lies on the platform and what on chain. */
  showAccountBreakdown: boolean;
  /**
   * Read only by way of the breakdown, which is mounted when `showAccountBreakdown` is set.
   */
  platformAssetValue: string | null;
  onchainAssetValue: number | null;
  /**
   * Without a network the line that switches it isn't drawn, and `onNetworkPress` can't be reached
   * from the card.
   */
  network?: Network;
  onNetworkPress: () => void;
  /** Draws a refresh button, where the page can't be pulled. */
  onRefresh?: () => void;
}

/**
 * The total passes through `formatAssetValue`, so "1234.5" is shown as "1,234.50", while null
 * becomes a dash instead of a misleading zero. A long amount stays on one line and may shrink to
 * 62% of its size.
 */
export function AssetBalanceCard(props: AssetBalanceCardProps) {
  const { hideBalance, totalAssetValue, currencySymbol, currencyCode, description } = props;
  const t = useT();
  const theme = useAssetHomeTheme();
  const color = theme.summaryText;
  // The backdrop has to stay the first child: it fills the card absolutely, and what follows is
  // painted over it. An empty description leaves no gap, as its Text isn't mounted at all.
  return (
    <Box
      style={[
        theme.summaryShadow,
        {
          borderRadius: CARD_RADIUS,
          borderWidth: theme.summaryBorderWidth,
          borderColor: theme.summaryBorder,
          backgroundColor: theme.summarySurface,
        },
      ]}
    >
      <BalanceCardBackdrop />
      <Box className="min-h-[157px] gap-[6px] px-[16px] py-[14px]">
        <Box className="flex-row items-center gap-[8px]">
          <Text className="flex-1 text-[14px] leading-[20px]" style={{ color }}>
            {currencyCode
              ? t('home.totalAssetValuationWithCurrency', { currency: currencyCode })
              : t('home.totalAssetValuation')}
          </Text>
          <BalanceCardActions
            hideBalance={hideBalance}
            onToggleBalance={props.onToggleBalance}
            onRefresh={props.onRefresh}
          />
        </Box>
        <Box className="flex-row items-center gap-[4px]">
          <Text style={[assetHomeTextStyles.balanceCurrency, { color, fontWeight: '500' }]}>
            {currencySymbol}
          </Text>
          <Numeric
            text={totalAssetValue === null ? '—' : formatAssetValue(totalAssetValue)}
            hidden={hideBalance}
            numberOfLines={1}
            adjustsFontSizeToFit
            minimumFontScale={0.62}
            className="shrink"
            style={[assetHomeTextStyles.balanceValue, { color, fontWeight: '600' }]}
          />
        </Box>
        {props.network ? (
          <NetworkLine network={props.network} color={color} onPress={props.onNetworkPress} />
        ) : null}
        {props.showAccountBreakdown ? <AccountBreakdown {...props} /> : null}
        {description ? (
          <Text className="text-[12px] leading-[16px]" style={{ color }}>
            {description}
          </Text>
        ) : null}
      </Box>
    </Box>
  );
}

interface NetworkLineProps {
  network: Network;
  /**
   * Handed in by the card, so that the line matches the text above it.
   */
  color: string;
  onPress: () => void;
}

/**
 * Names the current network and offers to switch; the whole row is one press target, not just the
 * words at its end.
 */
function NetworkLine({ network, color, onPress }: NetworkLineProps) {
  const t = useT();
  // Each network that gets here needs an entry in `NetworkConfigs`, since destructuring a missing
  // one would throw while rendering.
  const { fullName } = NetworkConfigs[network];
  // The text is 16px high, and the slop adds 6 above and 6 below, which gives 28 to press without
  // moving the layout.
  return (
    <Pressable
      hitSlop={{ top: 6, bottom: 6 }}
      onPress={onPress}
      className="flex-row items-center gap-[6px] self-start active:opacity-70"
    >
      <Text className="shrink text-[12px] leading-[16px]" style={{ color }}>
        {t('platformAccount.currentNetwork', { network: fullName })}
      </Text>
      <Text className="shrink-0 text-[12px] font-semibold leading-[16px]" style={{ color }}>
        {t('platformAccount.switchNetwork')}
      </Text>
      <Icon as={ChevronDown} size={14} color={color} />
    </Pressable>
  );
}
