/*
 * Gives the round buttons at the end of the balance card's title row: an optional refresh and the
 * switch that hides or shows the amount. Both go through one shared button, which takes its
 * colours from the theme. Whether the balance is hidden is kept by the caller, so a press only
 * reports back.
 */
import Eye from 'lucide-react-native/icons/eye';
import EyeOff from 'lucide-react-native/icons/eye-off';
import RefreshCw from 'lucide-react-native/icons/refresh-cw';
import { useT } from '@/ui/i18n/t';
import { Icon, type IconGlyph } from '@/ui/toolkit/Icon';
import { Pressable } from '@/ui/toolkit/Pressable';
import { useAssetHomeTheme } from '../look/assetHomeTheme';

interface BalanceCardActionsProps {
  hideBalance: boolean;
  onToggleBalance: () => void;
  /**
   * Leaving it out removes the button, rather than disabling it.
   */
  onRefresh?: () => void;
}

/**
 * The icon shows the present state while the label names what a press will do: with `hideBalance`
 * true that is the crossed-out eye and "home.showBalance".
 */
export function BalanceCardActions(props: BalanceCardActionsProps) {
  const { hideBalance, onToggleBalance, onRefresh } = props;
  const t = useT();
  // A fragment, so that the buttons become direct children of the caller's row and take their
  // spacing from its gap.
  return (
    <>
      {onRefresh ? (
        <RoundButton
          testID="asset-summary-refresh"
          icon={RefreshCw}
          label={t('common.refresh')}
          onPress={onRefresh}
        />
      ) : null}
      <RoundButton
        testID="asset-summary-toggle-balance"
        icon={hideBalance ? EyeOff : Eye}
        label={t(hideBalance ? 'home.showBalance' : 'home.hideBalance')}
        onPress={onToggleBalance}
      />
    </>
  );
}

interface RoundButtonProps {
  testID: string;
  icon: IconGlyph;
  /**
   * Read out by screen readers; the button has no visible text.
   */
  label: string;
  onPress: () => void;
}

function RoundButton({ testID, icon, label, onPress }: RoundButtonProps) {
  const theme = useAssetHomeTheme();
  // The slop of 6 on each side turns the 32px circle into a 44px target.
  return (
    <Pressable
      testID={testID}
      accessibilityLabel={label}
      hitSlop={6}
      onPress={onPress}
      className="h-[32px] w-[32px] items-center justify-center rounded-full active:opacity-70"
      style={{
        backgroundColor: theme.summaryActionSurface,
        borderColor: theme.summaryActionBorder,
        borderWidth: theme.summaryActionBorderWidth,
      }}
    >
      <Icon as={icon} size={18} color={theme.summaryText} />
    </Pressable>
  );
}
