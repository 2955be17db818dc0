/*
 * Draws one account as a pressable row with avatar, label, address and a mark at the right end.
 * The row keeps no selection itself: a press is reported through `onSelect`, and the new state
 * comes back as props. Focus and press-in already pass the account to `prepareHoldings`, ahead of
 * the choice.
 */
import Check from 'lucide-react-native/icons/check';
import { formatAddressForFontScale } from '@/ui/format/formatAddress';
import { formatAccountLabel } from '@/ui/format/walletLabels';
import { useT } from '@/ui/i18n/t';
import { BloAvatar } from '@/ui/icons/BloAvatar';
import { useFontScale } from '@/ui/text/fontContexts';
import { Text } from '@/ui/text/Text';
import { useBrandTokens } from '@/ui/theme/themeContext';
import { Box } from '@/ui/toolkit/Box';
import { Icon } from '@/ui/toolkit/Icon';
import { Pressable } from '@/ui/toolkit/Pressable';
import { prepareHoldings } from '@/wallet/session/selectionHoldings';
import type { WalletAccountGroupItem } from './accountItems';

interface WalletAccountGroupAccountRowProps {
  account: WalletAccountGroupItem;
  /** The account that something is sent from: shown, but not to be chosen. */
  isCurrent: boolean;
  /**
   * Sets `aria-selected` even where no indicator is drawn.
   */
  isSelected: boolean;
  /**
   * Makes no difference to the current account, whose badge takes the indicator's place.
   */
  showSelectionIndicator: boolean;
  onSelect: () => void;
}

/**
 * The right end is chosen in order: the badge of the current account, then the indicator, then
 * nothing. The indicator's box of 22 px is kept while the row is unselected, so the text beside it
 * doesn't change width when the selection moves.
 */
export function WalletAccountGroupAccountRow(props: WalletAccountGroupAccountRowProps) {
  const { account, isCurrent, isSelected, showSelectionIndicator, onSelect } = props;
  const t = useT();
  const brand = useBrandTokens();
  const label = formatAccountLabel(account.displayNumber, account.name, t);
  // Depends on the font scale, so the text is worked out again when the scale changes. The
  // accessibility label uses this formatted text too.
  const address = formatAddressForFontScale(account.address, useFontScale());
  // Focus and press-in are separate events, so one choice can call this twice.
  const prepare = () =>
    prepareHoldings({ selectedWalletId: account.wallet_id, selectedAccountId: account.id });
  return (
    <Pressable
      testID={`wallet-account-${account.id}`}
      accessibilityLabel={`${label}, ${address}`}
      aria-selected={isSelected}
      disabled={isCurrent}
      // A key presses in no time, but reaches the row before.
      onFocus={prepare}
      onPressIn={prepare}
      onPress={onSelect}
      className="min-h-[64px] flex-row items-center gap-[12px] px-[18px] py-[10px] active:opacity-70"
    >
      <BloAvatar address={account.address} size={40} style={{ borderRadius: 12 }} />
      <Box className="min-w-0 flex-1 gap-[2px]">
        <Text numberOfLines={1} className="text-[15px] font-medium text-fg-primary">
          {label}
        </Text>
        <Text numberOfLines={1} className="font-mono text-[12px] text-fg-secondary">
          {address}
        </Text>
      </Box>
      {isCurrent ? (
        <Text className="rounded-full bg-brand-action-surface px-[10px] py-[4px] text-[12px] text-fg-secondary">
          {t('wallet.currentAccount')}
        </Text>
      ) : showSelectionIndicator ? (
        <Box className="h-[22px] w-[22px]">
          {isSelected ? (
            <Box className="h-full w-full items-center justify-center rounded-full bg-brand-primary-border">
              <Icon as={Check} size={14} strokeWidth={3} color={brand.onGradient} />
            </Box>
          ) : null}
        </Box>
      ) : null}
    </Pressable>
  );
}
