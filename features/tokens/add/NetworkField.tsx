/*
 * Shows the current network as a button that opens the sheet of networks. The choice isn't
 * reported to the parent: the sheet gets just its open state and a way to close, and the new
 * network arrives through the `network` prop.
 */
import ChevronDown from 'lucide-react-native/icons/chevron-down';
import { useState } from 'react';
import type { Network } from '@/config/network';
import { NetworkConfigs } from '@/config/networkConfigs';
import { NetworksActionSheetContainer } from '@/features/send/NetworksActionSheetContainer';
import { useT } from '@/ui/i18n/t';
import { NetworkIcon } from '@/ui/icons/NetworkIcon';
import { Text } from '@/ui/text/Text';
import { Icon } from '@/ui/toolkit/Icon';
import { Pressable } from '@/ui/toolkit/Pressable';

/** Shows the network that the whole app works with; a press changes it. */
export function NetworkField({ network }: { network?: Network }) {
  const t = useT();
  // Local, since nothing outside needs to know whether the sheet is open.
  const [isOpen, setIsOpen] = useState(false);
  return (
    <>
      <Pressable
        testID="add-token-network"
        onPress={() => setIsOpen(true)}
        className="min-h-[48px] flex-row items-center gap-[10px] rounded-[12px] border border-brand-safety-card-border bg-brand-action-surface px-[12px] active:opacity-80"
      >
        {network ? <NetworkIcon network={network} size={24} /> : null}
        <Text className={network ? 'flex-1' : 'flex-1 text-fg-muted'}>
          {network ? NetworkConfigs[network].name : t('web3.pleaseSelectNetwork')}
        </Text>
        <Icon as={ChevronDown} className="text-fg-muted" />
      </Pressable>
      <NetworksActionSheetContainer isOpen={isOpen} onClose={() => setIsOpen(false)} />
    </>
  );
}
