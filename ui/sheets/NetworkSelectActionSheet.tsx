import '@/ui/i18n/messages/networkSheets';
import { useState } from 'react';
import { ScrollView, useWindowDimensions } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import type { Network } from '@/config/network';
import type { NetworkConfig } from '@/config/networkRecords';
import { AppButton } from '../buttons/AppButton';
import { useT } from '../i18n/t';
import { getSheetFooterPaddingBottom } from '../sheet/bottomInsets';
import { SheetHeader } from '../sheet/SheetHeader';
import { SheetShell } from '../sheet/SheetShell';
import { getSheetMaxHeight } from '../sheet/sheetSize';
import { Box } from '../toolkit/Box';
import { NetworkOptionList } from './NetworkOptionList';
import { type GetNetworkGroup, toggleNetwork } from './networkDraft';

const NO_NETWORKS: readonly Network[] = [];

interface NetworkSelectActionSheetProps {
  isOpen: boolean;
  networks: readonly NetworkConfig[];
  /** Several networks, with a button to confirm them. */
  multiple?: boolean;
  /** Marked while one network is chosen. */
  defaultNetwork?: Network;
  /** Ticked when the sheet opens to choose several. */
  selectedNetworks?: readonly Network[];
  /** Networks of different groups can't be chosen together. */
  getNetworkGroup?: GetNetworkGroup;
  title?: string;
  onSelect?: (network: Network) => void;
  onSelectMultiple?: (networks: Network[]) => void;
  onClose: () => void;
}

/** Picks one network, or several. */
export function NetworkSelectActionSheet(props: NetworkSelectActionSheetProps) {
  const { isOpen, networks, multiple = false, selectedNetworks = NO_NETWORKS, onClose } = props;
  const t = useT();
  const insets = useSafeAreaInsets();
  const { height } = useWindowDimensions();
  const [draft, setDraft] = useDraft(props, selectedNetworks);
  const footerPadding = getSheetFooterPaddingBottom(insets.bottom);
  const listHeight = Math.max(160, getSheetMaxHeight(height) - (multiple ? 180 : 120));

  const press = (network: Network) => {
    if (multiple) {
      setDraft(toggleNetwork(draft, network, props.getNetworkGroup));
      return;
    }
    props.onSelect?.(network);
    onClose();
  };
  const confirm = () => {
    props.onSelectMultiple?.(
      networks.map(({ network }) => network).filter((network) => draft.includes(network)),
    );
    onClose();
  };
  return (
    <SheetShell
      isOpen={isOpen}
      onClose={onClose}
      respectBottomSafeArea={false}
      scrollable={false}
      contentStyle={{ paddingBottom: multiple ? 0 : footerPadding }}
    >
      <SheetHeader title={props.title ?? t('web3.selectNetwork')} onClose={onClose} />
      <ScrollView
        style={{ width: '100%', maxHeight: listHeight }}
        contentContainerClassName="gap-[10px] px-[16px] pt-[16px]"
        contentContainerStyle={{ paddingBottom: multiple ? 8 : 16 }}
      >
        <NetworkOptionList
          networks={networks}
          isSelected={(network) =>
            multiple ? draft.includes(network) : network === props.defaultNetwork
          }
          onPress={press}
        />
      </ScrollView>
      {multiple ? (
        <Box
          className="w-full bg-brand-page-bg px-[16px] pt-[8px]"
          style={{ paddingBottom: footerPadding }}
        >
          <AppButton text={t('common.confirm')} disabled={draft.length === 0} onPress={confirm} />
        </Box>
      ) : null}
    </SheetShell>
  );
}

/** Starts anew from the caller's selection with every opening and every change of what it offers. */
function useDraft(
  { isOpen, multiple, networks }: NetworkSelectActionSheetProps,
  selectedNetworks: readonly Network[],
) {
  const [draft, setDraft] = useState<Network[]>([]);
  const offered = networks.map(({ network }) => network);
  const source = isOpen && multiple ? [...offered, '|', ...selectedNetworks].join() : '';
  const [seededFrom, setSeededFrom] = useState('');
  if (source !== seededFrom) {
    setSeededFrom(source);
    if (source) setDraft(selectedNetworks.filter((network) => offered.includes(network)));
  }
  return [draft, setDraft] as const;
}
