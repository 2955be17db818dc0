/*
 * Draws the heading of a wallet's accounts, with its label, the number of accounts and, where the
 * ecosystem is known, a badge. It holds no state: `isExpanded` comes from outside, and a press
 * only calls `onToggle`. The same texts are put together into one label for screen readers.
 */
import ChevronDown from 'lucide-react-native/icons/chevron-down';
import ChevronUp from 'lucide-react-native/icons/chevron-up';
import { LogoMark } from '@/ui/glyphs/LogoMark';
import { useT } from '@/ui/i18n/t';
import { NetworkIcon } from '@/ui/icons/NetworkIcon';
import { Text } from '@/ui/text/Text';
import { Box } from '@/ui/toolkit/Box';
import { Icon } from '@/ui/toolkit/Icon';
import { Pressable } from '@/ui/toolkit/Pressable';
import type { WalletAccountGroup } from './accountGroups';
import { ECOSYSTEM_BADGES } from './ecosystemBadges';

interface WalletAccountGroupHeaderProps {
  group: WalletAccountGroup;
  /**
   * Turns the chevron and sets `aria-expanded`; the account rows themselves are drawn elsewhere.
   */
  isExpanded: boolean;
  onToggle: () => void;
}

export function WalletAccountGroupHeader(props: WalletAccountGroupHeaderProps) {
  const { group, isExpanded, onToggle } = props;
  const { walletId, walletLabel, ecosystem, accounts } = group;
  const t = useT();
  // A group without an ecosystem stops at the `&&`, which leaves `badge` and `badgeName` without a
  // value and the row without its badge.
  const badge = ecosystem && ECOSYSTEM_BADGES[ecosystem];
  const badgeName = badge && t(badge.name);
  // Counts all accounts in the group, also while it is collapsed.
  const count = t('wallet.accountsCount', { count: accounts.length });
  // `filter(Boolean)` drops a missing badge name before joining. A wallet 'Main' without a badge
  // is read as 'Main, ' and the count, with no empty part between two commas.
  return (
    <Pressable
      testID={`wallet-group-toggle-${walletId}`}
      accessibilityLabel={[walletLabel, badgeName, count].filter(Boolean).join(', ')}
      aria-expanded={isExpanded}
      onPress={onToggle}
      className="min-h-[56px] flex-row items-center gap-[10px] px-[18px] py-[10px] active:opacity-70"
    >
      <Box className="h-[32px] w-[32px] items-center justify-center rounded-[9px] bg-white">
        <LogoMark size={26} />
      </Box>
      <Box className="min-w-0 flex-1 gap-[2px]">
        <Text numberOfLines={1} className="text-[15px] font-semibold text-fg-primary">
          {walletLabel}
        </Text>
        <Text numberOfLines={1} className="text-[12px] text-fg-secondary">
          {count}
        </Text>
      </Box>
      {badge ? (
        <Box
          testID={`wallet-ecosystem-badge-${walletId}`}
          className="flex-row items-center gap-[5px] rounded-full border border-brand-safety-card-border bg-brand-safety-card-surface py-[3px] pr-[9px] pl-[4px]"
        >
          <NetworkIcon network={badge.network} size={16} showTestnetBadge={false} />
          <Text className="text-[12px] font-medium text-fg-secondary">{badgeName}</Text>
        </Box>
      ) : null}
      <Icon as={isExpanded ? ChevronUp : ChevronDown} className="text-fg-muted" />
    </Pressable>
  );
}
