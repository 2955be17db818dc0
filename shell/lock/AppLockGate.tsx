/*
 * Draws what `useAppLock` decides: a mask while the app is away from the front, and a lock screen
 * until the owner is confirmed. The gate holds no state of its own; the button merely calls the
 * hook's `unlock`, and the screen goes once the store says the lock is open.
 */
import ShieldCheck from 'lucide-react-native/icons/shield-check';
import type { ReactNode } from 'react';
import { ScrollView, View } from 'react-native';
import { AppButton } from '@/ui/buttons/AppButton';
import { useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { useBrandTokens } from '@/ui/theme/themeContext';
import { Icon } from '@/ui/toolkit/Icon';
import { Layer } from '@/ui/toolkit/layers/Layer';
import { useAppLock } from './useAppLock';

/** The app lock and the mask of the task switcher, over every screen, sheet and dialog. */
export function AppLockGate() {
  // Both can be true at once, as when a locked app goes to the background, so each has a layer of
  // its own.
  const { isLockShown, isMaskShown, unlock } = useAppLock();
  return (
    <>
      {isMaskShown ? (
        <Layer name="privacyMask" isModal={false}>
          <PrivacyMask />
        </Layer>
      ) : null}
      {isLockShown ? (
        <Layer name="appLock">
          <LockScreen onUnlock={unlock} />
        </Layer>
      ) : null}
    </>
  );
}

/**
 * Takes no touches and offers nothing to press: it goes by itself when the app is active again.
 */
function PrivacyMask() {
  const t = useT();
  return (
    <View
      pointerEvents="none"
      className="flex-1 items-center justify-center gap-[12px] bg-brand-page-bg"
    >
      <Shield size={36} />
      <Text className="text-[14px] text-fg-secondary">{t('wallet.appPrivacyMask')}</Text>
    </View>
  );
}

/**
 * The hook already asks once when the lock appears. The button is for asking again after a
 * cancelled or failed prompt; presses while one is open do nothing.
 */
function LockScreen({ onUnlock }: { onUnlock: () => Promise<void> }) {
  const t = useT();
  return (
    <Centered>
      <Shield size={40} />
      <Text
        accessibilityRole="header"
        className="text-center font-bold text-[20px] text-fg-primary leading-[28px]"
      >
        {t('wallet.appLockTitle')}
      </Text>
      <Text className="text-center text-[13px] text-fg-secondary leading-[20px]">
        {t('wallet.appLockSubtitle')}
      </Text>
      <AppButton
        variant="gradient"
        className="w-full"
        text={t('wallet.appLockUnlock')}
        onPress={() => void onUnlock()}
      />
    </Centered>
  );
}

/** Scrolls where the largest text doesn't fit. */
function Centered({ children }: { children: ReactNode }) {
  // `grow` stretches short content to the full height, which keeps it centred; taller content
  // extends past the screen and scrolls.
  return (
    <ScrollView
      className="flex-1 bg-brand-page-bg"
      contentContainerClassName="grow items-center justify-center gap-[16px] px-[24px] py-[48px]"
      accessibilityViewIsModal
    >
      {children}
    </ScrollView>
  );
}

function Shield({ size }: { size: number }) {
  const brand = useBrandTokens();
  return <Icon as={ShieldCheck} size={size} color={brand.primaryBorder} />;
}
