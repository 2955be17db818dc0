/*
 * Shows two chips under the balance, one for the platform's value and one for the chain's, both
 * worded by the same `describe` helper. The second also names the selected network.
 */
import type { Network } from '@/config/network';
import { NetworkConfigs } from '@/config/networkConfigs';
import { useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { Box } from '@/ui/toolkit/Box';
import { useAssetHomeTheme } from '../look/assetHomeTheme';
import { formatAssetValue } from './formatAssetValue';

interface AccountBreakdownProps {
  hideBalance: boolean;
  currencySymbol: string;
  totalAssetValue: string | number | null;
  platformAssetValue: string | null;
  /**
   * When null, the chip falls back on `totalAssetValue`, and says "pending" only if that is null
   * too.
   */
  onchainAssetValue: number | null;
  network?: Network;
}

/** What lies on the platform, and what on chain. */
export function AccountBreakdown(props: AccountBreakdownProps) {
  const { hideBalance, currencySymbol, network } = props;
  const t = useT();
  // Hiding is checked first, so a hidden balance doesn't reveal that a value is still pending.
  // Only null counts as pending; 0 is formatted like other amounts.
  const describe = (value: string | number | null) => {
    if (hideBalance) return '••••';
    if (value === null) return t('platformAccount.balancePending');
    return currencySymbol + formatAssetValue(value);
  };
  // Without a selected network the label speaks of all networks.
  const networkName = network ? NetworkConfigs[network].fullName : t('platformAccount.allNetworks');
  return (
    <Box className="flex-row flex-wrap gap-[8px]">
      <Chip label={t('platformAccount.platform')} value={describe(props.platformAssetValue)} />
      <Chip
        label={t('platformAccount.onchainNetwork', { network: networkName })}
        value={describe(props.onchainAssetValue ?? props.totalAssetValue)}
      />
    </Box>
  );
}

function Chip({ label, value }: { label: string; value: string }) {
  const theme = useAssetHomeTheme();
  return (
    <Box
      className="max-w-full rounded-[13px] px-[10px] py-[5px]"
      style={{ backgroundColor: theme.summaryBreakdownSurface }}
    >
      <Text
        className="text-[12px] font-medium leading-[16px]"
        style={{ color: theme.summaryText }}
      >{`${label} ${value}`}</Text>
    </Box>
  );
}
