/*
 * Shows the user's packages as one card per group, which opens to reveal the single packages.
 * groupPackages forms the groups and their sums; PackageGroup draws the header from these and,
 * once open, a row for each package. Each card remembers for itself whether it is open, so several
 * can be open at once. Requests for rules go up through onOpenRules, with a package from a row and
 * with null from the card.
 */
import ChevronDown from 'lucide-react-native/icons/chevron-down';
import ChevronUp from 'lucide-react-native/icons/chevron-up';
import { useState } from 'react';
import { Numeric } from '@/ui/cards/Numeric';
import { useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { Box } from '@/ui/toolkit/Box';
import { Icon } from '@/ui/toolkit/Icon';
import { Pressable } from '@/ui/toolkit/Pressable';
import { TicketAssetIcon } from '../TicketAssetIcon';
import { formatTicketPoints } from '../yield/formatTicketPoints';
import { groupPackages, type TicketPackageGroup } from './groupPackages';
import { HelpLink } from './HelpLink';
import type { TicketPackage } from './packageRecords';
import { TicketPackageIdentity } from './TicketPackageIdentity';
import { TicketPackageRow } from './TicketPackageRow';
import { usePackageStyles } from './usePackageStyles';

interface TicketPackageGroupedListProps {
  items: readonly TicketPackage[];
  /** Null asks for the rules of all packages. */
  onOpenRules: (item: TicketPackage | null) => void;
}

/**
 * The key ties the open state to the group: a card stays open when new items arrive under the same
 * key, and a group with a new key starts closed.
 */
export function TicketPackageGroupedList({ items, onOpenRules }: TicketPackageGroupedListProps) {
  return (
    <Box className="gap-[12px]">
      {groupPackages(items).map((group) => (
        <PackageGroup key={group.key} group={group} onOpenRules={onOpenRules} />
      ))}
    </Box>
  );
}

/**
 * Takes the callback's type from the list, so the two can't drift apart.
 */
interface PackageGroupProps extends Pick<TicketPackageGroupedListProps, 'onOpenRules'> {
  group: TicketPackageGroup;
}

function PackageGroup({ group, onOpenRules }: PackageGroupProps) {
  const t = useT();
  const styles = usePackageStyles();
  // The rows are mounted only while this is true, so closing a card also discards any state inside
  // them.
  const [isOpen, setOpen] = useState(false);
  // The help link stands outside the header's Pressable, so that pressing it doesn't open or close
  // the card. The header's label names what the next press does, while aria-expanded tells the
  // present state.
  return (
    <Box className="px-[12px] pt-[14px] pb-[4px]" style={styles.card}>
      <Pressable
        aria-expanded={isOpen}
        accessibilityLabel={t(isOpen ? 'ticketPackages.hideDetails' : 'ticketPackages.details')}
        onPress={() => setOpen(!isOpen)}
        className="flex-row items-center gap-[8px] active:opacity-80"
      >
        <TicketPackageIdentity
          compact
          kind={group.kind}
          totalOutputPTS={group.totalPTS}
          sourceType={group.sourceType}
          releasePolicy={group.releasePolicy}
        />
        <PaidSum group={group} isOpen={isOpen} />
      </Pressable>
      <HelpLink text={t('ticketPackages.activityRules')} onPress={() => onOpenRules(null)} />
      {isOpen
        ? group.packages.map((item, index) => (
            <Box key={item.id} style={index === 0 ? undefined : styles.divider}>
              <TicketPackageRow item={item} onOpenRules={() => onOpenRules(item)} />
            </Box>
          ))
        : null}
    </Box>
  );
}

/**
 * Shows what the group has paid so far, next to the header's badge with the group's total output.
 * isOpen only turns the chevron; the press belongs to the surrounding header.
 */
function PaidSum({ group, isOpen }: { group: TicketPackageGroup; isOpen: boolean }) {
  const t = useT();
  // Shown from two packages on: a group of one has no count line, a group of three passes 3 to the
  // translation.
  const count = group.packages.length;
  return (
    <Box className="shrink-0 items-end gap-[2px]">
      <Box className="flex-row items-center gap-[2px]">
        <Text className="text-[11px] leading-[16px] text-fg-secondary">
          {t('ticketPackages.produced')}
        </Text>
        <Icon as={isOpen ? ChevronUp : ChevronDown} size="xs" className="text-fg-secondary" />
      </Box>
      <Box className="flex-row items-center gap-[4px]">
        <TicketAssetIcon asset="pts" size={20} />
        <Numeric
          text={formatTicketPoints(group.paidPTS)}
          weight="medium"
          className="text-[14px] leading-[20px]"
        />
      </Box>
      {count > 1 ? (
        <Text className="text-[11px] leading-[16px] text-fg-muted">
          {t('ticketPackages.packageCount', { count })}
        </Text>
      ) : null}
    </Box>
  );
}
