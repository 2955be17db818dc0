/*
 * Switches the wallet list between mnemonic and private key wallets. The parent holds the selected
 * type; a press only reports the type of its tab, even if that one is selected already.
 */
import { WalletType } from '@/config/network';
import { useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { Box } from '@/ui/toolkit/Box';
import { cn } from '@/ui/toolkit/cn';
import { Pressable } from '@/ui/toolkit/Pressable';
import type { ManagedWalletType } from './useWalletManagement';

/**
 * The order here is the order of the tabs. `as const` keeps the labels literal, so they can be
 * checked as message keys.
 */
const TABS = [
  { type: WalletType.HD, label: 'wallet.mnemonicWallets' },
  { type: WalletType.PRIVATE_KEY, label: 'wallet.privateKeyWallets' },
] as const;

interface WalletTypeTabsProps {
  selected: ManagedWalletType;
  onSelect: (type: ManagedWalletType) => void;
}

export function WalletTypeTabs({ selected, onSelect }: WalletTypeTabsProps) {
  const t = useT();
  return (
    <Box className="flex-row px-[16px]" accessibilityRole="tablist">
      {TABS.map(({ type, label }) => {
        // Sets the text style, the accessibility state and the colour of the bar. The bar takes up
        // its space in either state, so switching tabs doesn't move the labels.
        const isSelected = type === selected;
        return (
          <Pressable
            key={type}
            accessibilityRole="tab"
            aria-selected={isSelected}
            onPress={() => onSelect(type)}
            className="min-h-[44px] flex-1 items-center justify-center gap-[6px] pt-[6px] active:opacity-70"
          >
            <Text
              className={cn(
                'text-center text-[15px]',
                isSelected ? 'font-semibold text-fg-primary' : 'font-medium text-fg-muted',
              )}
            >
              {t(label)}
            </Text>
            <Box
              className={cn(
                'h-[3px] w-[28px] rounded-full',
                isSelected && 'bg-brand-primary-border',
              )}
            />
          </Pressable>
        );
      })}
    </Box>
  );
}
