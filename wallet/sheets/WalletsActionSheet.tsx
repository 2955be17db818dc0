/*
 * Lays an account list out in a sheet of fixed height, between a header and an optional button for
 * adding a wallet. The shell's own scrolling is off and the list is virtual, so only the list
 * scrolls, in the space the other parts leave. Choices go straight to the caller's callbacks, and
 * the caller closes the sheet.
 */
import ChevronRight from 'lucide-react-native/icons/chevron-right';
import Plus from 'lucide-react-native/icons/plus';
import { useWindowDimensions } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useT } from '@/ui/i18n/t';
import { SheetHeader } from '@/ui/sheet/SheetHeader';
import { SheetShell } from '@/ui/sheet/SheetShell';
import { Text } from '@/ui/text/Text';
import { Box } from '@/ui/toolkit/Box';
import { Icon } from '@/ui/toolkit/Icon';
import { Pressable } from '@/ui/toolkit/Pressable';
import type { WalletAccountGroupItem } from './accountItems';
import { Divider } from './Divider';
import { type SelectAccount, WalletAccountGroupList } from './WalletAccountGroupList';

/**
 * The least that is taken off for the top, for windows with a small inset or none.
 */
const MIN_TOP_GAP = 24;
const EXTRA_TOP_GAP = 24;
/**
 * Used when the window reports no height, so the list still gets room.
 */
const FALLBACK_WINDOW_HEIGHT = 800;

interface WalletsActionSheetProps {
  isOpen: boolean;
  onClose: () => void;
  title?: string;
  /** Says why an account is asked for; the sheet then has a close button. */
  description?: string;
  /**
   * Has an effect only together with `onAddWallet`.
   */
  addWalletLabel?: string;
  accounts: readonly WalletAccountGroupItem[];
  selectedAccountId?: string;
  onSelectAccount: SelectAccount;
  /**
   * Passed on even when undefined, as the list reads its absence as having no way to add accounts.
   */
  onAddAccount?: (walletId: string) => void;
  /**
   * Without it both the button and the line above it are left out.
   */
  onAddWallet?: () => void;
}

/** Lets the user choose an account. Its height stays the same while groups open and close. */
export function WalletsActionSheet(props: WalletsActionSheetProps) {
  const { isOpen, onClose, description, onAddWallet } = props;
  const t = useT();
  // Follows the window, for example when it is turned or resized. It is set as height and as
  // maximum height, so the number of rows can't change the sheet's size.
  const height = getSheetHeight(useWindowDimensions().height, useSafeAreaInsets().top);
  return (
    <SheetShell
      isOpen={isOpen}
      onClose={onClose}
      disableAnimation
      scrollable={false}
      contentStyle={{ height, maxHeight: height }}
    >
      <SheetHeader
        title={props.title ?? t('wallet.accountList')}
        onClose={onClose}
        showCloseButton={Boolean(description)}
      />
      {description ? (
        <Box className="mx-[18px] mt-[12px] rounded-[12px] border border-brand-safety-card-border bg-brand-safety-card-surface px-[12px] py-[10px]">
          <Text className="text-[13px] text-fg-secondary">{description}</Text>
        </Box>
      ) : null}
      <Box className="min-h-0 w-full flex-1">
        <WalletAccountGroupList
          isVirtual
          accounts={props.accounts}
          selectedAccountId={props.selectedAccountId}
          isActive={isOpen}
          onSelectAccount={props.onSelectAccount}
          onAddAccount={props.onAddAccount}
        />
      </Box>
      {onAddWallet ? (
        <>
          <Divider />
          <AddWalletAction
            label={props.addWalletLabel ?? t('config.addWallet')}
            onPress={onAddWallet}
          />
        </>
      ) : null}
    </SheetShell>
  );
}

function AddWalletAction({ label, onPress }: { label: string; onPress: () => void }) {
  return (
    <Pressable
      testID="add-wallet-action"
      accessibilityLabel={label}
      onPress={onPress}
      className="min-h-[64px] w-full flex-row items-center gap-[12px] px-[18px] py-[10px] active:opacity-70"
    >
      <Box className="h-[36px] w-[36px] items-center justify-center rounded-full bg-brand-action-surface">
        <Icon as={Plus} className="text-brand-primary-border" />
      </Box>
      <Text className="flex-1 text-[15px] font-semibold text-fg-primary">{label}</Text>
      <Icon as={ChevronRight} className="text-fg-muted" />
    </Pressable>
  );
}

/**
 * A window of 844 with an inset of 47 gives 844 - 47 - 24 = 773. With no inset the minimum gap
 * counts: 844 - 24 - 24 = 796. A reported height of 0 is replaced by 800, which gives 752 without
 * an inset. The outer `Math.max` stops a very low window from giving a negative height: 40 - 24 -
 * 24 = -8 becomes 0.
 */
function getSheetHeight(windowHeight: number, topInset: number): number {
  const available = windowHeight > 0 ? windowHeight : FALLBACK_WINDOW_HEIGHT;
  return Math.max(0, available - Math.max(topInset, MIN_TOP_GAP) - EXTRA_TOP_GAP);
}
