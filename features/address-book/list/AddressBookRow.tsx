/*
 * Draws one saved entry as a slice of the list's card: network icons, name, risk badge and
 * shortened address. The badge comes from the verdict kept in the entry, so no check is made while
 * scrolling. A press passes only the id to the detail route, where the form looks the entry up in
 * the store.
 */
import { router } from 'expo-router';
import ChevronRight from 'lucide-react-native/icons/chevron-right';
import type { Network } from '@/config/network';
import { formatAddressForFontScale } from '@/ui/format/formatAddress';
import { NetworkIcon } from '@/ui/icons/NetworkIcon';
import { ListItem } from '@/ui/rows/ListItem';
import { useFontScale } from '@/ui/text/fontContexts';
import { Text } from '@/ui/text/Text';
import { Box } from '@/ui/toolkit/Box';
import { cn } from '@/ui/toolkit/cn';
import { Icon } from '@/ui/toolkit/Icon';
import { AddressRiskBadge } from '../AddressRiskBadge';
import { getAddressBookItemNetworks } from '../addressBookItems';
import { type AddressBookItem, isAddressBookItemRisky } from '../addressBookStore';

/**
 * An entry that names more networks shows just the first three; one without a list shows the
 * single icon of its own network.
 */
const MAX_ICONS = 3;

interface AddressBookRowProps {
  item: AddressBookItem;
  /**
   * A lone entry is both first and last, so it is rounded at both ends and has no separator.
   */
  isFirst: boolean;
  isLast: boolean;
}

/** Together the rows look like one card. */
export function AddressBookRow({ item, isFirst, isLast }: AddressBookRowProps) {
  const fontScale = useFontScale();
  return (
    <Box
      className={cn(
        'bg-brand-action-surface px-[16px]',
        isFirst && 'rounded-t-[16px]',
        isLast && 'rounded-b-[16px]',
      )}
    >
      <ListItem
        testID={`address-book-${item.id}`}
        separator={!isLast}
        onPress={() => router.push({ pathname: '/address-book/detail', params: { id: item.id } })}
        leading={<NetworkStack networks={getAddressBookItemNetworks(item).slice(0, MAX_ICONS)} />}
        title={
          <Box className="flex-row items-center gap-[6px]">
            <Text numberOfLines={1} className="shrink font-medium">
              {item.name}
            </Text>
            {isAddressBookItemRisky(item) ? <AddressRiskBadge /> : null}
          </Box>
        }
        subtitle={
          <Text size="sm" numberOfLines={1} className="font-mono font-medium text-fg-muted">
            {formatAddressForFontScale(item.address, fontScale)}
          </Text>
        }
        trailing={<Icon as={ChevronRight} className="text-fg-muted" />}
      />
    </Box>
  );
}

/** Each icon lies half under the one before it. */
function NetworkStack({ networks }: { networks: readonly Network[] }) {
  // Three icons of 32 that overlap by 10 take 32 + 22 + 22 = 76 in width. The z-index falls 3, 2,
  // 1, because later siblings would otherwise be drawn over earlier ones. The network can serve as
  // key since the list behind it holds no duplicates.
  return (
    <Box className="flex-row">
      {networks.map((network, index) => (
        <Box
          key={network}
          style={{ marginLeft: index === 0 ? 0 : -10, zIndex: networks.length - index }}
        >
          <NetworkIcon network={network} size={32} />
        </Box>
      ))}
    </Box>
  );
}
