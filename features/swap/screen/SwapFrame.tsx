/*
 * Puts the swap's content and footer into one of two page frames. On its own the swap gets
 * SecondPageShell with a title and the records button in the header. Embedded, it gets a plain
 * scroll area that leaves room for the top safe area itself.
 */
import type { ReactNode } from 'react';
import { ScrollView } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { getFloatingTabBarContentInset } from '@/frame/tabs/floatingTabBarInset';
import { useT } from '@/ui/i18n/t';
import { SecondPageShell } from '@/ui/page/SecondPageShell';
import { KeyboardStickyFooter } from '@/ui/sheet/KeyboardStickyFooter';
import { Box } from '@/ui/toolkit/Box';
import { KeyboardStickyView, useKeyboardHeight } from '@/ui/toolkit/keyboard';
import { RecordsButton } from './RecordsButton';

interface SwapFrameProps {
  /** The swap stands in a page with a tab bar of its own. */
  embedded: boolean;
  /** Stays above the keyboard. */
  footer: ReactNode;
  children: ReactNode;
}

export function SwapFrame({ embedded, footer, children }: SwapFrameProps) {
  const t = useT();
  if (embedded) return <EmbeddedFrame footer={footer}>{children}</EmbeddedFrame>;
  return (
    <SecondPageShell
      title={t('nativeSwap.title')}
      headerRight={() => <RecordsButton />}
      bottomContent={<KeyboardStickyFooter>{footer}</KeyboardStickyFooter>}
    >
      {children}
    </SecondPageShell>
  );
}

/**
 * Taps count as "handled" in the scroll area, so a button there reacts to the first press while
 * the keyboard is open.
 */
function EmbeddedFrame({ footer, children }: Omit<SwapFrameProps, 'embedded'>) {
  const insets = useSafeAreaInsets();
  const isTyping = useKeyboardHeight() > 0;
  // While typing, the footer sits on the keyboard and 12 points are enough. Otherwise it has to
  // clear the floating tab bar, by an amount worked out from the bottom safe-area inset.
  const paddingBottom = isTyping ? 12 : getFloatingTabBarContentInset(insets.bottom);
  return (
    <Box className="flex-1 bg-brand-page-bg" style={{ paddingTop: insets.top }}>
      <ScrollView
        className="flex-1"
        keyboardShouldPersistTaps="handled"
        showsVerticalScrollIndicator={false}
        contentContainerClassName="p-[16px]"
      >
        {children}
      </ScrollView>
      <KeyboardStickyView>
        <Box className="bg-brand-page-bg px-[16px] pt-3" style={{ paddingBottom }}>
          {footer}
        </Box>
      </KeyboardStickyView>
    </Box>
  );
}
