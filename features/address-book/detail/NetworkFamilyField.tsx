/*
 * Lets the user pick a family of networks, though the form stores a single network. Each family on
 * offer is represented by one network from the family table, shown in the common network sheet
 * under the family's title and subtitle. The choice reaches the form through the change callback,
 * and the new network comes back as a prop; only whether the sheet is open is kept here.
 */
import ChevronDown from 'lucide-react-native/icons/chevron-down';
import { useState } from 'react';
import type { Network } from '@/config/network';
import { NetworkConfigs } from '@/config/networkConfigs';
import { useT } from '@/ui/i18n/t';
import { NetworkIcon } from '@/ui/icons/NetworkIcon';
import { NetworksActionSheet } from '@/ui/sheets/NetworksActionSheet';
import { Text } from '@/ui/text/Text';
import { Box } from '@/ui/toolkit/Box';
import { Icon } from '@/ui/toolkit/Icon';
import { Pressable } from '@/ui/toolkit/Pressable';
import { useAppStore } from '@/wallet/store/appStore';
import {
  ADDRESS_BOOK_FAMILY_I18N,
  FAMILY_NETWORKS,
  getAddressBookNetworkFamily,
  listOfferedFamilies,
} from '../rules/networkFamily';

interface NetworkFamilyFieldProps {
  network: Network;
  /** Limits the choice to what it can belong to. */
  address: string;
  /**
   * Gets the network that stands for the chosen family, not the family's name.
   */
  onChange: (network: Network) => void;
}

/** Shows the kind of network that an entry is for; a press changes it. */
export function NetworkFamilyField({ network, address, onChange }: NetworkFamilyFieldProps) {
  const t = useT();
  const [isOpen, setIsOpen] = useState(false);
  // Together with the address these limit the families on offer, so the sheet may list fewer than
  // the table knows.
  const enabledNetworks = useEnabledNetworks();
  const family = getAddressBookNetworkFamily(network);
  // The btc family has no texts in the table. Such a network gets the general "select network"
  // title and no subtitle.
  const texts = family === 'btc' ? null : ADDRESS_BOOK_FAMILY_I18N[family];
  const title = t(texts?.title ?? 'web3.selectNetwork');
  return (
    <>
      <Pressable
        testID="address-book-network"
        accessibilityLabel={`${t('addressBook.networks')}, ${title}`}
        onPress={() => setIsOpen(true)}
        className="min-h-[56px] flex-row items-center gap-[10px] rounded-[12px] border border-brand-safety-card-border bg-brand-action-surface px-[12px] py-[8px] active:opacity-80"
      >
        <NetworkIcon network={network} size={22} />
        <Box className="min-w-0 flex-1">
          <Text>{title}</Text>
          {texts ? (
            <Text size="xs" className="text-fg-muted">
              {t(texts.subtitle)}
            </Text>
          ) : null}
        </Box>
        <Icon as={ChevronDown} className="text-fg-muted" />
      </Pressable>
      <NetworksActionSheet
        isOpen={isOpen}
        onClose={() => setIsOpen(false)}
        title={t('addressBook.selectNetworkFamily')}
        networks={listOfferedFamilies(enabledNetworks, address).map((offered) => ({
          ...NetworkConfigs[FAMILY_NETWORKS[offered]],
          name: t(ADDRESS_BOOK_FAMILY_I18N[offered].title),
          symbol: t(ADDRESS_BOOK_FAMILY_I18N[offered].subtitle),
        }))}
        selectedNetwork={network}
        onSelectNetwork={onChange}
      />
    </>
  );
}

function useEnabledNetworks(): readonly Network[] {
  // Selected one at a time because each of these is a value held in the store. Joining the lists
  // inside a selector would give a new array at each call, which the store would take for a
  // change.
  const main = useAppStore((state) => state.enabledMainNetworks);
  const test = useAppStore((state) => state.enabledTestNetworks);
  const showTestNetworks = useAppStore((state) => state.showTestNetworks);
  // Test networks that are enabled still stay out until the user has chosen to show them.
  return showTestNetworks ? [...main, ...test] : main;
}
