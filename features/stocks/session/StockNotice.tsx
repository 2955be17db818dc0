/*
 * Lays out a title, a text, optional extra content and up to two buttons in a scrollable column.
 * The exit button is drawn in each case, so no notice leaves the user without a way out.
 */
import type { ReactNode } from 'react';
import { ScrollView } from 'react-native';
import { AppButton } from '@/ui/buttons/AppButton';
import { useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { useBrandTokens } from '@/ui/theme/themeContext';

interface StockNoticeProps {
  title: string;
  text: string;
  /** What the user can do about it. */
  action?: { label: string; isBusy?: boolean; onPress: () => void };
  /**
   * Drawn solid when it is the sole button, and as ghost under an action, which then stands out.
   */
  onExit: () => void;
  /**
   * Placed between the text and the buttons.
   */
  children?: ReactNode;
}

/** Stands in place of the stock page, with a way on and the way back to the wallet. */
export function StockNotice({ title, text, action, onExit, children }: StockNoticeProps) {
  const t = useT();
  const { pageBg } = useBrandTokens();
  // flexGrow lets the content fill the screen, so a short notice is centred and a longer one
  // scrolls.
  return (
    <ScrollView
      style={{ flex: 1, backgroundColor: pageBg }}
      contentContainerStyle={{ flexGrow: 1, justifyContent: 'center', padding: 24, gap: 12 }}
    >
      <Text
        accessibilityRole="header"
        className="text-center font-semibold text-[18px] leading-[26px] text-fg-primary"
      >
        {title}
      </Text>
      <Text accessibilityLiveRegion="polite" className="text-center text-fg-secondary">
        {text}
      </Text>
      {children}
      {action ? (
        <AppButton
          className="mt-3"
          text={action.label}
          loading={action.isBusy}
          onPress={action.onPress}
        />
      ) : null}
      <AppButton
        variant={action ? 'ghost' : 'solid'}
        text={t('pelvastra.returnToWallet')}
        onPress={onExit}
      />
    </ScrollView>
  );
}
