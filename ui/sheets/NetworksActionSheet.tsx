import { useSafeAreaInsets } from 'react-native-safe-area-context';
import type { Network } from '@/config/network';
import type { NetworkConfig } from '@/config/networkRecords';
import { useT } from '../i18n/t';
import { getSheetFooterPaddingBottom } from '../sheet/bottomInsets';
import { SheetHeader } from '../sheet/SheetHeader';
import { SheetShell } from '../sheet/SheetShell';
import { Box } from '../toolkit/Box';
import { NetworkOptionList } from './NetworkOptionList';

interface NetworksActionSheetProps {
  isOpen: boolean;
  networks: readonly NetworkConfig[];
  selectedNetwork?: Network;
  title?: string;
  onSelectNetwork: (network: Network) => void;
  onClose: () => void;
}

/** Picks one network and closes. */
export function NetworksActionSheet(props: NetworksActionSheetProps) {
  const { isOpen, networks, selectedNetwork, title, onSelectNetwork, onClose } = props;
  const t = useT();
  const insets = useSafeAreaInsets();
  return (
    <SheetShell
      isOpen={isOpen}
      onClose={onClose}
      respectBottomSafeArea={false}
      contentStyle={{ paddingBottom: getSheetFooterPaddingBottom(insets.bottom) }}
    >
      <SheetHeader title={title ?? t('web3.selectNetwork')} onClose={onClose} />
      <Box className="gap-[10px] p-[16px]">
        <NetworkOptionList
          networks={networks}
          isSelected={(network) => network === selectedNetwork}
          onPress={(network) => {
            onSelectNetwork(network);
            onClose();
          }}
        />
      </Box>
    </SheetShell>
  );
}
