/*
 * Draws one token of the account as a pressable row: logo, name and balance on the first line,
 * price and value on the second, and a chevron at the end. The texts arrive already formatted in
 * the list item, so nothing is calculated here. The three amounts share one small component that
 * shrinks them to fit, and they are hidden together by the item's own flag. A press hands the
 * whole item back to the caller.
 */
import ChevronRight from 'lucide-react-native/icons/chevron-right';
import ShieldCheck from 'lucide-react-native/icons/shield-check';
import { RiskyTokenBadge } from '@/features/tokens/RiskyTokenBadge';
import { tokenDisplayLabel } from '@/features/tokens/tokenDisplayLabel';
import { Numeric } from '@/ui/cards/Numeric';
import { useT } from '@/ui/i18n/t';
import { TokenIcon } from '@/ui/icons/TokenIcon';
import { tokenSymbolMonogram } from '@/ui/icons/tokenSymbolMonogram';
import { Text } from '@/ui/text/Text';
import { Box } from '@/ui/toolkit/Box';
import { Icon } from '@/ui/toolkit/Icon';
import { Pressable } from '@/ui/toolkit/Pressable';
import type { AssetTokenListItem } from '../data/useAssetTokenRows';
import { assetHomeLayoutStyles, assetHomeTextStyles } from '../look/assetHomeStyles';
import { useAssetHomeTheme } from '../look/assetHomeTheme';

/**
 * Width and height of the logo. The row's minimum height of 74 leaves 50 between its paddings of
 * 12, so the logo fits without making the row higher.
 */
const LOGO_SIZE = 38;
/** How far an amount shrinks before it is cut. */
const SMALLEST_AMOUNT = 0.72;

interface TokenRowProps {
  token: AssetTokenListItem;
  /**
   * Gets the same item that was drawn, so the caller needs no lookup by address or symbol.
   */
  onTokenPress: (token: AssetTokenListItem) => void;
}

/** What the account holds of one token. */
export function TokenRow({ token, onTokenPress }: TokenRowProps) {
  const theme = useAssetHomeTheme();
  return (
    <Pressable
      onPress={() => onTokenPress(token)}
      className="flex-row items-center gap-[10px] active:bg-brand-action-surface"
      style={assetHomeLayoutStyles.assetListRow}
    >
      <TokenIcon
        network={token.network}
        address={token.address}
        alternateUri={token.iconUri}
        fallbackLabel={tokenSymbolMonogram(token.symbol)}
        size={LOGO_SIZE}
      />
      <Box className="min-w-0 flex-1 gap-[4px]">
        <Box className="flex-row items-center justify-between gap-[6px]">
          <TokenName token={token} />
          <Amount
            text={token.balanceText}
            hidden={token.hideBalance}
            className="min-w-[42%] shrink text-right"
            style={[
              assetHomeTextStyles.tokenBalance,
              { color: theme.primaryText, fontWeight: '600' },
            ]}
          />
        </Box>
        <Box className="flex-row items-center gap-[6px]">
          <Amount
            text={token.priceText}
            hidden={token.hideBalance}
            className="shrink"
            style={[assetHomeTextStyles.tokenBalance, { color: theme.secondaryText }]}
          />
          <Amount
            text={token.valueText}
            hidden={token.hideBalance}
            className="shrink grow text-right"
            style={[assetHomeTextStyles.tokenValue, { color: theme.secondaryText }]}
          />
        </Box>
      </Box>
      <Icon as={ChevronRight} size={16} color={theme.mutedText} />
    </Pressable>
  );
}

function TokenName({ token }: { token: AssetTokenListItem }) {
  const t = useT();
  const theme = useAssetHomeTheme();
  // The fallback uses || on purpose of its effect: an empty symbol also gives way to the name,
  // which ?? would not do.
  const label = tokenDisplayLabel(token, t('marudoAsset.tokenName'), token.symbol || token.name);
  return (
    <Box className="max-w-[52%] shrink flex-row items-center gap-[4px]">
      <Text
        numberOfLines={1}
        className="shrink"
        style={[assetHomeTextStyles.tokenName, { color: theme.primaryText }]}
      >
        {label}
      </Text>
      <Icon as={ShieldCheck} size={16} color={theme.accent} />
      {token.risky ? <RiskyTokenBadge /> : null}
    </Box>
  );
}

/**
 * The props are picked from Numeric's own, so their types follow that component. Callers can't set
 * the line count or the scale; both are fixed here after the spread. At font size 18 the text
 * shrinks to 18 × 0.72 = 12.96 at the least, and is cut beyond that.
 */
function Amount(
  props: Pick<Parameters<typeof Numeric>[0], 'text' | 'hidden' | 'className' | 'style'>,
) {
  return (
    <Numeric {...props} numberOfLines={1} adjustsFontSizeToFit minimumFontScale={SMALLEST_AMOUNT} />
  );
}
