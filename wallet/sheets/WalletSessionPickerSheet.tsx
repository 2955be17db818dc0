/*
 * Shows a dark sheet with one button for each entry of `PROVIDERS` and reports the id of the one
 * pressed. It neither closes itself nor connects anything: what follows is up to the owner, who
 * tells the choices apart by id.
 */
import Wallet from 'lucide-react-native/icons/wallet';
import type { ReactNode } from 'react';
import { LogoMark } from '@/ui/glyphs/LogoMark';
import { useT } from '@/ui/i18n/t';
import { SheetHeader } from '@/ui/sheet/SheetHeader';
import { Text } from '@/ui/text/Text';
import { Box } from '@/ui/toolkit/Box';
import { Icon } from '@/ui/toolkit/Icon';
import { Pressable } from '@/ui/toolkit/Pressable';
import { DarkSheet } from './DarkSheet';

/**
 * `WalletSessionSheetContainer` answers any id other than 'zanthorel' with the MetaMask alert, so
 * a new member needs a branch there as well as an entry in `PROVIDERS`.
 */
export type WalletSessionProvider = 'zanthorel' | 'metamask';

interface WalletSessionProviderItem {
  /**
   * Also the React key of its button, so it must be unique in the list.
   */
  id: WalletSessionProvider;
  title: string;
  picture: ReactNode;
}

/**
 * The order here is the order on screen. The pictures are elements made once, when the module
 * loads, and the titles are names that don't go through translation.
 */
const PROVIDERS: readonly WalletSessionProviderItem[] = [
  { id: 'zanthorel', title: 'Zanthorel', picture: <LogoMark size={28} /> },
  { id: 'metamask', title: 'MetaMask', picture: <Icon as={Wallet} size={22} color="#E2761B" /> },
];

interface WalletSessionPickerSheetProps {
  isOpen: boolean;
  onClose: () => void;
  onSelect: (id: WalletSessionProvider) => void;
}

/** Whose wallet a page connects to. */
export function WalletSessionPickerSheet(props: WalletSessionPickerSheetProps) {
  const { isOpen, onClose, onSelect } = props;
  const t = useT();
  return (
    <DarkSheet isOpen={isOpen} onClose={onClose}>
      <SheetHeader
        title={t('wallet.selectWallet')}
        onClose={onClose}
        noBorder
        className="mt-[12px]"
      />
      <Box className="gap-[10px] px-[18px] pt-[6px]">
        {PROVIDERS.map(({ id, title, picture }) => (
          <Pressable
            key={id}
            onPress={() => onSelect(id)}
            className="min-h-[64px] flex-row items-center gap-[12px] rounded-[16px] bg-[#202128] px-[14px] py-[10px] active:opacity-70"
          >
            <Box className="h-[40px] w-[40px] items-center justify-center rounded-[12px] bg-white">
              {picture}
            </Box>
            <Text numberOfLines={1} className="flex-1 text-[15px] font-semibold text-fg-primary">
              {title}
            </Text>
          </Pressable>
        ))}
      </Box>
    </DarkSheet>
  );
}
