/*
 * Draws a package's picture, name, kind badge and output in two layouts. The full one names the
 * package by its own key and puts the release rule on a line below. The compact one uses a general
 * name and moves the rate into the output badge. The translation keys for name, kind and rule, and
 * the badge colours, come from packageLook.
 */
import { LinearGradient } from 'expo-linear-gradient';
import { useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { Box } from '@/ui/toolkit/Box';
import { TicketAssetIcon } from '../TicketAssetIcon';
import { formatTicketPoints } from '../yield/formatTicketPoints';
import { KIND_COLORS, kindBadgeKey, packageNameKey, policyKey } from './packageLook';
import type { TicketPackage } from './packageRecords';
import { usePackageStyles } from './usePackageStyles';

interface TicketPackageIdentityProps
  extends Pick<TicketPackage, 'kind' | 'totalOutputPTS' | 'sourceType' | 'releasePolicy'> {
  /** For the header of a group: the rule becomes a part of the output badge. */
  compact?: boolean;
}

/** What package this is: its picture, its name and what it pays. */
export function TicketPackageIdentity(props: TicketPackageIdentityProps) {
  // Settled once here and passed on after the spread, so OutputBadge gets false rather than
  // undefined.
  const { compact = false } = props;
  const t = useT();
  return (
    <Box className="min-w-0 flex-1 flex-row items-center gap-[12px]">
      <TicketAssetIcon asset="package" badge size={compact ? 56 : 52} />
      <Box className="min-w-0 flex-1 gap-[4px]">
        <Box className="flex-row flex-wrap items-center gap-x-[6px] gap-y-[2px]">
          <Text
            numberOfLines={2}
            className="shrink text-[16px] font-semibold leading-[20px] text-fg-primary"
          >
            {t(compact ? 'ticketPackages.packageName' : packageNameKey(props))}
          </Text>
          <KindBadge {...props} />
        </Box>
        <OutputBadge {...props} compact={compact} />
        {compact ? null : (
          <Text className="text-[10px] leading-[14px] text-fg-secondary">
            {t(policyKey(props))}
          </Text>
        )}
      </Box>
    </Box>
  );
}

function KindBadge(props: Pick<TicketPackage, 'kind' | 'sourceType'>) {
  const t = useT();
  // KIND_COLORS needs an entry for each kind: a missing one would make this destructuring throw.
  const { gradient, text } = KIND_COLORS[props.kind];
  // Start and end differ only in x, so the colours run from left to right.
  return (
    <LinearGradient
      colors={gradient}
      start={{ x: 0, y: 0 }}
      end={{ x: 1, y: 0 }}
      style={{ borderRadius: 6, paddingHorizontal: 6, paddingVertical: 2 }}
    >
      <Text
        numberOfLines={1}
        className="text-[10px] font-medium leading-[14px]"
        style={{ color: text }}
      >
        {t(kindBadgeKey(props))}
      </Text>
    </LinearGradient>
  );
}

function OutputBadge({ totalOutputPTS, releasePolicy, compact }: TicketPackageIdentityProps) {
  const t = useT();
  const styles = usePackageStyles();
  const output = t('ticketPackages.outputCompact', { amount: formatTicketPoints(totalOutputPTS) });
  // Three outcomes in the compact layout: "holding_1pct" takes the holding text with 1%,
  // "regular_2pct" the plain text with 2%, and any other policy the plain text with 1%. A null
  // policy gives no rate, and neither does the full layout, which has the rule on its own line. A
  // new policy with another percentage needs its own case, or it would read 1%.
  const rate =
    compact && releasePolicy !== null
      ? t(releasePolicy === 'holding_1pct' ? 'ticketPackages.holdingRate' : 'ticketPackages.rate', {
          value: releasePolicy === 'regular_2pct' ? '2%' : '1%',
        })
      : null;
  // Output and rate form one string, so they wrap as one text, and without a rate the separator
  // goes too.
  return (
    <Box
      className="max-w-full self-start rounded-[6px] px-[6px] py-[2px]"
      style={styles.positiveSurface}
    >
      <Text className="text-[11px] leading-[16px]" style={styles.positive}>
        {rate === null ? output : `${output}  |  ${rate}`}
      </Text>
    </Box>
  );
}
