/*
 * Draws the head of a wallet's card: its name, ecosystem and number of accounts, beside a button
 * for the wallet's settings. A press on the wide part calls `onToggle`, and the parent answers
 * with a new `isExpanded`, which turns the chevron. The settings button navigates by itself and
 * leaves the expansion alone.
 */
import { useRouter } from 'expo-router';
import ChevronDown from 'lucide-react-native/icons/chevron-down';
import ChevronUp from 'lucide-react-native/icons/chevron-up';
import EllipsisVertical from 'lucide-react-native/icons/ellipsis-vertical';
import { formatWalletLabel } from '@/ui/format/walletLabels';
import { useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { Box } from '@/ui/toolkit/Box';
import { Icon } from '@/ui/toolkit/Icon';
import { Pressable } from '@/ui/toolkit/Pressable';
import { getEcosystemTag } from './labels';
import type { WalletManagementGroup } from './selectWalletManagementGroups';

interface WalletGroupHeaderProps {
  group: WalletManagementGroup;
  isExpanded: boolean;
  onToggle: () => void;
}

export function WalletGroupHeader({ group, isExpanded, onToggle }: WalletGroupHeaderProps) {
  const t = useT();
  const router = useRouter();
  // Label, tag and count are made once and used twice, as visible text and joined as the
  // accessibility label, so a screen reader hears what is shown.
  const label = formatWalletLabel(group.walletSuffix, group.wallet.name, t);
  const tag = getEcosystemTag(group.ecosystem, t);
  const count = t('wallet.accountsCount', { count: group.accounts.length });
  // Only the wallet id travels in the route, so the detail screen has to look the wallet up
  // itself.
  const openDetail = () =>
    router.push({ pathname: '/config/wallet-detail', params: { walletId: group.wallet.id } });
  // The two pressables are siblings, not nested, so opening the settings doesn't also toggle the
  // group.
  return (
    <Box className="flex-row items-center pr-[4px]">
      <Pressable
        accessibilityLabel={`${label}, ${tag}, ${count}`}
        aria-expanded={isExpanded}
        onPress={onToggle}
        className="min-h-[64px] min-w-0 flex-1 flex-row items-center gap-[10px] py-[10px] pl-[14px] active:opacity-70"
      >
        <Icon as={isExpanded ? ChevronUp : ChevronDown} className="text-fg-muted" />
        <Box className="min-w-0 flex-1 gap-[2px]">
          <Text numberOfLines={1} className="text-[15px] font-semibold text-fg-primary">
            {label}
          </Text>
          <Box className="flex-row flex-wrap gap-x-[8px]">
            <Text className="text-[12px] font-medium text-brand-primary-border">{tag}</Text>
            <Text className="text-[12px] text-fg-secondary">{count}</Text>
          </Box>
        </Box>
      </Pressable>
      <Pressable
        testID={`wallet-detail-${group.wallet.id}`}
        accessibilityLabel={`${t('wallet.walletConfig')}, ${label}`}
        onPress={openDetail}
        className="h-[44px] w-[44px] items-center justify-center active:opacity-70"
      >
        <Icon as={EllipsisVertical} className="text-fg-secondary" />
      </Pressable>
    </Box>
  );
}
