/*
 * Shows the bound MARUDO asset as a card with a single row. The status decides what is drawn: when
 * ready, the network and the balance; otherwise a translated explanation, with a spinner while
 * something is loading. The card holds no state and fetches nothing, and passes both presses on to
 * its caller.
 */
import { Numeric } from '@/ui/cards/Numeric';
import type { MessageKey } from '@/ui/i18n/messageKeys';
import { useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { Box } from '@/ui/toolkit/Box';
import { Pressable } from '@/ui/toolkit/Pressable';
import { Spinner } from '@/ui/toolkit/Spinner';
import { AssetListCard } from '../list/AssetListCard';
import { assetHomeLayoutStyles, assetHomeTextStyles } from '../look/assetHomeStyles';
import { formatMarudoBoundBalance, type MarudoBoundAsset } from './boundAsset';
import type { MarudoAssetStatus } from './useMarudoBoundAsset';

/**
 * Leaving out 'ready' matches the one branch that describes the network instead. A new status in
 * the union won't compile until it has a text here.
 */
const SUBTITLES: Readonly<Record<Exclude<MarudoAssetStatus, 'ready'>, MessageKey>> = {
  unsigned: 'marudoAsset.signIn',
  loading: 'marudoAsset.loading',
  unbound: 'marudoAsset.unbound',
  unavailable: 'marudoAsset.unavailable',
};

interface MarudoBoundAssetCardProps {
  status: MarudoAssetStatus;
  /**
   * May be missing even for 'ready' as far as the types go, so the balance falls back to null and
   * the network to an empty text.
   */
  data?: MarudoBoundAsset;
  hideBalance: boolean;
  /**
   * Matters only while there is no balance to show: a ready card keeps its number during a refresh
   * instead of swapping it for the spinner.
   */
  refreshing: boolean;
  onRefresh: () => void;
  /** Opens the mining service's page. */
  onOpen: () => void;
}

export function MarudoBoundAssetCard(props: MarudoBoundAssetCardProps) {
  // Opening and refreshing are two pressables side by side, not one inside the other, so a press
  // on refresh doesn't open the page as well.
  const { status, data, refreshing } = props;
  const t = useT();
  return (
    <AssetListCard>
      <Box className="flex-row items-center gap-[10px]" style={assetHomeLayoutStyles.assetListRow}>
        <Pressable
          testID="marudo-asset"
          onPress={props.onOpen}
          className="min-w-0 flex-1 gap-[4px] active:opacity-80"
        >
          <Text style={assetHomeTextStyles.tokenName}>MARUDO</Text>
          <Text size="sm" className="text-fg-secondary">
            {status === 'ready' ? describeNetwork(data) : t(SUBTITLES[status])}
          </Text>
        </Pressable>
        <Box className="items-end gap-[4px]">
          {status === 'ready' ? (
            <Numeric
              text={formatMarudoBoundBalance(data?.balance ?? null)}
              hidden={props.hideBalance}
              style={assetHomeTextStyles.tokenValue}
            />
          ) : status === 'loading' || refreshing ? (
            <Spinner size="small" />
          ) : null}
          <Pressable
            accessibilityLabel={t('marudoAsset.refresh')}
            hitSlop={8}
            onPress={props.onRefresh}
          >
            <Text size="sm" className="text-brand-accent">
              {t('marudoAsset.refresh')}
            </Text>
          </Pressable>
        </Box>
      </Box>
    </AssetListCard>
  );
}

/**
 * A test asset on 'BSC' reads 'TEST · BSC', a regular one just 'BSC'. Without data the result is
 * an empty string.
 */
function describeNetwork(data: MarudoBoundAsset | undefined): string {
  const { testAsset = false, networkName = '' } = data?.asset ?? {};
  return `${testAsset ? 'TEST · ' : ''}${networkName}`;
}
