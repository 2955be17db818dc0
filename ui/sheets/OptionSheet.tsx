import type { ReactNode } from 'react';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { BottomSheet } from '../sheet/BottomSheet';
import { getSheetFooterPaddingBottom } from '../sheet/bottomInsets';
import { useBrandTokens } from '../theme/themeContext';

interface OptionSheetProps {
  isOpen: boolean;
  onClose: () => void;
  children: ReactNode;
}

/** The frame of the sheets that start a wallet. */
export function OptionSheet({ isOpen, onClose, children }: OptionSheetProps) {
  const insets = useSafeAreaInsets();
  const brand = useBrandTokens();
  return (
    <BottomSheet
      isOpen={isOpen}
      onClose={onClose}
      showHandle={false}
      respectBottomSafeArea={false}
      contentStyle={{
        paddingBottom: getSheetFooterPaddingBottom(insets.bottom),
        backgroundColor: brand.cancelSurface,
        borderColor: brand.sheetBorder,
      }}
    >
      {children}
    </BottomSheet>
  );
}
